namespace Tarnwick.Lobby;

/// <summary>Lines for friends, the same in all lists.</summary>
public static class FriendLines
{
    public static void Show(this SocialLine line, Friend friend)
    {
        line.ShowPlayer(friend.UniqueId, friend.Gender, friend.Outfit);
        line.Title = friend.DisplayName;
        line.Mark = friend switch
        {
            { Relation: not EnumFriendStatus.Friend } => null,
            { Online: false } => Palette.CreamMuted,
            { Status: Friend.InMatch } => Palette.Saffron,
            _ => Palette.Success,
        };
    }

    public static void ShowPlayer(this SocialLine line, string uniqId, string gender, string outfit) => line.Player = new(uniqId, gender, outfit);

    /// <summary>Where the friend is, as far as he shows it.</summary>
    public static string Whereabouts(this Friend friend) => friend switch
    {
        { Online: false } => "این‌جا نیست",
        { Status: Friend.AtTable, Details.Length: > 0 } => $"سر میز «{friend.Details}»",
        { Status: Friend.InMatch } => "وسط بازی",
        _ => "همین دور و بر",
    };
}
