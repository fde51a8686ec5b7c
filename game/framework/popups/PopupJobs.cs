namespace Tarnwick.Framework;

/// <summary>Shows a popup from the content. It waits for its turn, and for a scene that can show it. Answers only reach the buttons' actions.</summary>
/// <param name="BackgroundButton">Whether a touch beside the popup closes it.</param>
/// <param name="ButtonEvents">There are as many buttons as actions. One without an action only closes the popup.</param>
/// <param name="RTexts">Replace the texts from the content, as plain text. An empty one replaces nothing.</param>
public readonly record struct MasterJobAddPopupMaster(
    string GroupName, string PopupName, PopupGroupName Popup, bool BackgroundButton, Action?[] ButtonEvents,
    string[]? RTexts = null, string[]? RButtonTexts = null, Picture?[]? RImages = null, CustomDynamicData[]? CustomDynamicData = null)
    : IMasterJobArgs<MasterJobAddPopupMasterCallback>
{
    /// <summary>Whether it waits until the narrator has finished, because it doesn't follow a touch.</summary>
    public bool IsPatient { get; init; }

    /// <summary>Called when it closes, also without an answer.</summary>
    public Action? Closed { get; init; }
}

/// <summary>The queued popup, for <see cref="MasterJobWithdrawPopup"/>.</summary>
public readonly record struct MasterJobAddPopupMasterCallback(BasePopupRequest? Request) : IMasterJobCallback;

/// <summary>Hands over all waiting popups to a scene.</summary>
public readonly record struct MasterJobCatchPopupMasters : IMasterJobArgs<MasterJobCatchPopupMastersCallback>;
public readonly record struct MasterJobCatchPopupMastersCallback(PopupMasterRequest[]? Requests) : IMasterJobCallback;

/// <summary>Removes popups that aren't shown yet, given as names by group.</summary>
public readonly record struct MasterJobRemovePopupMaster(IReadOnlyDictionary<string, string> Popups) : IMasterJobArgs
{
    public bool Names(BasePopupRequest request) => Popups.TryGetValue(request.GetGroupName(), out var name) && name == request.GetPopupName();
}

/// <summary>Removes this popup, even if it is already shown.</summary>
public readonly record struct MasterJobWithdrawPopup(BasePopupRequest Request) : IMasterJobArgs;

// Answered by the present scene's hud. Without one, nothing happens.

/// <summary>Removes popups that the scene has queued, and on request the one that is shown.</summary>
public readonly record struct MasterJobRemoveQueuedPopups(Predicate<BasePopupRequest> Which, bool AlsoShown = false)
    : IMasterJobArgs;

public readonly record struct MasterJobCheckPopupQueue : IMasterJobArgs;

/// <summary>Shows a message, warning or error, with texts from the content or from the job.</summary>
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

/// <summary>Shows a warning from the content.</summary>
public readonly record struct MasterJobAddPopupWarning(string PopupGroup, string MessageName, bool BackgroundButton, PopupButtonInfo[]? Buttons = null)
    : IMasterJobArgs;

/// <summary>Shows an error from the content.</summary>
public readonly record struct MasterJobAddPopupError(string PopupGroup, string MessageName, bool BackgroundButton, PopupButtonInfo[]? Buttons = null)
    : IMasterJobArgs;

/// <summary>Shows a text of the narrator, from the content or from the job.</summary>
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

/// <summary>Asks at once whether the player wants to buy something, or tells him that he has bought it. A touch beside the question closes it.</summary>
/// <param name="Price">Shown on the button with its currency, unless the button has its own text.</param>
/// <param name="AlternativeText">Replaces the second text from the content.</param>
/// <param name="GemPrice">Whether the price is in gems instead of gold.</param>
public readonly record struct MasterJobShowStoreProductPurchase(
    string PopupGroup, string MessageName, string Price, Picture? Icon, PopupButtonInfo? Button, bool HaveButton, bool HaveAlternative,
    string AlternativeText, bool GemPrice) : IMasterJobArgs
{
    /// <summary>Called once it is closed, for any reason.</summary>
    public Action? Closed { get; init; }

    public MasterJobShowStoreProductPurchase(
        string popupGroup, string messageName, string price, Picture? icon, PopupButtonInfo? button, bool haveButton, bool haveAlternative, bool gemPrice)
        : this(popupGroup, messageName, price, icon, button, haveButton, haveAlternative, "", gemPrice) { }
}

/// <summary>Shows a notice outside of the queue until a condition holds.</summary>
public readonly record struct MasterJobShowNotice(string GroupName, string MessageName, Func<bool> Waiter) : IMasterJobArgs;

/// <summary>Blocks the screen until a condition holds.</summary>
public readonly record struct MasterJobShowWaiter(string GroupName, string MessageName, Func<bool> Waiter) : IMasterJobArgs;

public readonly record struct MasterJobHidePopup(PopupGroupName PopupName) : IMasterJobArgs;

public readonly record struct MasterJobGetPopupMessage(string Group, string Name) : IMasterJobArgs<MasterJobGetPopupMessageCallback>;
public readonly record struct MasterJobGetPopupMessageCallback(PopupMessage? Message) : IMasterJobCallback;
