namespace Tarnwick.Match.Systems;

/// <summary>A time in which some of the players are awake: they see who else is, may talk or act, and the others sleep.</summary>
public abstract class AwakeState : MatchState
{
    /// <summary>Who is awake, with his role as it was when he woke.</summary>
    protected IReadOnlyList<(Player Player, CharacterInformationObject Role)> Living { get; private set; } = [];

    /// <summary>Whose voices open, and close again.</summary>
    protected abstract bool Talks(CharacterInformationObject role);

    /// <summary>Whose buttons open, and close again.</summary>
    protected virtual bool Acts(CharacterInformationObject role) => false;

    /// <summary>Whether marks without a group end when they wake.</summary>
    protected virtual bool ClearsMarks => true;

    /// <summary>Who is shown to the Mafia with his role.</summary>
    protected virtual bool IsShown(CharacterInformationObject role) => role.team == TeamNames.Mafia;

    /// <summary>What the table looks like meanwhile.</summary>
    protected virtual GameVisualEffectTag? Light => null;

    /// <summary>The seconds of a turn of the night, when the scenario doesn't say: as the match's deck has them.</summary>
    protected static async Task<float> TurnTime()
    {
        const float usual = 20, least = 5;
        var told = (await DoJob(new MasterJobGetCharactersFromCharacterSetup())).Settings.NighPhaseTime;
        return told < least ? usual : told;
    }

    protected virtual float MarkDuration => 15;

    /// <summary>The marks by which the Mafia knows its own are called like the roles.</summary>
    static bool HasMark(CharacterNames role) => role is CharacterNames.Dun or CharacterNames.MafiaNegotiator or CharacterNames.MafiaSimple
        or CharacterNames.Negotiated or CharacterNames.MafiaShotless or CharacterNames.HostageTaker or CharacterNames.MafiaNato;

    protected async Task WakeUp()
    {
        var living = new List<(Player, CharacterInformationObject)>();
        foreach (var player in await GetPlayers(alive: true))
            if (await RoleOf(player) is { Character: var role }) living.Add((player, role));
        Living = living;

        if (ClearsMarks) await ClearStatusEffects();
        await SetActions(true);
        await SetVoices(Players(Talks), speaker: true, microphone: true);
        await Show(Living.Where(awake => IsShown(awake.Role)).ToArray());
        if (Light is { } light) await DoJob(new MasterJobChangeStatusVisualEffect(light));
    }

    protected async Task Sleep()
    {
        await SetActions(false);
        await SetVoices(Players(Talks), speaker: false, microphone: false);
        if (Light is not null) await DoJob(new MasterJobChangeStatusVisualEffect(GameVisualEffectTag.NormalMode));
    }

    IEnumerable<Player> Players(Func<CharacterInformationObject, bool> which) =>
        Living.Where(awake => which(awake.Role)).Select(static awake => awake.Player);

    async Task SetActions(bool activation)
    {
        var firstDay = (await DoJob(new MasterJobGetDayNumber())).DayNumber == 1;
        foreach (var player in Players(Acts))
            await DoJob(new MasterJobSetAbilityActivation(player.ConnectionId, activation, HandShow: firstDay));
    }

    /// <summary>Shows the Mafia, the dead among them, who of them has which role.</summary>
    async Task Show((Player Player, CharacterInformationObject Role)[] shown)
    {
        if (shown.Length == 0) return;
        var audience = (await DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Mafia))).Characters.GetControllerId();
        foreach (var (player, role) in shown.Where(static awake => HasMark(awake.Role.characterName)))
        {
            var mark = new StatusEffectDurable(
                player.ConnectionId, $"{role.characterName}", MarkDuration, StatusEffectsData.GROUP_TYPE_ENDTIMER);
            await DoJob(new MasterJobAddDurableStatusEffect(player.EntityId, mark, SyncInfo.Only(audience)));
        }
        await DoJob(new MasterJobAnnouncePlayerRole(
            shown.ToDictionary(static other => other.Player.ConnectionId, static other => other.Role.characterName)));
    }
}
