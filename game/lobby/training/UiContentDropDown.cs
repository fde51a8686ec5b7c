namespace Tarnwick.Lobby;

public sealed record UiContentDropDownArgs(string Name, string Details);
public sealed record UiContentDropDownCallback;

/// <summary>A heading that opens and closes the text below it.</summary>
public sealed class UiContentDropDown : BaseUiContent<UiContentDropDownArgs, UiContentDropDownCallback>
{
    public required Label textName { get; init; }
    public required Widget folder { get; init; }

    /// <summary>Shown while the text is closed.</summary>
    public required Widget imageShow { get; init; }

    public bool showOnEnable { get; init; }

    /// <summary>Whether the whole widget can be touched, not just the heading.</summary>
    public bool fullClick { get; init; } = true;

    public bool shown { get; private set; }

    protected override void OnEnabled() => Fold(!showOnEnable);

    public override void Setup(UiContentDropDownArgs args, Action<UiContentDropDownCallback>? clickCallback = null)
    {
        base.Setup(args, clickCallback);
        textName.Text = args.Name;
    }

    public void Show() => Fold(false);
    public void Hide() => Fold(true);
    public void OnFolderClicked() => Fold(shown);

    protected override void OnContentClicked()
    {
        if (fullClick) OnFolderClicked();
    }

    void Fold(bool away)
    {
        folder.Active = !away;
        shown = !away;
        imageShow.Scale = new(1, away ? 1 : -1, 1);
    }
}
