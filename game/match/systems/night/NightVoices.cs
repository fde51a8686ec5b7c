namespace Tarnwick.Match.Systems;

/// <summary>The voice room of those who wake together.</summary>
public sealed record SetupChannelStateInfo(TeamNames team, EnumTeamGroups group, string channel);

/// <summary>Gives each part of a team a voice room of its own for the night.</summary>
public sealed class SetUpChannels_BeginOfNight : MatchState
{
    public IReadOnlyList<SetupChannelStateInfo> setupChannels { get; init; } = [];

    public override async Task Init()
    {
        await base.Init();
        foreach (var player in await GetPlayers(alive: false))
            if (await RoleOf(player) is { Character: var role }
                && setupChannels.LastOrDefault(room => (room.team, room.group) == (role.team, role.group)) is { } room)
                await DoJob(new MasterJobSetPlayerRoomName(player.EntityId, room.channel));
    }
}

/// <summary>Closes all voices, and brings everybody back into one room.</summary>
public sealed class SetUpChannels_EndOfNight : MatchState
{
    const string Everybody = "Global";

    /// <summary>Nobody talks on while the match takes a breath.</summary>
    public override async Task Init()
    {
        await base.Init();
        await SetVoices(await GetPlayers(alive: false), speaker: false, microphone: false);
    }

    public override async Task Start()
    {
        foreach (var player in await GetPlayers(alive: false)) await DoJob(new MasterJobSetPlayerRoomName(player.EntityId, Everybody));
    }
}
