using System.Numerics;

namespace Tarnwick.Engine;

public sealed record DropDownStyle : PanelStyle
{
    public TextStyle Text { get; init; } = new();

    /// <summary>Styles of the open list, of its entries, and of the selected one.</summary>
    public required PanelStyle List { get; init; }
    public required ButtonStyle Option { get; init; }
    public required ButtonStyle Chosen { get; init; }
}

public readonly record struct Option(string Text, string? Picture = null)
{
    public static implicit operator Option(string text) => new(text);
}

/// <summary>Shows the selected option, and when touched a list of all.</summary>
public class DropDown : Control<DropDownStyle>, IClicked
{
    readonly List<Option> options = [];
    readonly Image picture = new();
    readonly Label label = new() { Grow = 1 };
    readonly DropDownList list;
    int chosen;

    public DropDown() : base(Theme.Now.DropDown)
    {
        Components = [list = new(this)];
        Children = [picture, label, new Arrow(this)];
        Spacing = 20;
        Restyle();
        Rewrite();
    }

    public IReadOnlyList<Option> Options
    {
        get => options;
        set
        {
            ClearOptions();
            options.AddRange(value);
            Rewrite();
        }
    }

    /// <summary>Index of the selected option.</summary>
    public int Value
    {
        get => chosen;
        set
        {
            var next = Math.Clamp(value, 0, Math.Max(0, options.Count - 1));
            if (next == chosen) return;
            chosen = next;
            Rewrite();
            Changed?.Invoke(next);
        }
    }

    /// <summary>Index of the option to which the list scrolls while the first one is selected, for lists in which that means "none".</summary>
    public int Likely { get; init; }

    /// <summary>Called when another option is selected, even by code.</summary>
    public new Action<int>? Changed { get; set; }

    public void AddOption(Option option)
    {
        options.Add(option);
        Rewrite();
    }

    /// <summary>Removes all options and resets the selection without calling anybody.</summary>
    public void ClearOptions()
    {
        list.Close();
        options.Clear();
        chosen = 0;
        Rewrite();
    }

    void Rewrite()
    {
        var now = chosen < options.Count ? options[chosen] : default;
        label.Text = now.Text ?? "";
        picture.Picture = now.Picture;
        picture.Active = now.Picture is not null;
    }

    protected override void Restyle()
    {
        label.Style = Style.Text;
        picture.Size = new(Style.Text.Size * 1.25f);
    }

    void IClicked.OnClick(Pointer pointer)
    {
        if (Interactable && options.Count > 0) list.Open();
    }

    sealed class Arrow : Widget
    {
        readonly DropDown owner;

        public Arrow(DropDown owner) => (this.owner, Size) = (owner, new(32));

        protected override void Paint(Painter painter, Vector2 size) =>
            Surface.Stroke(painter, owner.Style.Text.Colour ?? Colour.White, 5, new(4, 11), new(16, 23), new(28, 11));
    }
}
