using System.Numerics;

namespace Tarnwick.Lobby;

/// <summary>A minimised chat: a face or emblem at the side of the screen, with the number of new messages.</summary>
public sealed class UiContentMinimizedChat : Button
{
    public const float Width = 128;

    readonly Badge unseen = new(Anchor.TopRight, new(8, -8));

    /// <param name="slot">Its position among the minimised chats.</param>
    public UiContentMinimizedChat(UiContentDirectChat chat, int slot)
    {
        Chat = chat;
        Slot = slot;
        Name = $"Head {chat.TempId}";
        Size = new(Width);
        Style = Buttons.Bare with { Padding = default };
        Add(new Panel { Size = new(Width), TouchPasses = true, Children = [chat.Picture(Width), unseen] });
        Add(new UiContentMovable { Shift = new(0, slot * (Width + 24)) });
    }

    public UiContentDirectChat Chat { get; }
    public int Slot { get; }

    public int Unseen { set => unseen.Count = value; }
}

/// <summary>Makes a widget movable by a finger. When released, it glides to the nearer side of the screen, which is then used for all others, too.</summary>
sealed class UiContentMovable : Component, IDragged
{
    const string X = "X-Social_Last_Pos", Y = "Y-Social_Last_Pos";
    const double TurningDuration = .2;
    const float Margin = 16;

    Tween? gliding;

    /// <summary>Distance that keeps several of them apart.</summary>
    public Vector2 Shift { get; init; }

    Widget Movable => (Widget)Object;

    /// <summary>Greatest distance of its centre from the screen's centre.</summary>
    Vector2 Room => Vector2.Max(Vector2.Zero, (Movable.Canvas?.Room ?? default) / 2 - Movable.Size / 2 - new Vector2(Margin));

    protected override void OnStart() => Movable.Shaped((_, _) => Settle());

    /// <summary>Goes to the side where one was left last. Others stand below it, or above it if there is no room.</summary>
    void Settle()
    {
        var kept = Process.The<Preferences>();
        Place(new(kept.Get(X, 200f), kept.Get(Y, -200f)));
        Place(Movable.Offset + (Movable.Offset.Y + Shift.Y > Room.Y ? -Shift : Shift));
        Place(Side);
    }

    Vector2 Side => Movable.Offset with { X = Movable.Offset.X > 0 ? Room.X : -Room.X };

    void Place(Vector2 at) => Movable.Offset = Vector2.Clamp(at, -Room, Room);

    bool IDragged.OnDragStart(Pointer pointer)
    {
        gliding?.Stop();
        return true;
    }

    void IDragged.OnDrag(Pointer pointer)
    {
        if (Movable.Canvas is { } canvas) Place(canvas.FromScreen(pointer.Position) - canvas.Room / 2);
    }

    void IDragged.OnDragEnd(Pointer pointer)
    {
        var (from, to) = (Movable.Offset, Side);
        Process.The<Preferences>().Set(X, to.X);
        Process.The<Preferences>().Set(Y, to.Y);
        gliding = Movable.Animate(nameof(Widget.Offset), 0, 1, TurningDuration, now => Movable.Offset = Vector2.Lerp(from, to, now), Ease.Out);
    }
}
