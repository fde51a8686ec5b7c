namespace Tarnwick.Engine;

/// <summary>The kind of soft keyboard that suits an input.</summary>
public enum Keyboard { Text, Number, Email, Password }

/// <summary>Where the player types, in pixels of the window: the input method and the soft keyboard keep clear of it.</summary>
public sealed record Typing(Keyboard Keyboard, Rect Area, float Caret);
