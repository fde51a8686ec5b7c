namespace Tarnwick.Match.Systems;

/// <summary>The Mafia's turn where guns go round the table.</summary>
public sealed class NightTurn_GunSlinger_First : NightTurn_Mafia
{
    const string Shot = "Mafia Shot";

    bool isNatoTold;

    /// <summary>The roles that the Mafia has in this variant.</summary>
    public static bool IsMafia(CharacterInformationObject role) => role is
    {
        team: TeamNames.Mafia,
        characterName: CharacterNames.Dun or CharacterNames.MafiaSimple or CharacterNames.HostageTaker or CharacterNames.MafiaNato,
    };

    protected override bool IsShown(CharacterInformationObject role) => IsMafia(role);

    public override async Task Init()
    {
        await base.Init();
        await ArmTheLast();
    }

    /// <summary>Hostage takers who are left alone could never strike: the last of them gets the Mafia's shot.</summary>
    static async Task ArmTheLast()
    {
        var mafia = new List<EntityBaseCharacter>();
        foreach (var player in await GetPlayers(alive: true))
            if (await RoleOf(player) is { Character.team: TeamNames.Mafia } role) mafia.Add(role);
        if (mafia is [.., var last] && mafia.TrueForAll(static role => role.Character.characterName == CharacterNames.HostageTaker))
            await DoJob(new MasterJobAddNewActionToWorker(last.ControllerId, last.EntityId, Shot));
    }

    /// <summary>Once a match everybody hears that somebody's role will be guessed tonight.</summary>
    protected override async Task Announce()
    {
        if (isNatoTold || !await IsChosen("Mafia Nato") || await IsChosen(Shot)) return;
        isNatoTold = true;
        await ShowPopup("امشب قرار است ناتویی انجام شود.");
    }

    static async Task<bool> IsChosen(string action) => (await DoJob(new MasterJobGetActionFromActionList(action))).Action is not null;
}
