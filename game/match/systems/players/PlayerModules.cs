using System.Numerics;

namespace Tarnwick.Match.Systems;

// Seating with one list of players, for programs that come later. In a match, BasePlayerGroup seats the players, and only GetPlayer is asked.

public readonly record struct ValidatePlayerArgs(string ConnectionId, string Id, IReadOnlyList<string> AllowedPlayersId, bool IsServer)
    : IModuleArgs<ValidatePlayerCallback>;
public readonly record struct ValidatePlayerCallback(bool Success) : IModuleCallback;

/// <summary>Whether a player may sit down. A phone believes the server.</summary>
public sealed class ValidatePlayer : BaseModule<ValidatePlayerArgs, ValidatePlayerCallback>
{
    public override Task<ValidatePlayerCallback> Execute(ValidatePlayerArgs iArgs) =>
        Task.FromResult(new ValidatePlayerCallback(!iArgs.IsServer || iArgs.AllowedPlayersId.Contains(iArgs.Id)));
}

public readonly record struct AddPlayerArgs(
    string ConnectionId, int EntityId, string UniqId, string DisplayName, Vector3 Position, Template PlayerObject, List<Player> PlayerList,
    bool IsServer, string OwnerId, int PointIndex, CustomDynamicData[] CustomData, int PeerId) : IModuleArgs<AddPlayerCallback>;
public readonly record struct AddPlayerCallback(bool Success, bool Added, Player Player, int Number) : IModuleCallback;

/// <summary>Seats a player, or updates one who has a seat.</summary>
public sealed class AddPlayer : BaseModule<AddPlayerArgs, AddPlayerCallback>
{
    public override async Task<AddPlayerCallback> Execute(AddPlayerArgs iArgs)
    {
        CustomDynamicData[] data =
        [
            new("IsServer", iArgs.IsServer), new("IsMine", iArgs.OwnerId == iArgs.ConnectionId), new("DefenseHistory", 0), new("Number", iArgs.PointIndex),
        ];
        CustomDynamicData[] told = [.. iArgs.CustomData, .. data];
        if (iArgs.PlayerList.Find(player => player.UniqId == iArgs.UniqId) is { } seated)
        {
            seated.Update(iArgs.ConnectionId, iArgs.UniqId, iArgs.DisplayName, told, iArgs.PeerId);
            await MasterJobManager.DoJob(new MasterJobSynchronizePlayer(seated));
            return new(true, false, seated, seated.CustomData.Int("Number"));
        }
        var spawned = await MasterJobManager.DoJob(new MasterJobSpawn(new()
        {
            SceneObject = iArgs.PlayerObject,
            WithPointAddress = true,
            GroupPoint = "Players",
            PointIndex = iArgs.PointIndex,
            IsEntity = true,
            ControllerId = iArgs.ConnectionId,
            EntityId = iArgs.EntityId,
            Name = iArgs.DisplayName,
            CustomStringDatas = data,
        }));
        var player = new Player(iArgs.ConnectionId, spawned.Entity!, iArgs.UniqId, iArgs.DisplayName, told, iArgs.PeerId);
        var figure = spawned.SceneObject!;
        figure.Get<PlayerContentPlaces>()!.Init().Detach(figure.Name);
        figure.Child("Model")!.Scale = new(iArgs.PointIndex is >= 3 and <= 7 ? -1 : 1, 1, 1);
        iArgs.PlayerList.Add(player);
        return new(true, true, player, iArgs.PointIndex);
    }
}

public readonly record struct RemovePlayerArgs(string ConnectionId, List<Player> PlayerList) : IModuleArgs<RemovePlayerCallback>;
public readonly record struct RemovePlayerCallback(bool Success, Player? Player) : IModuleCallback;

public sealed class RemovePlayer : BaseModule<RemovePlayerArgs, RemovePlayerCallback>
{
    public override Task<RemovePlayerCallback> Execute(RemovePlayerArgs iArgs)
    {
        var player = iArgs.PlayerList.Find(player => player.ConnectionId == iArgs.ConnectionId);
        return Task.FromResult(new RemovePlayerCallback(player is not null && iArgs.PlayerList.Remove(player), player));
    }
}

/// <param name="EntityId">-1 for any.</param>
public readonly record struct GetPlayerArgs(IReadOnlyList<Player> PlayersList, string ControllerId, int EntityId) : IModuleArgs<GetPlayerCallback>;
public readonly record struct GetPlayerCallback(bool Success, Player? Player) : IModuleCallback;

public sealed class GetPlayer : BaseModule<GetPlayerArgs, GetPlayerCallback>
{
    public override Task<GetPlayerCallback> Execute(GetPlayerArgs iArgs)
    {
        var player = iArgs.PlayersList.FirstOrDefault(player =>
            player.Entity.ControllerId == iArgs.ControllerId && (iArgs.EntityId == -1 || player.EntityId == iArgs.EntityId));
        return Task.FromResult(new GetPlayerCallback(player is not null, player));
    }
}
