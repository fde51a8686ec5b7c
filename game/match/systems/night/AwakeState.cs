namespace Tarnwick.Match.Systems;

/// <summary>A part of the night in which some players are awake. They see each other, and can talk or act, while the others sleep.</summary>
public abstract class AwakeState : MatchState
{
    /// <summary>The living players, with their roles at the start.</summary>
    protected IReadOnlyList<(Player Player, CharacterInformationObject Role)> Living { get; private set; } = [];

    /// <summary>Whether a role's players can talk meanwhile.</summary>
    protected abstract bool Talks(CharacterInformationObject role);

    /// <summary>Whether a role's players can act meanwhile.</summary>
    protected virtual bool Acts(CharacterInformationObject role) => false;

    /// <summary>Whether marks without a group are removed at the start.</summary>
    protected virtual bool ClearsMarks => true;

    /// <summary>Whether hands are shown beside the buttons on the first day also when these close.</summary>
    protected virtual bool ShowsHandsAtTheEnd => true;

    /// <summary>Whether the Mafia is shown who has this role.</summary>
    protected virtual bool IsShown(CharacterInformationObject role) => role.team == TeamNames.Mafia;

    /// <summary>The effect on every screen meanwhile.</summary>
    protected virtual GameVisualEffectTag? Light => null;

    /// <summary>Seconds for a turn of the night if the scenario doesn't set them: the deck's.</summary>
    protected static async Task<float> TurnTime()
    {
        const float usualSeconds = 20, leastSeconds = 5;
        var told = (await DoJob(new MasterJobGetCharactersFromCharacterSetup())).Settings.NighPhaseTime;
        return told < leastSeconds ? usualSeconds : told;
    }

    protected virtual float MarkDuration => 15;

    /// <summary>Whether the Mafia sees a mark for this role on its player. These marks have the roles' names.</summary>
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
        var showsHands = (activation || ShowsHandsAtTheEnd) && (await DoJob(new MasterJobGetDayNumber())).DayNumber == 1;
        foreach (var player in Players(Acts))
            await DoJob(new MasterJobSetAbilityActivation(player.ConnectionId, activation, showsHands));
    }

    /// <summary>Shows the Mafia, with its dead, the roles of its members.</summary>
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
