namespace Tarnwick.Match.Systems;

/// <summary>A voice room for a part of a team.</summary>
public sealed record SetupChannelStateInfo(TeamNames team, EnumTeamGroups group, string channel);

/// <summary>Mutes everybody, and gives each part of a team its own voice room for the night.</summary>
public sealed class SetUpChannels_BeginOfNight : MatchState
{
    public IReadOnlyList<SetupChannelStateInfo> setupChannels { get; init; } = [];

    /// <summary>Or whoever a moderator has let speak during the day's last vote would be heard until morning.</summary>
    public override async Task Init()
    {
        await base.Init();
        await DoJob(new MasterJobMuteAllPlayers());
    }

    /// <summary>Only here, because a moderator's pause may follow Init, in which everybody has to hear him.</summary>
    public override async Task Start()
    {
        foreach (var player in await GetPlayers(alive: false))
            if (await RoleOf(player) is { Character: var role }
                && setupChannels.LastOrDefault(room => (room.team, room.group) == (role.team, role.group)) is { } room)
                await DoJob(new MasterJobSetPlayerRoomName(player.EntityId, room.channel));
    }
}

/// <summary>Mutes everybody, and brings all players back into one room.</summary>
public sealed class SetUpChannels_EndOfNight : MatchState
{
    const string Everybody = "Global";

    /// <summary>Mutes already here, because a pause may follow before Start.</summary>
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
