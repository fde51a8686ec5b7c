namespace Tarnwick.Backend;

/// <summary>Loads and sends the player's letters to the support.</summary>
sealed class MasterWorkerConversationTicketingAPI : VellMasterWorker
{
    readonly Dictionary<int, TicketInfo[]> messages = [];

    /// <summary>The time of each conversation's last message, from the last list.</summary>
    readonly Dictionary<int, string> newest = [];

    public override void ActiveMasterWorker()
    {
        Serve((VellJobGetConversationDetail job) => Post("GetConvDetail", ["key"], job));
        Serve((VellJobGetUserConversations job) => Post("GetUserConvs", Player, job, reply => Note(reply.Infos)));
        Serve((VellJobGetConversationTickets job) => messages.TryGetValue(job.ConvId, out var known)
            ? Task.FromResult(new VellJobGetConversationTicketsCallback(true, VellErrorCode.Ok, known))
            : Post("GetConvTickets", Player, job, reply =>
            {
                // Only conversations from the list are checked for new messages.
                if (newest.ContainsKey(job.ConvId)) messages[job.ConvId] = reply.Tickets;
            }));
        Serve((VellJobStartConversation job) => Post("StartConv", Player, job));
        Serve((VellJobSendTicketToConversation job) => Post("SendTicketToConv", Player, job, _ => messages.Remove(job.ConvId)));
        Serve((VellJobCloseConversation job) => Post("CloseConv", Player, job));
        Serve((VellJobScoreConversation job) => Post("ScoreConv", Player, job));
    }

    void Note(ConversationInfo[] conversations)
    {
        foreach (var told in conversations)
        {
            if (newest.GetValueOrDefault(told.Id) != told.LastTicketSentAt) messages.Remove(told.Id);
            newest[told.Id] = told.LastTicketSentAt;
        }
    }
}
