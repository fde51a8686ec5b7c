namespace Tarnwick.Framework;

/// <summary>A window of a scene's own, with texts and an action for a touch.</summary>
public sealed class PopupUiContent : Component
{
    public required string popupTag { get; init; }
    public required Label title { get; init; }
    public required Label message { get; init; }

    /// <summary>Covers the whole window.</summary>
    public required Button backgroundButton { get; init; }

    /// <param name="closeInAction">Whether a touch also closes the window.</param>
    public void Setup(string title, string message, Action clickMethod, bool closeInAction = false)
    {
        this.title.Text = title;
        this.message.Text = message;
        backgroundButton.Pressed = clickMethod;
        if (closeInAction) backgroundButton.Pressed += Inactive;
    }

    public void Inactive() => backgroundButton.Pressed = null;
}

/// <summary>Finds a scene's own window for a text. The scene decides when it opens and closes.</summary>
public sealed class PopupManager : Component
{
    public required IReadOnlyList<PopupUiContent> contents { get; init; }

    public void ShowPopup(string popupTag, string title, string message, Action clickMethod, bool closeInAction)
    {
        if (contents.FirstOrDefault(content => content.popupTag.Contains(popupTag, StringComparison.Ordinal)) is { } found)
            found.Setup(title, message, clickMethod, closeInAction);
        else Process.Log.Error("Popup", $"The scene has no window \"{popupTag}\".");
    }

    public static void InactivePopup(PopupUiContent content) => content.Inactive();
}
