namespace Tarnwick.Match.Net;

public readonly record struct AddNewLineModuleArgs(List<Line> LineList, LineName Tag) : IModuleArgs<AddNewLineModuleCallback>;
public readonly record struct AddNewLineModuleCallback(bool Success) : IModuleCallback;

/// <summary>Adds an empty line, unless one of that name exists.</summary>
public sealed class AddNewLineModule : BaseModule<AddNewLineModuleArgs, AddNewLineModuleCallback>
{
    public override Task<AddNewLineModuleCallback> Execute(AddNewLineModuleArgs iArgs)
    {
        var isNew = iArgs.LineList.TrueForAll(line => line.Tag != iArgs.Tag);
        if (isNew) iArgs.LineList.Add(new(iArgs.Tag));
        return Task.FromResult(new AddNewLineModuleCallback(isNew));
    }
}

public readonly record struct AddConnectionToLineModuleArgs(List<Line> LineList, LineName Tag, int Peer) : IModuleArgs<AddConnectionToLineModuleCallback>;
public readonly record struct AddConnectionToLineModuleCallback(bool Success) : IModuleCallback;

/// <summary>Fails if there is no such line.</summary>
public sealed class AddConnectionToLineModule : BaseModule<AddConnectionToLineModuleArgs, AddConnectionToLineModuleCallback>
{
    public override Task<AddConnectionToLineModuleCallback> Execute(AddConnectionToLineModuleArgs iArgs)
    {
        var found = iArgs.LineList.Find(line => line.Tag == iArgs.Tag);
        found?.AddPeer(iArgs.Peer);
        return Task.FromResult(new AddConnectionToLineModuleCallback(found is not null));
    }
}

public readonly record struct RemoveConnectionFromLineModuleArgs(List<Line> LineList, LineName Tag, int Peer)
    : IModuleArgs<RemoveConnectionFromLineModuleCallback>;
public readonly record struct RemoveConnectionFromLineModuleCallback(bool Success) : IModuleCallback;

/// <summary>Fails if there is no such line.</summary>
public sealed class RemoveConnectionFromLineModule : BaseModule<RemoveConnectionFromLineModuleArgs, RemoveConnectionFromLineModuleCallback>
{
    public override Task<RemoveConnectionFromLineModuleCallback> Execute(RemoveConnectionFromLineModuleArgs iArgs)
    {
        var found = iArgs.LineList.Find(line => line.Tag == iArgs.Tag);
        found?.RemovePeer(iArgs.Peer);
        return Task.FromResult(new RemoveConnectionFromLineModuleCallback(found is not null));
    }
}
