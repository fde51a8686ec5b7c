using System.Text.Encodings.Web;
using System.Text.Json;

namespace Tarnwick.Devtools;

/// <summary>A figure put together from single pictures. The game's own people show where each picture belongs.</summary>
sealed class Character
{
    const string Folder = "figures/", Behind = "-back", HairUnder = "hair-under";

    /// <summary>Clothes over the others, which he can take off.</summary>
    static readonly OutfitSlotType[] equipment = [OutfitSlotType.UpperArmor, OutfitSlotType.Helmet, OutfitSlotType.Cape, OutfitSlotType.Back];

    /// <summary>Parts with a colour of their own; the skin has the head's.</summary>
    public static readonly OutfitSlotType[] Coloured = [OutfitSlotType.Hair, OutfitSlotType.Eye, OutfitSlotType.Eyebrows, OutfitSlotType.Beard,
        OutfitSlotType.Head];

    static readonly JsonSerializerOptions readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly IReadOnlyList<OutfitCustom> people = MasterWorkerAssetBundle.GetAssetBundle()!.People;
    readonly Dictionary<string, (OutfitSlotType Part, int Layer)> places;
    int person = -1;

    public Character()
    {
        places = (from someone in people
                  from slot in someone.slots
                  from piece in (slot.elements ?? []).Index()
                  where piece.Item is not null
                  group (slot.type, piece.Index) by FolderOf(piece.Item.Path) into worn
                  select worn).ToDictionary(static worn => worn.Key, static worn => worn.CountBy(static place => place).MaxBy(static place => place.Value).Key);
        Become(1);
    }

    public Figure Figure { get; } = new();

    /// <summary>Folders of pieces that can be put on.</summary>
    public IEnumerable<string> Folders => places.Keys.Where(static folder => !folder.EndsWith(Behind, StringComparison.Ordinal));

    public IEnumerable<string> PiecesIn(string folder) =>
        Content.Names($"pictures/{Folder}{folder}", ".svg").Where(static name => !name.EndsWith(Behind, StringComparison.Ordinal))
            .Select(name => $"{Folder}{folder}/{name}");

    public OutfitSlotType PartOf(string folder) => places[folder].Part;

    static string FolderOf(string picture) =>
        picture[Folder.Length..picture.LastIndexOf('/')] + (picture.EndsWith(Behind, StringComparison.Ordinal) ? Behind : "");

    /// <summary>Starts from the next or previous one of the game's own people.</summary>
    public string Become(int next)
    {
        person = (person + next + people.Count) % people.Count;
        foreach (var layer in Figure.Parts.SelectMany(static part => part.value)) Show(layer, null, Colour.White);
        foreach (var slot in people[person].slots)
            foreach (var (layer, picture) in Part(slot.type).value.Zip(slot.elements ?? [])) Show(layer, picture, slot.color);
        return people[person].displayName;
    }

    ItemApplyData Part(OutfitSlotType part) => Figure.Parts[(int)part];

    static void Show(ItemElements layer, VellResourcesImage? picture, Colour? colour = null)
    {
        foreach (var one in layer.sRenders) one.Show(picture, colour);
    }

    public bool Wears(string picture) => places[FolderOf(picture)] is var (part, layer) && Part(part).value[layer].sRenders[0].Sprite?.Path == picture;

    /// <summary>Puts a piece on, with its part behind the body, or takes it off.</summary>
    public void Equip(string picture)
    {
        var (folder, takesOff) = (FolderOf(picture), Wears(picture));
        Put(folder, takesOff ? null : picture);
        if (PartOf(folder) is OutfitSlotType.Helmet && folder != HairUnder) Put(HairUnder, takesOff ? null : HairUnderHat(picture));
        if (!places.ContainsKey(folder + Behind)) return;
        var behind = picture + Behind;
        Put(folder + Behind, !takesOff && Content.Find("pictures", behind, ".svg") is not null ? behind : null);
    }

    /// <summary>The hair's shape under a hat, taken from somebody who wears it.</summary>
    string? HairUnderHat(string hat) =>
        people.SelectMany(static someone => someone.slots).FirstOrDefault(slot => slot.elements?.Any(piece => piece?.Path == hat) ?? false) is { } worn
            ? worn.elements![^1]?.Path : $"{Folder}{HairUnder}/hat";

    /// <summary>Takes off everything worn over the clothes.</summary>
    public void ResetEquipment()
    {
        foreach (var layer in equipment.SelectMany(part => Part(part).value)) Show(layer, null);
    }

    void Put(string folder, string? picture)
    {
        var (part, layer) = places[folder];
        Show(Part(part).value[layer], picture is null ? null : new(picture));
    }

    public void SetColor(Colour colour, OutfitSlotType part)
    {
        foreach (var layer in Part(part).value) Show(layer, layer.sRenders[0].Sprite, colour);
    }

    /// <summary>Colours that the game's own people have for a part.</summary>
    public IEnumerable<Colour> ColoursOf(OutfitSlotType part) =>
        people.SelectMany(static someone => someone.slots).Where(slot => slot.type == part).Select(static slot => slot.color).Append(Colour.White).Distinct();

    /// <summary>The outfit in the format of content/outfits, still without an id and a name.</summary>
    public string ToOutfit()
    {
        var slots = Figure.Parts.Select(Line).Where(static line => line.Length > 0);
        return $$"""
            {
              "id": "1-1-0-0",
              "displayName": {{JsonSerializer.Serialize(people[person].displayName, readable)}},
              "outfitClass": "Bundle",
              "gender": "{{people[person].gender}}",
              "slots": [
                {{string.Join(",\n    ", slots)}}
              ]
            }
            """;
    }

    static string Line(ItemApplyData part)
    {
        var layers = part.value.Select(static layer => layer.sRenders[0]).ToArray();
        var last = Array.FindLastIndex(layers, static layer => layer.Sprite is not null);
        if (last < 0) return "";
        // A hat also needs the entry that the hair isn't covered.
        if (part.key is OutfitSlotType.Helmet) last = layers.Length - 1;
        var pictures = string.Join(", ", layers[..(last + 1)].Select(static layer => layer.Sprite is { } shown ? $"\"{shown.Path}\"" : "null"));
        var colour = layers[last].Color is var tint && tint != Colour.White ? $", \"color\": \"#{tint.Red:X2}{tint.Green:X2}{tint.Blue:X2}\"" : "";
        return $"{{ \"type\": \"{part.key}\", \"elements\": [{pictures}]{colour} }}";
    }
}
