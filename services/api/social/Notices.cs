namespace Tarnwick.Services.Api;

/// <summary>Notices for players who were offline. Only the services write them.</summary>
sealed class Notices(Desk desk, Presence presence)
{
    const int MostKept = 100, DaysKept = 30;

    /// <param name="Count">How often it has happened; 0 removes the notice.</param>
    /// <param name="Age">Age in seconds, because phones have different clocks and time zones.</param>
    public sealed record Notice(long Id, EnumNotificationCode Code, string SenderId, string SenderName, string About, string AboutName, int Count, int Age,
        string Content = "", string SenderGender = "", string SenderOutfit = "");

    ApiStore Store => desk.Store;

    /// <summary>Writes a notice. An equal one only gets a higher count, so that nobody can flood a player.</summary>
    /// <param name="about">Id of the group.</param>
    /// <param name="name">Name of the group, which may no longer exist when the notice is read.</param>
    /// <param name="content">Distinguishes events that share a code.</param>
    public void Write(long to, EnumNotificationCode code, Account from, string about = "", string name = "", string content = "")
    {
        Store.Run($"""
            INSERT INTO notice (account, code, sender, about, name, content, at) VALUES ({to}, {code}, {from.Id}, {about}, {name}, {content}, {desk.Now})
            ON CONFLICT DO UPDATE SET count = count + 1, content = excluded.content, at = excluded.at
            """);
        Store.Run($"""
            DELETE FROM notice WHERE account = {to} AND (at < {desk.Now.AddDays(-DaysKept)}
                OR id NOT IN (SELECT id FROM notice WHERE account = {to} ORDER BY at DESC, id DESC LIMIT {MostKept}))
            """);
        presence.Tell(to, "Notice", Of(to).First(notice => notice.Code == code && notice.SenderId == from.UniqueId && notice.About == about));
    }

    List<Notice> Of(long account) => Store.All<Notice>($"""
        SELECT notice.id, code, unique_id, account.name, about, notice.name, count, unixepoch({desk.Now}) - unixepoch(at), content,
            gender, coalesce((SELECT value FROM custom_data WHERE account = sender AND key = 'CharacterCustomJson'), '')
        FROM notice JOIN account ON account.id = sender WHERE account = {account} ORDER BY at DESC, notice.id DESC
        """);

    public object List(Account me) => new { notices = Of(me.Id) };

    public object? Delete(Account me, Request form)
    {
        foreach (var id in form["ids"].Split(',').Take(MostKept))
            TakeBack(me.Id, Store.All<long>($"DELETE FROM notice WHERE account = {me.Id} AND id = {id} RETURNING id"));
        return null;
    }

    void TakeBack(long to, List<long> ids)
    {
        foreach (var id in ids) presence.Tell(to, "Notice", new Notice(id, 0, "", "", "", "", 0, 0));
    }

    /// <summary>Deletes a notice whose cause is gone.</summary>
    public void Withdraw(long to, EnumNotificationCode code, long from, string about = "") => TakeBack(to, Store.All<long>(
        $"DELETE FROM notice WHERE account = {to} AND code = {code} AND sender = {from} AND about = {about} RETURNING id"));

    /// <summary>Deletes a group's news once the player has read them.</summary>
    public void WithdrawNews(long to, string group) => TakeBack(to, Store.All<long>(
        $"DELETE FROM notice WHERE account = {to} AND code = {EnumNotificationCode.GroupChannelMessageReceived} AND about = {group} RETURNING id"));

    /// <summary>
    /// Deletes notices of a group that are no longer of use to a player: its news unless he is a member, its requests unless he can answer them.
    /// </summary>
    public void Outdate(long to, string group, bool isMember, bool answers) => TakeBack(to, Store.All<long>($"""
        DELETE FROM notice WHERE account = {to} AND about = {group} AND NOT (code = {EnumNotificationCode.GroupChannelMessageReceived} AND {isMember})
            AND NOT (code = {EnumNotificationCode.JoinGroupRequestPending} AND {answers}) RETURNING id
        """));
}
