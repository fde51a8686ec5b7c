namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Sets a separate address for the support.</summary>
    public static void SetBaseUrl(string baseUrl) => DataBaseManager.Setup(DataBaseManager.Urls with { SupportUrl = baseUrl });

    /// <summary>Loads the subjects for letters to the support.</summary>
    public static Task<VellJobGetConversationDetailCallback> GetConversationTitles() => Ask(new VellJobGetConversationDetail());

    public static Task<VellJobGetUserConversationsCallback> GetUserConversations() => Ask(new VellJobGetUserConversations());

    /// <summary>The messages of a conversation. They are loaded again only if there may be new ones.</summary>
    public static Task<VellJobGetConversationTicketsCallback> GetConversationTickets(int conversationId) =>
        Ask(new VellJobGetConversationTickets(conversationId));

    /// <param name="fileFormat">File extension without the dot.</param>
    public static Task<VellJobStartConversationCallback> StartConversation(
        int titleId, string contentText, byte[]? contentFile = null, string fileFormat = "") =>
        Ask(new VellJobStartConversation(titleId, contentText, Attachment(contentFile, fileFormat)));

    public static Task<VellJobSendTicketToConversationCallback> SendTicketToConversation(
        int conversationId, string contentText, byte[]? contentFile = null, string fileFormat = "") =>
        Ask(new VellJobSendTicketToConversation(conversationId, contentText, Attachment(contentFile, fileFormat)));

    /// <param name="score">The player's rating.</param>
    public static Task<VellJobCloseConversationCallback> CloseConversation(int conversationId, int score) =>
        Ask(new VellJobCloseConversation(conversationId, score));
    public static Task<VellJobScoreConversationCallback> ScoreConversation(int conversationId, int score) =>
        Ask(new VellJobScoreConversation(conversationId, score));

    static BinaryFieldInfo? Attachment(byte[]? contents, string format) =>
        contents is { Length: > 0 } ? new("file", contents, $"file.{format}") : null;
}

/// <param name="Response">An answer that can be given at once.</param>
public sealed record ConversationTitleInfo(int Id, string Type, string Title, string Response = "");

public sealed record ConversationInfo(
    int Id, int TitleId, string Status, [Key("user_score")] int Score, [Key("open_at")] string CreatedAt, string LastTicketSentAt, string ClosedAt,
    string OpenBy)
{
    public bool CanClose => OpenBy == "User";
}

/// <summary>A message of a conversation.</summary>
public sealed record TicketInfo(
    int Id, int ConvId, bool IsMine, string ContentText, [Key("content_file")] string ContentFileId, [Key("created_at")] string SentAt);

public readonly record struct VellJobGetConversationDetail : IMasterJobArgs<VellJobGetConversationDetailCallback>;
public readonly record struct VellJobGetConversationDetailCallback(
    bool Success, VellErrorCode ErrorCode, [Key("conv_detail.titles")] ConversationTitleInfo[] Infos) : IVellAnswer;

public readonly record struct VellJobGetUserConversations : IMasterJobArgs<VellJobGetUserConversationsCallback>;
public readonly record struct VellJobGetUserConversationsCallback(bool Success, VellErrorCode ErrorCode, [Key("convs")] ConversationInfo[] Infos)
    : IVellAnswer;

public readonly record struct VellJobGetConversationTickets(int ConvId) : IMasterJobArgs<VellJobGetConversationTicketsCallback>;
public readonly record struct VellJobGetConversationTicketsCallback(bool Success, VellErrorCode ErrorCode, TicketInfo[] Tickets)
    : IVellAnswer;

/// <param name="ContentFile">Unused, but the field must be sent.</param>
public readonly record struct VellJobStartConversation(int TitleId, string ContentText, BinaryFieldInfo? Attachment, string ContentFile = "sssd")
    : IMasterJobArgs<VellJobStartConversationCallback>;
public readonly record struct VellJobStartConversationCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellJobSendTicketToConversation(int ConvId, string ContentText, BinaryFieldInfo? Attachment, string ContentFile = "content_file")
    : IMasterJobArgs<VellJobSendTicketToConversationCallback>;
public readonly record struct VellJobSendTicketToConversationCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellJobCloseConversation(int ConvId, int Score) : IMasterJobArgs<VellJobCloseConversationCallback>;
public readonly record struct VellJobCloseConversationCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellJobScoreConversation(int ConvId, int Score) : IMasterJobArgs<VellJobScoreConversationCallback>;
public readonly record struct VellJobScoreConversationCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
