namespace Tarnwick.Lobby;

/// <summary>Dresses the player in clothes that he owns: whole outfits or single pieces.</summary>
public sealed class OutfitTap(OutfitPage page, MasterWorkerApplyCustomization mirror) : BaseTab(page)
{
    const string All = nameof(All);

    static readonly OutfitSlotType[]
        underHat = [OutfitSlotType.Hair, OutfitSlotType.Ear, OutfitSlotType.Earrings],
        underMask = [OutfitSlotType.Beard, OutfitSlotType.Mouth, OutfitSlotType.Glass, OutfitSlotType.Eye];

    ItemObject[] outfits = [], weapons = [];
    string shown = All;

    /// <summary>The part whose pieces are shown; null for whole outfits.</summary>
    OutfitSlotType? editing;

    public override void Init()
    {
        foreach (var button in page.Filters) button.Pressed = () => ShowOutfits(button.Name);
        foreach (var (part, button) in page.Parts.Index()) button.Pressed = () => ShowPieces((OutfitSlotType)part);
        page.buttonEdit.Pressed = () =>
        {
            if (editing is null) StartEdit();
            else ShowOutfits(All);
        };
        page.buttonRemove.Pressed = () =>
        {
            if (editing is not { } part) return;
            mirror.RemoveSlot(part);
            ShowPieces(part);
        };
    }

    /// <summary>Takes the player's clothes. Only parts for which he owns something can be chosen.</summary>
    public void Own(ItemObject[] ownedOutfits, ItemObject[] ownedWeapons)
    {
        (outfits, weapons) = (ownedOutfits, ownedWeapons);
        var owned = outfits.Concat(weapons).SelectMany(static item => Outfit(item.ItemId)?.slots ?? []).Select(static slot => slot.type).ToHashSet();
        foreach (var (part, button) in page.Parts.Index()) button.Active = owned.Contains((OutfitSlotType)part);
        foreach (var item in outfits.Where(static item => string.IsNullOrWhiteSpace(item.ItemClass)))
            GameProcess.Current.Log.Warning("Customization", $"{item.ItemId}.item.outfitId is empty or null");
        ShowOutfits(All);
    }

    /// <summary>Starts with the hair, which most players want to change.</summary>
    public void StartEdit()
    {
        EventTracerExtensions.AddEvent("Tap Edit customization");
        ShowPieces(OutfitSlotType.Hair);
    }

    /// <summary>Updates the choices after the figure's clothes were changed elsewhere.</summary>
    public void Refresh()
    {
        page.Description = "";
        if (editing is { } part) ShowPieces(part);
        else ShowOutfits(shown);
    }

    static OutfitCustom? Outfit(string id) => MasterWorkerAssetBundle.FindAssetById(id, EnumItemType.OutfitCustom, out var asset)
        ? asset as OutfitCustom : null;

    void ShowOutfits(string itemClass)
    {
        shown = itemClass;
        editing = null;
        page.ByPiece = false;
        OutfitPage.Choose(page.Filters, itemClass);
        page.Tiles.DestroyChildrenNow();
        foreach (var (type, _, colour) in OutfitPage.Classes.Where(one => itemClass is All || itemClass == one.Class))
            foreach (var item in outfits.Where(item => item.ItemClass == type))
                if (Outfit(item.ItemId) is not { } outfit) page.Tiles.Add(UndefinedTile(item, colour));
                // Outfits without a head are only offered as pieces.
                else if (outfit.IsPerson) page.Tiles.Add(OutfitTile(item, outfit, colour));
        if (page.Tiles.Children.Count == 0)
            page.Shelf.Empty("هنوز از این‌ها نداری", "", "بازارچه", static () => MasterJobManager.DoJob(new MasterJobGoGoGuider("Outfits")).Detach("Outfits"));
        else page.Shelf.Clear();
        page.Fit();
    }

    /// <summary>An item without a definition of its clothes, shown so that its author notices.</summary>
    static Tile UndefinedTile(ItemObject item, Colour colour) => new(item.ItemId, new Image(item.Icon?.Path) { Size = new(Tile.PictureSide) }, item.DisplayName, colour)
    {
        Pressed = () => GameProcess.Current.Log.Error("in apply outfit", $"Outfit is null! {item.ItemId}"),
    };

    Tile OutfitTile(ItemObject item, OutfitCustom outfit, Colour colour)
    {
        var picture = new DressedImage(Tile.PictureSide);
        picture.Figure.Become(outfit);
        var tile = new Tile(item.ItemId, picture, item.DisplayName, colour) { IsChosen = mirror.Figure.HaveItemEquip(OutfitSlotType.Head, outfit.id) };
        tile.Pressed = () =>
        {
            mirror.ApplyOutFit(outfit);
            page.Description = item.Description;
            tile.Choose();
        };
        return tile;
    }

    void ShowPieces(OutfitSlotType part)
    {
        (editing, page.ByPiece) = (part, true);
        OutfitPage.Choose(page.Parts, $"{part}");
        page.buttonRemove.Active = mirror.CanBeTakenOff(part);
        page.buttonRemove.Interactable = mirror.Figure.HaveItemEquip(part);
        page.Tiles.DestroyChildrenNow();
        page.Shelf.Clear();
        var worn = Worn();
        var looks = new HashSet<string>();
        foreach (var item in outfits.Concat(weapons))
            if (Outfit(item.ItemId) is { } outfit)
                foreach (var (index, slot) in outfit.slots.Index())
                    if (slot.elements?.Any(static picture => picture is not null) != true)
                        GlobalLogger.LogError(
                            "Customization", $"Sprite Icon is Null: {slot.type} (id: {outfit.id})[icon: {slot.spriteIcon?.Path}]", Developer.Vemb);
                    // Pieces that look the same are offered once.
                    else if (slot.type == part && looks.Add($"{string.Join(',', slot.elements.Select(static layer => layer?.Path))} {slot.color}"))
                        page.Tiles.Add(Piece(item, outfit, index, worn));
        page.Fit();
    }

    WornPiece[] Worn() =>
    [
        .. JsonHelper.FromJson<CustomData>(mirror.Figure.GetCustomsJson()).Where(static worn => worn.outfitId.Length > 0)
            .Select(static worn => new WornPiece(Outfit(worn.outfitId)!.slots[worn.index], worn.outfitId, worn.index, "")),
    ];

    /// <summary>A piece, shown on the player's figure.</summary>
    Tile Piece(ItemObject item, OutfitCustom outfit, int index, WornPiece[] worn)
    {
        var part = outfit.slots[index].type;
        var picture = new DressedImage(Tile.PictureSide, part);
        picture.Figure.Wear(worn);
        // Removes what would hide the piece.
        if (underHat.Contains(part)) picture.Figure.RemoveItem(OutfitSlotType.Helmet);
        if (underMask.Contains(part)) picture.Figure.RemoveItem(OutfitSlotType.Mask);
        picture.Figure.ApplyNewItem(outfit.slots[index], item.ItemId, index, item.UniqId);
        var tile = new Tile($"{item.ItemId}/{index}", picture, "", Palette.Border)
        {
            IsChosen = mirror.Figure.FindByKey(part) is { } now && (now.outfitId, now.index) == (item.ItemId, index),
        };
        tile.Pressed = () =>
        {
            mirror.ApplySingleItem(outfit, index, item.UniqId);
            page.buttonRemove.Interactable = true;
            tile.Choose();
        };
        return tile;
    }
}
