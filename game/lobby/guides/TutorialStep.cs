namespace Tarnwick.Lobby;

/// <summary>An explanation for a widget, shown when it first appears.</summary>
/// <param name="stepName">Name under which it is stored as seen.</param>
/// <param name="widget">Name of the widget; * stands for any characters.</param>
/// <param name="conditions">Widgets whose touch shows that the player knows it; by default the widget itself.</param>
public sealed record TutorialStep(string stepName, string widget, string text, string[]? conditions = null);
