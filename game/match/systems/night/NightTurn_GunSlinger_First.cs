namespace Tarnwick.Match.Systems;

/// <summary>The Mafia's turn in a match with guns.</summary>
public sealed class NightTurn_GunSlinger_First : NightTurn_Mafia
{
    bool isNatoTold;

    /// <summary>The Mafia's roles in this variant.</summary>
    public static bool IsMafia(CharacterInformationObject role) => role is
    {
        team: TeamNames.Mafia,
        characterName: CharacterNames.Dun or CharacterNames.MafiaSimple or CharacterNames.HostageTaker or CharacterNames.MafiaNato,
    };

    protected override bool IsShown(CharacterInformationObject role) => IsMafia(role);

    public override async Task Init()
    {
        await base.Init();
        await GiveShotToLastMember();
    }

    /// <summary>If only hostage takers are left in the Mafia, nobody could shoot, so the last of them gets its shot.</summary>
    static async Task GiveShotToLastMember()
    {
        var mafia = new List<EntityBaseCharacter>();
        foreach (var player in await GetPlayers(alive: true))
            if (await RoleOf(player) is { Character.team: TeamNames.Mafia } role) mafia.Add(role);
        if (mafia is [.., var last] && mafia.TrueForAll(static role => role.Character.characterName == CharacterNames.HostageTaker))
            await DoJob(new MasterJobAddNewActionToWorker(last.ControllerId, last.EntityId, ActionsData.MAFIA_SHOT_ACTION_NAME));
    }

    /// <summary>Announces once a match that a role will be guessed tonight.</summary>
    protected override async Task Announce()
    {
        if (isNatoTold || !await IsChosen(ActionsData.MAFIA_NATO_ACTION_NAME) || await IsChosen(ActionsData.MAFIA_SHOT_ACTION_NAME)) return;
        isNatoTold = true;
        await ShowPopup("امشب قرار است ناتویی انجام شود.");
    }

    static async Task<bool> IsChosen(string action) => (await DoJob(new MasterJobGetActionFromActionList(action))).Action is not null;
}
