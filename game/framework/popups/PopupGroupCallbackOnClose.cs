namespace Tarnwick.Framework;

/// <summary>For popups that only tell what happens next: all that their buttons do is done however they are closed, each once.</summary>
public sealed class PopupGroupCallbackOnClose : PopupGroup;
