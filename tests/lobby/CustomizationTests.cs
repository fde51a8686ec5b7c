using SkiaSharp;

namespace Tarnwick.Tests.Lobby;

public class CustomizationTests
{
    static readonly VellResourcesImage near = new("near"), far = new("far"), own = new("own");

    readonly GameProcess process = new("phone");
    readonly EntityLobbyCharacter character;
    readonly WorkerCustomization worker;

    public CustomizationTests()
    {
        EntityLobbyCharacter made = null!;
        process.Do(() =>
        {
            made = CharacterTemplates.Seated().Make().Get<EntityLobbyCharacter>()!;
            made.Setup("id", 1, "", "custom", []);
        });
        (character, worker) = (made, made.FindWorker<WorkerCustomization>()!);
    }

    string?[] Seen(OutfitSlotType part) => [.. worker.FindByKey(part)!.value.Select(static layers => layers.sRenders[0].Sprite?.Path)];

    static OutfitSlot Piece(OutfitSlotType type, params VellResourcesImage?[]? elements) => new() { type = type, elements = elements };

    [Fact]
    public void ANewPieceReplacesTheOldOne()
    {
        Assert.True(worker.ApplyNewItem(Piece(OutfitSlotType.Hair, far, near), "1-1-0-1", 0, "bought"));
        Assert.True(worker.ApplyNewItem(Piece(OutfitSlotType.Hair, near, null), "1-2-0-7", 2, "won"));
        Assert.Equal(["near", null], Seen(OutfitSlotType.Hair));
        Assert.Contains("""{"key":2,"outfitId":"1-2-0-7","index":2}""", worker.GetCustomsJson());
        Assert.False(worker.ApplyNewItem(Piece(OutfitSlotType.Hair, null), "1-1-0-2", 0, ""));
        Assert.True(worker.HaveItemEquip(OutfitSlotType.Hair, "1-2-0-7"));

        worker.RemoveItem(OutfitSlotType.Hair);
        Assert.Equal([null, null], Seen(OutfitSlotType.Hair));
        Assert.False(worker.HaveItemEquip(OutfitSlotType.Hair));
    }

    [Fact]
    public void TheHeadCannotBeTakenOff()
    {
        worker.Become(new() { id = "1-1-0-1", displayName = "", slots = [Piece(OutfitSlotType.Head, own, own), Piece(OutfitSlotType.Helmet, far)] });
        worker.RemoveItem(OutfitSlotType.Head);
        Assert.True(worker.ApplyNewItem(Piece(OutfitSlotType.Head, null, null), "1-1-0-2", 0, ""));
        Assert.True(worker.HaveItemEquip(OutfitSlotType.Head, "1-1-0-1"));

        worker.ApplyNewItem(Piece(OutfitSlotType.Head, near, near, near), "1-1-0-3", 0, "");
        Assert.Equal(["near", "near"], Seen(OutfitSlotType.Head));
        worker.RemoveLegalItems();
        Assert.Equal(["own", "own"], Seen(OutfitSlotType.Head));
        Assert.Equal([null, null, null, null], Seen(OutfitSlotType.Helmet));
        Assert.All(JsonHelper.FromJson<CustomData>(worker.GetCustomsJson()), static part => Assert.Equal(("", -1), (part.outfitId, part.index)));
    }

    /// <summary>A figure can wear parts of different outfits, and has one skin colour.</summary>
    [Fact]
    public void EarsHaveTheFacesColour()
    {
        var ear = new OutfitSlot { type = OutfitSlotType.Ear, elements = [new("figures/ear/plain")], color = Colour.Of(0x0000FF) };
        var face = new OutfitSlot { type = OutfitSlotType.Head, elements = [new("figures/head/soft")], color = Colour.Of(0x804020) };
        worker.ApplyNewItem(ear, "1-1-0-1", 0, "");
        worker.ApplyNewItem(face, "1-1-0-2", 0, "");
        ShowInMirror();
        var seen = Pixel(80, 200);
        Assert.True(seen.Red is > 90 and < 129 && seen.Green < seen.Red && seen.Blue < seen.Green, $"{seen}");

        // The mirror shows at once what he tries on next.
        worker.ApplyNewItem(face with { color = Colour.Of(0x206020) }, "1-1-0-3", 0, "");
        seen = Pixel(80, 200);
        Assert.True(seen.Green > seen.Red, $"{seen}");
    }

    [Theory]
    [InlineData("figures/hair-under/hat", false)]
    [InlineData(null, true)]
    public void HairIsVisibleAboveAHatOnlyIfTheHatAllowsIt(string? shape, bool isSeen)
    {
        worker.ApplyNewItem(new() { type = OutfitSlotType.Hair, elements = [null, new("figures/hair/beehive")], color = Colour.Of(0xFF0000) },
            "1-1-0-1", 0, "");
        worker.ApplyNewItem(Piece(OutfitSlotType.Helmet, null, null, new("figures/hat/skullcap"), shape is null ? null : new(shape)), "1-1-0-2", 0, "");
        ShowInMirror();
        Assert.Equal(isSeen, Pixel(177, 35) is { Red: > 150, Green: < 50 });
        // Beside the face the hair hangs down as before.
        Assert.True(Pixel(87, 142) is { Red: > 150, Green: < 50 });
    }

    void ShowInMirror()
    {
        // One pixel per unit of the pictures.
        process.Do(() => process.The<Screen>().Resize(new(350, 420)));
        process.Scenes.Define("Mirror", () => [new Camera { View = new(2.25f, 2.7f), Position = new(0, .4f, 0) }, character.Object]);
        process.Do(() => process.Scenes.Load("Mirror").Detach(this));
        process.Step(0);
    }

    SKColor Pixel(int x, int y)
    {
        var colour = default(SKColor);
        process.Do(() =>
        {
            using var seen = SKBitmap.Decode(process.The<Screen>().ToPng());
            colour = seen.GetPixel(x, y);
        });
        return colour;
    }
}
