namespace Tarnwick.Lobby;

/// <summary>The game's own messages in a group's chat.</summary>
static class HouseNews
{
    static readonly Dictionary<int, string> terms = new()
    {
        [1] = "گروه ویرایش شد", [2] = "گروه ارتقا پیدا کرد", [3] = "MESSAGE_CODE_PROMOTED_FIRST", [4] = "MESSAGE_CODE_DEMOTED_FIRST",
        [5] = "MESSAGE_CODE_JOINED", [6] = "MESSAGE_CODE_LEAVED", [7] = "MESSAGE_CODE_KICKED_FIRST",
    };

    /// <summary>Players' names are inserted unchanged: {Part_1} is the player concerned, {Part_2} the one who did it.</summary>
    public static string TextOf(ChannelMessage message) => terms.TryGetValue(message.Notice, out var term)
        ? ExtLocalizeInCodeSetting.GetText(term).Replace("{Part_2}", message.SenderName).Replace("{Part_1}", message.Text)
        : message.Text;
}
