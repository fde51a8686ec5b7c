using System.Numerics;

namespace Tarnwick.Framework;

/// <summary>A list of choices that opens at the touched position, towards the middle of the screen.</summary>
public sealed class PopupGroupList : PopupGroup
{
    /// <summary>Margin between the list and the edges of the screen.</summary>
    const float Margin = 24;

    public required Widget panelList { get; init; }

    protected override void OnEnabled()
    {
        Process.The<Screen>().Resized.Add(Place);
        Place();
    }

    protected override void OnDisabled() => Process.The<Screen>().Resized.Remove(Place);

    /// <summary>Keeps the whole list on the screen, also when the window changes.</summary>
    void Place()
    {
        if (CustomDynamicDataHandler is not { } data || panelList.Canvas is not { } canvas) return;
        if (!data.GetValue("Position-x", out var x) || !data.GetValue("Position-y", out var y)) return;
        var (at, room) = (canvas.FromScreen(new(x.floatValue, y.floatValue)), canvas.Room);
        var side = new Vector2(at.X > room.X / 2 ? 1 : 0, at.Y > room.Y / 2 ? 1 : 0);
        panelList.Anchor = Anchor.At(0, 0);
        panelList.Pivot = side;
        var size = panelList.Measure(room);
        panelList.Offset = Vector2.Clamp(at - size * side, new(Margin), Vector2.Max(new(Margin), room - size - new Vector2(Margin))) + size * side;
    }
}
