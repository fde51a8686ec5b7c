using System.Text.Json;

namespace Tarnwick.Characters;

/// <summary>A piece of an outfit, and which of the player's things it is.</summary>
public sealed record WornPiece(OutfitSlot Slot, string OutfitId, int Index, string UniqueId);

/// <summary>What a player wears, as the backend and the match keep it for him.</summary>
public static class StoredOutfit
{
    /// <summary>Its pieces, without those that nobody knows; null when the text can't be read.</summary>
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
