namespace Tarnwick.Framework;

/// <summary>
/// A card, row or badge: its owner copies it from a template, fills it and hears of its clicks. It is clicked wherever its widget
/// can be touched; a widget on which nothing is seen must be told to keep touches.
/// </summary>
public abstract class BaseUiContent<TArgs, TCallback> : Component, IClicked
{
    Action<TCallback>? onClicked;

    /// <summary>Fills it, for the first time or anew.</summary>
    public virtual void Setup(TArgs args, Action<TCallback>? clickCallback = null) => onClicked = clickCallback;

    public virtual void Active() { }
    public virtual void Inactive() { }

    /// <summary>Usually answers with <see cref="ClickedCallback"/>; one whose clicks come from buttons of its own does nothing.</summary>
    protected abstract void OnContentClicked();

    protected void ClickedCallback(TCallback iArgs) => onClicked?.Invoke(iArgs);

    void IClicked.OnClick(Pointer pointer) => OnContentClicked();
}
