namespace Tarnwick.Lobby;

/// <summary>A group's emblem, in any size.</summary>
public sealed class UiContentSymbol : Panel
{
    readonly Image icon;
    readonly float size;

    public UiContentSymbol(float size, string json = "")
    {
        this.size = size;
        Size = new(size);
        Clips = true;
        Add(icon = new() { Size = new(size * .58f) });
        Json = json;
    }

    /// <summary>The emblem as the group's JSON.</summary>
    public string Json { set => Symbol = value.DeserializeToSymbolInfo(); }

    public JsonClassSymbolInfo Symbol
    {
        set
        {
            var (ground, frame, sign) = GameProcess.Current.The<GroupSymbols>().Find(value);
            Style = new() { Fill = new(ground.Top, ground.Bottom), Border = new(frame.Colour, size * frame.Width), Radius = size * frame.Radius };
            (icon.Picture, icon.Tint) = (sign.Picture, sign.IsColoured ? Colour.White : Palette.Cream);
        }
    }
}
