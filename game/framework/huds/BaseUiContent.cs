namespace Tarnwick.Framework;

/// <summary>
/// A card, row or badge. Its owner copies it from a template, fills it and handles its clicks. It can be clicked wherever its widget takes touches; an
/// invisible widget must be set to take them.
/// </summary>
public abstract class BaseUiContent<TArgs, TCallback> : Component, IClicked
{
    Action<TCallback>? onClicked;

    /// <summary>Fills it with data, for the first time or again.</summary>
    public virtual void Setup(TArgs args, Action<TCallback>? clickCallback = null) => onClicked = clickCallback;

    public virtual void Active() { }
    public virtual void Inactive() { }

    /// <summary>Usually calls <see cref="ClickedCallback"/>. Does nothing if it has buttons of its own.</summary>
    protected abstract void OnContentClicked();

    protected void ClickedCallback(TCallback iArgs) => onClicked?.Invoke(iArgs);

    void IClicked.OnClick(Pointer pointer) => OnContentClicked();
}
