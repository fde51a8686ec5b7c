namespace Tarnwick.Match.Systems;

/// <summary>Takes variables from the match server.</summary>
public sealed class MasterWorkerLinkVariables : MasterWorkerLink<MasterWorkerVariables>
{
    protected override void OnSetup()
    {
        Hear<MessageChangeNameVariables>();
        Hear<MessageChangeListVariables>();
        Hear<MessageAddonNameVariablesChanged>();
        Hear<MessageAddonListVariablesChanged>();
        Hear<MessageBelongsNameVariableChanged>();
        Hear<MessageBelongsListVariablesChanged>();
    }

    void Hear<T>() where T : VariablesMessage, new() => MessageManager.SubscribeReusable<T>(this, Worker.Set);
}
