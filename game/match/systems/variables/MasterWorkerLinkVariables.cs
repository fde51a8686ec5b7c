namespace Tarnwick.Match.Systems;

/// <summary>Takes variables from the match server on a phone; on the server, answers phones that ask for some.</summary>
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
        MessageManager.SubscribeReusable<MessageNewNameVariableAdded>(this, asked => Worker.Sync(new MessageChangeNameVariables { Id = asked.Id }.Key));
    }

    void Hear<T>() where T : VariablesMessage, new() => MessageManager.SubscribeReusable<T>(this, Worker.Set);
}
