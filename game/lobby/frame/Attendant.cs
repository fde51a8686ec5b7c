namespace Tarnwick.Lobby;

/// <summary>
/// A figure behind the counter on which a window's buttons lie. The figure takes no room from the buttons: it is drawn above the widgets that follow it.
/// </summary>
sealed class Attendant : Panel
{
    const float Height = 620, Board = 36;

    static readonly PanelStyle wood = new()
    {
        Fill = new(Colour.Of(0xB47A4C), Colour.Of(0x8A5636)), Edge = new(Colour.Of(0x4A281C), 12), Shadow = new(Palette.Shade, 24, 8),
    };

    /// <param name="padding">Padding of the column in which he is the first widget. The counter's board is at its upper edge.</param>
    public Attendant(Edges padding)
    {
        Size = new(0, Height);
        Inset = new(-padding.Left, Board - padding.Top - Height, -padding.Right, 0);
        Active = false;
    }

    /// <summary>Name of the figure behind the counter, from <see cref="Attendants"/>; empty for none.</summary>
    public string Person { private get; set; } = "";

    /// <summary>Whether there is room for him and the counter.</summary>
    public bool HasRoom
    {
        set
        {
            if (value && Children.Count == 0 && MasterWorkerAssetBundle.GetAssetBundle()?.LoadAsset<OutfitCustom>(AssetBundle.Outfit(Person)) is { } person)
            {
                Add(new Panel { Anchor = Anchor.AcrossBottom, Size = new(0, Board), Style = wood });
                Come(person).Detach(this);
            }
            Active = value && Children.Count > 0;
        }
    }

    /// <summary>He comes after the page's first frame, which shouldn't wait for him.</summary>
    async Task Come(OutfitCustom person)
    {
        await Wait.NextFrame();
        if (IsDestroyed) return;
        var portrait = new Portrait { Anchor = Anchor.BottomCentre, Size = new(Height / 1.2f, Height) };
        portrait.Figure.Become(person);
        Insert(0, portrait);
    }
}

/// <summary>Regulars of the house who look after its pages, by the ids of their outfits. What they are like stands in content/items.</summary>
public static class Attendants
{
    public const string
        TeaMaker = "1-1-0-1", Grandmother = "1-1-0-2", Rogue = "1-1-0-3", Teacher = "1-1-0-4", Mountaineer = "1-1-0-13", Neighbour = "1-1-0-14",
        Postman = "1-1-0-15", Captain = "1-1-0-17", Podcaster = "1-1-0-19", Innocent = "1-1-0-21", Cook = "1-1-0-22", Driver = "1-1-0-23",
        Storyteller = "1-2-0-5", Singer = "1-2-0-6", Linguist = "1-2-0-7", Stranger = "1-2-0-12", Musician = "1-2-0-24",
        Wrestler = "1-3-0-9", Confectioner = "1-3-0-10", Inspector = "1-3-0-11", EternalGuest = "1-4-0-16", Shepherdess = "1-4-0-20";
}
