using System.Globalization;

namespace Tarnwick.Lobby;

/// <param name="ImageMessageReceived">Marks unread messages.</param>
public sealed record TabChatInfo(Button ButtonSendMessage, TextInput InputFieldMessage, BasicListAdapter MessageList, Image ImageMessageReceived);

/// <summary>A table's chat as a tab. Our own table shows it beside the players instead.</summary>
/// <param name="send">Sends the text of an input.</param>
public sealed class TabChat(View page, TabChatInfo info, Func<TextInput, Task> send) : BaseTab(page)
{
    bool IsActive => Page!.IsVisible;

    public override void Init()
    {
        info.ButtonSendMessage.Pressed = OnSendMessageClickCallback;
        ClearChats();
    }

    public override void Active()
    {
        base.Active();
        info.ImageMessageReceived.Active = false;
    }

    public override void RunCommand(string commandName, ITabCommandData? iArgs) => throw new NotImplementedException(commandName);

    public void OnSendMessageClickCallback() => send(info.InputFieldMessage).Detach(TabName);

    /// <summary>The list scrolls to a new message by itself.</summary>
    public void MessageReceived(bool isSystem, string uniq, string displayName, string message)
    {
        info.ImageMessageReceived.Active = !IsActive;
        var now = GameProcess.Current.Date.ToString("H:mm", CultureInfo.InvariantCulture);
        info.MessageList.Append(new(isSystem, uniq == PublicData.Instance.dataHandler.Text(PublicDataKeys.UniqId), uniq, displayName, now,
            message, Colour.White));
    }

    public void ClearChats()
    {
        info.ImageMessageReceived.Active = false;
        info.MessageList.Clear();
    }
}
