namespace Tarnwick.Match.Systems;

public sealed record CreateCustomPopupEvent(string Info, string Title = "") : IMasterWorkerArgs;
public sealed record CreateCustomPopupForPlayerEvent(string ControllerId, string Info, string Title = "") : IMasterWorkerArgs;

/// <summary>The scenario shows some players a popup.</summary>
public sealed record EventAddPopupRequest(
    string GroupName, string PopupName, string Popup, bool BackgroundButton, string[] RTexts, string[] RButtonTexts,
    CustomDynamicData[] CustomDynamicData, string[] Audience) : IMasterWorkerArgs;

/// <summary>This phone has to show a popup.</summary>
public sealed record EventReceivedPopupRequest(
    string GroupName, string PopupName, string Popup, bool BackgroundButton, string[] RTexts, string[] RButtonTexts,
    CustomDynamicData[] CustomDynamicData) : IMasterWorkerArgs;
