namespace Tarnwick.Match.Systems;

/// <summary>Names of the status effects that the rules use, and of the groups that end together.</summary>
public static class StatusEffectsData
{
    public const string GROUP_TYPE_STATECHANGED = "Type - A";
    public const string GROUP_TYPE_STARTSPEAKTURN = "Type - B";
    public const string GROUP_TYPE_ENDSPEAKTURN = "Type - C";
    public const string GROUP_TYPE_STARTNIGHT = "Type - D";
    public const string GROUP_TYPE_ENDNIGHT = "Type - E";
    public const string GROUP_TYPE_STARTDAY = "Type - F";
    public const string GROUP_TYPE_ENDTIMER = "Type - G";
    public const string GROUP_TYPE_STARTINTERUPT = "Type - H";
    public const string GROUP_TYPE_ENDINTERRUPT = "Type - I";

    public const string TARGET = "Target";
    public const string COVER = "Cover";
    public const string SHOT = "Shot";
    public const string SHOT_TARGET = "ShotTarget";
    public const string NEGOTIATOR_TARGET = "NegotiatorTarget";
    public const string HEALTH_TARGET = "HealthTarget";
    public const string INQUIRY_SUCCESS = "InquirySuccess";
    public const string INQUIRY_FAILED = "InquiryFailed";
    public const string Report_SUCCESS = "ReportSuccess";
    public const string Report_FAILED = "ReportFailed";
    public const string SNIPE = "Snipe";
    public const string COMMANDO = "Commando";
    public const string VOTE = "Vote";
    public const string SIMPLE_MAFIA = "MafiaSimple";
    public const string SIMPLE_MAFIA_SHOTLESS = "MafiaShotless";
    public const string NEGOTIATOR = "MafiaNegotiator";
    public const string NEGOTIATED = "Negotiated";
    public const string DUN = "Dun";
    public const string ARMOR_BREAK = "ArmorBreaked";
    public const string LIKE = "Like";
    public const string DISLIKE = "Dislike";
    public const string DISCONNECT = "Disconnect";
    public const string MUTEPLAYER = "MutePlayer";
    public const string UNMUTEPLAYER = "UnMutePlayer";
    public const string SILENCED = "Silenced";
    public const string GUARDED = "Guarded";
    public const string GIVE_FAKE_GUN = "GiveFakeGun";
    public const string GIVE_REAL_GUN = "GiveRealGun";
    public const string CITIZEN_GUNSHOT = "CitizenGunShot";
    public const string CITIZEN_SHOTCOLLISION = "CititzenGunCollision";
    public const string MAFIA_NATO = "MafiaNato";
    public const string MAFIA_HOSTAGE_TAKER = "HostageTaker";
    public const string CITIZEN = "Citizen";
    public const string DOCTOR = "Doctor";
    public const string DETECTIVE = "Detective";
    public const string ARMORED = "Armored";
    public const string SNIPER = "Sniper";
    public const string GUARDIAN = "Guardian";
    public const string GUN_SLINGER = "GunSlinger";
    public const string FREEZE_ACTIONS = "FreezeActions";
    public const string NONE = "None";
    public const string SLEEP = "Anim-Sleep-zzZ-World";
    public const string FREEZE_HEALTH = "Freeze Health";

    /// <summary>Appended to a role's name when it is shown to a moderator.</summary>
    public const string REVEALED = " - Sr";
}
