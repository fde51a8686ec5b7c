namespace Tarnwick.Framework;

/// <summary>Kinds of popups. A scene can show those for which it has a window.</summary>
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

/// <summary>A popup's texts, beginning with the title. Stored under content/popups, in the file of its group.</summary>
public sealed record PopupMessage
{
    public MlText[] texts { get; init; } = [];
    public MlText[] buttons { get; init; } = [];

    /// <summary>Whether the first answer costs somebody something for good.</summary>
    public bool loses { get; init; }

    /// <summary>Whether the first answer does nothing but close the popup.</summary>
    public bool closes { get; init; }

    /// <summary>Whether the first answer needs a click, because it costs the player something or ends what he waits for. Enter doesn't press it.</summary>
    public bool byHand { get; init; }

    public VellResourcesImage[] images { get; init; } = [];
    public VellResourcesAudio[] audios { get; init; } = [];
    public VellResourceVideo[] videoUrls { get; init; } = [];
}

public sealed record PopupButtonInfo(MlText? ButtonName, Action? Callback = null);
