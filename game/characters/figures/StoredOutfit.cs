using System.Text.Json;

namespace Tarnwick.Characters;

/// <summary>A worn piece, and the player's item that contains it.</summary>
public sealed record WornPiece(OutfitSlot Slot, string OutfitId, int Index, string UniqueId);

/// <summary>Reads what a player wears, as the backend and the match store it.</summary>
public static class StoredOutfit
{
    /// <summary>The known pieces of an outfit; null for an unreadable text.</summary>
    public static async Task<IReadOnlyList<WornPiece>?> Read(string customJson)
    {
        var pieces = new List<WornPiece>();
        try
        {
            foreach (var worn in JsonHelper.FromJson<CustomData>(customJson))
                if (worn is { outfitId.Length: > 0 } && await Find(worn) is { } piece) pieces.Add(piece);
            return pieces;
        }
        catch (JsonException e)
        {
            GameProcess.Current.Log.Error("Error on Visualizing", e.Message);
            return null;
        }
    }

    static async Task<WornPiece?> Find(CustomData worn)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetAsset(worn.outfitId, EnumItemType.ItemObject))).Asset is not ItemObject item)
        {
            GameProcess.Current.Log.Error("iCallback Failed", worn.outfitId);
            return null;
        }
        var outfit = (await MasterJobManager.DoJob(new MasterJobGetAsset(worn.outfitId, EnumItemType.OutfitCustom))).Asset as OutfitCustom;
        return outfit?.slots.ElementAtOrDefault(worn.index) is { } slot ? new(slot, worn.outfitId, worn.index, item.UniqId) : null;
    }
}
