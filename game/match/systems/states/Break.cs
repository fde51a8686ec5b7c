using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>A pause between turns in which a part of a team can talk. What the Mafia has chosen is done after it.</summary>
public sealed class Break : MatchState
{
    const float MarkDuration = 19;

    (Player Player, CharacterInformationObject Role)[] awake = [];

    [Range(Least, Most)] public float breakTime { get; init; } = 10;
    public required TeamNames communicationTeam { get; init; }
    public EnumTeamGroups communicationGroup { get; init; }

    IEnumerable<Player> Speakers => awake
        .Where(other => (other.Role.team, other.Role.group) == (communicationTeam, communicationGroup))
        .Select(static other => other.Player);

    public override async Task Start()
    {
        await ClearStatusEffects();
        var players = new List<(Player, CharacterInformationObject)>();
        foreach (var player in await GetPlayers(alive: true))
            if (await RoleOf(player) is { Character: var role }) players.Add((player, role));
        awake = [.. players];

        await SetVoices(Speakers, speaker: true, microphone: true);
        var mafia = awake.Where(static other => other.Role.team == TeamNames.Mafia).ToArray();
        await Mark(mafia);
        await DoJob(new MasterJobAnnouncePlayerRole(
            mafia.ToDictionary(static other => other.Player.ConnectionId, static other => other.Role.characterName)));
        await TakeABreath(breakTime);
    }

    public override async Task End()
    {
        await SetVoices(Speakers, speaker: false, microphone: false);
        await DoJob(new MasterJobExecuteTeamActions(TeamNames.Mafia));
    }

    /// <summary>Shows the Mafia, the dead among them, who of them has which role.</summary>
    static async Task Mark((Player Player, CharacterInformationObject Role)[] mafia)
    {
        var audience = (await DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Mafia))).Characters.GetControllerId();
        foreach (var (player, role) in mafia)
        {
            if (role.characterName is not (CharacterNames.Dun or CharacterNames.MafiaNegotiator or CharacterNames.MafiaSimple
                or CharacterNames.Negotiated or CharacterNames.MafiaShotless)) continue;
            var mark = new StatusEffectDurable(
                player.ConnectionId, $"{role.characterName}", MarkDuration, StatusEffectsData.GROUP_TYPE_ENDTIMER);
            await DoJob(new MasterJobAddDurableStatusEffect(player.EntityId, mark, SyncInfo.Only(audience)));
        }
    }
}
