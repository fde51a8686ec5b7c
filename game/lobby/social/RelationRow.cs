namespace Tarnwick.Lobby;

/// <summary>On another player's profile: the relation to him, with buttons to change it.</summary>
public sealed class RelationRow : Row
{
    readonly Label told = new() { Style = Styles.Body with { Colour = Palette.CreamMuted }, Side = TextSide.Centre };
    readonly Button button = new() { Name = "Relation", Style = Buttons.Second };
    string who = "";

    public RelationRow()
    {
        Along = Along.Centre;
        Spacing = 24;
        Active = false;
        Children = [told, button];
    }

    public void Show(string uniqId)
    {
        who = uniqId;
        Refresh().Detach(this);
    }

    /// <summary>Without an answer, the two count as strangers.</summary>
    public async Task Refresh()
    {
        var asked = who;
        var relation = (await MasterJobManager.DoJob(new MasterJobSocialHudGetFriendStatus(asked))).Status ?? EnumFriendStatus.None;
        if (IsDestroyed || asked != who) return;
        Active = asked.Length > 0 && asked != PublicData.Instance.dataHandler.Text(PublicDataKeys.UniqId);
        var (text, question, offered) = relation switch
        {
            EnumFriendStatus.Friend => ("دوست توست", "Remove", "از دوستانم بردار"),
            EnumFriendStatus.Requested => ("هنوز جواب نداده", "Withdraw", "پشیمان شدم"),
            EnumFriendStatus.Pending => ("می‌خواهد با تو دوست شود", "Pending", "جوابش را بده"),
            EnumFriendStatus.Banned => ("راهش نمی‌دهی", "UnBan", "دوباره راهش بده"),
            _ => ("", "Add", "دوست شویم"),
        };
        told.Text = text;
        told.Active = text.Length > 0;
        button.Text = offered;
        button.Style = relation is EnumFriendStatus.None or EnumFriendStatus.Pending ? Buttons.Primary : Buttons.Quiet;
        button.Pressed = () => Ask(asked, question).Detach(this);
    }

    static Task Ask(string who, string question) => question == "Pending"
        ? Popups.Ask("Social", "User-Request-ToUser-Pending", () => Send(who, "Accept"), () => Send(who, "Reject"))
        : Popups.Ask("Social", $"User-Request-ToUser-{question}", () => Send(who, question == "Withdraw" ? "Remove" : question), null);

    static void Send(string who, string request) => MasterJobManager.DoJob(new MasterJobSocialHudSendFriendRequest(request, who)).Detach(request);
}
