using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>The open list of a drop-down, on a canvas above all others. It disappears with its drop-down.</summary>
sealed class DropDownList(DropDown owner) : Component
{
    Canvas? canvas;
    View? list;

    public void Open()
    {
        if (canvas is not null || owner.Canvas is not { } below || owner.Scene is not { } scene) return;
        Button[] rows = [.. owner.Options.Select(Row)];
        var options = new ScrollView { Anchor = Anchor.Fill, Children = [new Column { Spacing = 4, Children = rows }] };
        list = new View("Options") { Style = owner.Style.List, Clips = true, Escaped = Close, Children = [options] };
        canvas = new Canvas("DropDown")
        {
            Order = int.MaxValue, KeepSafe = below.KeepSafe, Least = below.Least, Children = [new Elsewhere(this, owner, list)],
        };
        scene.Add(canvas);
        list.Show();
        options.BringIntoView(rows[owner.Value > 0 ? owner.Value : owner.Likely]);
    }

    Button Row(Option option, int place) => new(option.Text)
    {
        Icon = option.Picture,
        Style = place == owner.Value ? owner.Style.Chosen : owner.Style.Option,
        Along = Along.Start,
        Pressed = () =>
        {
            Close();
            owner.Value = place;
        },
    };

    public void Close()
    {
        if (canvas is not { } closing) return;
        canvas = null;
        list!.Hide();
        Leave(closing, list).Detach(this);
    }

    static async Task Leave(Canvas canvas, View list)
    {
        await list.Settled;
        canvas.Destroy();
    }

    protected internal override void OnDisabled() => Close();

    /// <summary>Covers the rest of the screen: a touch there closes the list.</summary>
    sealed class Elsewhere : Widget, IPressed
    {
        const float Gap = 8;
        readonly DropDownList opened;
        readonly DropDown owner;

        public Elsewhere(DropDownList opened, DropDown owner, View list)
        {
            (this.opened, this.owner) = (opened, owner);
            Anchor = Anchor.Fill;
            Children = [list];
        }

        protected override bool IsSolid => opened.canvas == Parent;

        void IPressed.OnPress(Pointer pointer) => opened.Close();

        void IPressed.OnRelease(Pointer pointer) { }

        /// <summary>Below the drop-down if it fits there, otherwise on the side with more room.</summary>
        protected override void Arrange(Vector2 size)
        {
            var box = owner.OnCanvas;
            var (above, below) = (box.Y - Gap * 2, size.Y - box.Bottom - Gap * 2);
            foreach (var list in Placed)
            {
                var wish = list.Measure(new(box.Width, float.PositiveInfinity)).Y;
                var height = Math.Min(wish, Math.Max(above, below));
                list.Place(new(box.X, wish <= below || below >= above ? box.Bottom + Gap : box.Y - Gap - height, box.Width, height));
            }
        }
    }
}
