namespace Tarnwick.Framework;


/// <summary>
/// Tells the player something by a popup of the data. It waits for its turn, and for a scene that can show it; what the player
/// answers comes by the button's action alone.
/// </summary>
/// <param name="BackgroundButton">Whether a touch beside the popup closes it.</param>
/// <param name="ButtonEvents">As many buttons are shown; one without an action only closes.</param>
/// <param name="RTexts">Shown in place of the data's texts, as plain text; an empty one replaces nothing.</param>
public readonly record struct MasterJobAddPopupMaster(
    string GroupName, string PopupName, PopupGroupName Popup, bool BackgroundButton, Action?[] ButtonEvents,
    string[]? RTexts = null, string[]? RButtonTexts = null, Picture?[]? RImages = null, CustomDynamicData[]? CustomDynamicData = null)
    : IMasterJobArgs<MasterJobAddPopupMasterCallback>;

/// <summary>Names the queued popup, for <see cref="MasterJobWithdrawPopup"/>.</summary>
public readonly record struct MasterJobAddPopupMasterCallback(BasePopupRequest? Request) : IMasterJobCallback;

/// <summary>Hands all popups that wait for a scene over to it.</summary>
public readonly record struct MasterJobCatchPopupMasters : IMasterJobArgs<MasterJobCatchPopupMastersCallback>;
public readonly record struct MasterJobCatchPopupMastersCallback(PopupMasterRequest[]? Requests) : IMasterJobCallback;

/// <summary>Takes popups back that are not shown yet: the name of one by the name of its group.</summary>
public readonly record struct MasterJobRemovePopupMaster(IReadOnlyDictionary<string, string> Popups) : IMasterJobArgs
{
    public bool Names(BasePopupRequest request) => Popups.TryGetValue(request.GetGroupName(), out var name) && name == request.GetPopupName();
}

/// <summary>Takes this one popup back, whether it still waits or is shown.</summary>
public readonly record struct MasterJobWithdrawPopup(BasePopupRequest Request) : IMasterJobArgs;

// Served by the hud of the present scene. Without one nothing happens, and nothing waits.

/// <summary>Drops popups that the scene has taken over, and on demand the one that is shown.</summary>
public readonly record struct MasterJobRemoveQueuedPopups(Predicate<BasePopupRequest> Which, bool AlsoShown = false)
    : IMasterJobArgs;

public readonly record struct MasterJobCheckPopupQueue : IMasterJobArgs;

/// <summary>Shows a message, warning or error: one of the data, or one that is written here.</summary>
public readonly record struct MasterJobAddPopupMessage(
    string PopupGroup, string MessageName, bool BackgroundButton, PopupButtonInfo[]? Buttons = null)
    : IMasterJobArgs
{
    public MasterJobAddPopupMessage(bool custom, string title, string message, bool backgroundButton, PopupButtonInfo[]? buttons = null)
        : this("", "", backgroundButton, buttons) => (Custom, Title, Message) = (custom, title, message);

    public bool Custom { get; }
    public string Title { get; } = "";
    public string Message { get; } = "";
}

/// <summary>Warns by a message of the data.</summary>
public readonly record struct MasterJobAddPopupWarning(string PopupGroup, string MessageName, bool BackgroundButton, PopupButtonInfo[]? Buttons = null)
    : IMasterJobArgs;

/// <summary>Lets the narrator say a message of the data, or one that is written here.</summary>
public readonly record struct MasterJobAddRulingMessage(
    string PopupGroup, string MessageName, PopupGroupName Group, bool BackgroundButton, bool BackgroundImage, bool NextImage,
    PopupButtonInfo[]? Buttons = null)
    : IMasterJobArgs
{
    public MasterJobAddRulingMessage(
        bool custom, string title, string message, bool backgroundButton, bool backgroundImage, bool nextImage,
        PopupButtonInfo[]? buttons, PopupGroupName pgName)
        : this("", "", pgName, backgroundButton, backgroundImage, nextImage, buttons) => (Custom, Title, Message) = (custom, title, message);

    public bool Custom { get; }
    public string Title { get; } = "";
    public string Message { get; } = "";
}

/// <summary>Asks at once whether the player wants to buy something, or tells that he has it now. A touch beside the question closes it.</summary>
/// <param name="Price">Stands on the button, with its currency, unless the button has a name of its own.</param>
/// <param name="AlternativeText">Stands in place of the data's second text.</param>
/// <param name="GemPrice">Whether it is paid in gems, not in gold.</param>
public readonly record struct MasterJobShowStoreProductPurchase(
    string PopupGroup, string MessageName, string Price, Picture? Icon, PopupButtonInfo? Button, bool HaveButton, bool HaveAlternative,
    string AlternativeText, bool GemPrice) : IMasterJobArgs
{
    /// <summary>Told once it is gone, whoever or whatever took it away.</summary>
    public Action? Closed { get; init; }

    public MasterJobShowStoreProductPurchase(
        string popupGroup, string messageName, string price, Picture? icon, PopupButtonInfo? button, bool haveButton, bool haveAlternative, bool gemPrice)
        : this(popupGroup, messageName, price, icon, button, haveButton, haveAlternative, "", gemPrice) { }
}

/// <summary>Shows a notice beside the queue until the condition holds.</summary>
public readonly record struct MasterJobShowNotice(string GroupName, string MessageName, Func<bool> Waiter) : IMasterJobArgs;

/// <summary>Lets the player wait until the condition holds.</summary>
public readonly record struct MasterJobShowWaiter(string GroupName, string MessageName, Func<bool> Waiter) : IMasterJobArgs;

public readonly record struct MasterJobHidePopup(PopupGroupName PopupName) : IMasterJobArgs;

public readonly record struct MasterJobGetPopupMessage(string Group, string Name) : IMasterJobArgs<MasterJobGetPopupMessageCallback>;
public readonly record struct MasterJobGetPopupMessageCallback(PopupMessage? Message) : IMasterJobCallback;
