namespace Tarnwick.Lobby;

/// <summary>Lines for groups and their members, the same in all lists.</summary>
static class GroupLines
{
    public static string PlaceOf(EnumGroupStat state) => state switch
    {
        EnumGroupStat.SuperAdmin => "سرگروه",
        EnumGroupStat.Admin => "دستیار",
        EnumGroupStat.Member => "عضو",
        EnumGroupStat.JoinRequest => "پشت در",
        _ => "",
    };

    public static string SizeOf(ApiSocialGroup group) => $"{group.EdgeCount} نفر از {group.MaxCount} · سطح {group.Level}";

    /// <summary>A part of the list of members, requests or banned players.</summary>
    public static async Task<(bool, GroupUser[], string)> Members(string group, EnumGroupStat state, string from)
    {
        var told = await VellApi.GetGroupUsers(group, state, from);
        return (told.Success, told.Users, told.Cursor);
    }

    /// <param name="mine">The player's own rank in the group.</param>
    public static void Show(this SocialLine line, ApiSocialGroup group, EnumGroupStat mine)
    {
        ((UiContentSymbol)line.Picture).Json = group.AvatarUrl;
        line.Title = group.Name;
        line.About = SizeOf(group);
        line.Chip = PlaceOf(mine);
    }

    public static void Show(this SocialLine line, GroupUser player)
    {
        line.ShowPlayer(player.UniqueId, player.Gender, player.Outfit);
        (line.Title, line.About) = (player.DisplayName, PlaceOf(player.Stat));
    }
}
