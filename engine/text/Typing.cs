namespace Tarnwick.Engine;

/// <summary>The kind of soft keyboard that suits an input.</summary>
public enum Keyboard { Text, Number, Email, Password }

/// <summary>Where the player is typing, in pixels of the window, so that the input method and the soft keyboard don't cover it.</summary>
public sealed record Typing(Keyboard Keyboard, Rect Area, float Caret);
