namespace Tarnwick.Framework;

/// <summary>The kinds of popups. A scene shows those that it has a group for.</summary>
public enum PopupGroupName
{
    StoreProductPurchase,
    Message,
    Notice,
    Waiter,
    RulingMessageCitizen,
    RulingMessageMafia,
    Gift,
    News,
    Profile,
    ListBox,
    VideoPlayer,
    TutorialMessage,
    Offer,
    InviteRequest,
    Authorization,
    Limit,
    MiniShop,
    RulingMessageGlobal,
    RoleNarration,
}

/// <summary>A popup's texts, the first of which is its title. It lies under content/popups, in the file of its group.</summary>
public sealed record PopupMessage
{
    public MlText[] texts { get; init; } = [];
    public MlText[] buttons { get; init; } = [];

    /// <summary>Whether the deed, which is the first answer, costs somebody something that doesn't come back.</summary>
    public bool loses { get; init; }
    public VellResourcesImage[] images { get; init; } = [];
    public VellResourcesAudio[] audios { get; init; } = [];
    public VellResourceVideo[] videoUrls { get; init; } = [];
}

public sealed record PopupButtonInfo(MlText? ButtonName, Action? Callback = null);
