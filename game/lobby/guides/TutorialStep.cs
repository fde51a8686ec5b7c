namespace Tarnwick.Lobby;

/// <summary>An explanation on the real screen, shown when its widget appears for the first time.</summary>
/// <param name="stepName">By which it is kept that he knows it.</param>
/// <param name="widget">The name of what it is about; a * in it stands for anything.</param>
/// <param name="conditions">He has done it when he has touched one of these; by default the widget itself.</param>
public sealed record TutorialStep(string stepName, string widget, string text, string[]? conditions = null);
