namespace Tarnwick.Framework;

/// <summary>For popups that only announce something. All buttons' actions run once, however the popup is closed.</summary>
public sealed class PopupGroupCallbackOnClose : PopupGroup;
