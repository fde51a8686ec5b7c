namespace Tarnwick.Scenes;

// Friends and chats.
public sealed partial class LobbyScene
{
    const string SocialNews = "Waiting";

    /// <summary>Keeps the player's friends in all scenes; null in a process without it, where nothing social works.</summary>
    readonly MasterWorkerSocialApi? friends = GameProcess.Current.Scenes.Find<MasterWorkerSocialApi>();

    TabSocialChats? chats;
    MasterWorkerLinkHudSocial? socialLink;

    void BindSocial()
    {
        if (friends is null || !IsSignedIn) return;
        var window = new SocialWindow();
        socialLink = new(friends);
        customMatches.onJoinLobbySuccessEvent.Add(socialLink.JoinLobbySuccessCallback);
        customMatches.onLeaveLobbySuccessEvent.Add(socialLink.LeaveLobbySuccessCallback);
        origin.disconnectEvent.Add(socialLink.NetworkConnectionDisconnectedCallback);
        var social = new MasterWorkerHudSocial(window, friends) { Links = [socialLink] };
        chats = social.Chats;
        huds.AddRange([social, new MasterWorkerSymbolHud(window.GroupViews.Symbols)]);
        windows.AddRange([window.Picker, .. window.GroupViews.All]);
        Open(window, social.ShowSocialRequest, homeButtons, "دوستان", "icons/friends");
    }

    void BindGroup(UiContentUserGroup place)
    {
        if (friends is not null && IsSignedIn) huds.Add(new MasterWorkerUserGroupHud(place));
    }

    IEnumerable<Canvas> Heads() => chats is null ? [] : [chats.MinimisedCanvas];

    /// <summary>Opening the window isn't enough to clear its badge: what is new lies one step further.</summary>
    static Hint[] HintsBehind(MenuButton button) => button.Name == "Social" ? [new(SocialNews, null)] : [];
}
