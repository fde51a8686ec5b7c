namespace Tarnwick.Lobby;

/// <summary>Dresses the figure in the wardrobe, and saves its outfit for the player.</summary>
public sealed class MasterWorkerApplyCustomization(WorkerCustomization figure) : MasterWorkerAsync
{
    readonly Errand errand = new();
    string restored = "";

    public WorkerCustomization Figure => figure;
    public bool IsChanged => figure.GetCustomsJson() != restored;

    public override Task ActiveMasterWorker() => Restore();

    /// <summary>The lobby shows the saved outfit.</summary>
    public override Task InactiveMasterWorker() =>
        MasterJobManager.DoJob(new MasterJobVisualize(PublicData.Instance.dataHandler.Text(PublicDataKeys.CharacterCustomJson)));

    /// <summary>Puts on the saved outfit, without items that the player no longer owns. If it can't be read, the figure keeps its clothes.</summary>
    public async Task Restore()
    {
        var looks = new Likeness(VellApi.UniqueId, (await VellApi.GetProfile())?.Display.Gender ?? "", null);
        await figure.Resemble(looks);
        var stored = await VellApi.GetCustomData(PublicDataKeys.CharacterCustomJson) ?? "";
        if (stored.Length == 0) stored = PublicData.Instance.dataHandler.Text(PublicDataKeys.CharacterCustomJson);
        ItemObject[] owned = [.. await Owned("Outfit"), .. await Owned("Weapon")];
        if (await StoredOutfit.Read(stored) is { Count: > 0 } pieces)
            figure.Wear(pieces.Where(piece => piece.OutfitId == looks.Person?.id || Array.Exists(owned, item => item.ItemId == piece.OutfitId)));
        restored = figure.GetCustomsJson();
    }

    public static async Task<ItemObject[]> Owned(string catalogue) => (await MasterJobManager.DoJob(new MasterJobGetUserItems(catalogue))).Items ?? [];

    public void ApplyOutFit(OutfitCustom outfit) => figure.Wear(outfit.slots.Select((slot, index) => new WornPiece(slot, outfit.id, index, "")));

    /// <summary>
    /// Puts on one piece, and takes off what can't be worn with it: the same outfit's weapon in the other hand, a gun beside a weapon in the main hand, and a
    /// shield beside one in the other hand.
    /// </summary>
    public void ApplySingleItem(OutfitCustom outfit, int index, string uniqueId)
    {
        var piece = outfit.slots[index];
        (OutfitSlotType? ofSameOutfit, OutfitSlotType? ofAnyOutfit) = piece.type switch
        {
            OutfitSlotType.WeaponMainHand => (OutfitSlotType.WeaponOffHand, OutfitSlotType.Gun),
            OutfitSlotType.WeaponOffHand => (OutfitSlotType.WeaponMainHand, OutfitSlotType.Shield),
            OutfitSlotType.Shield => (null, OutfitSlotType.WeaponOffHand),
            OutfitSlotType.Gun => (null, OutfitSlotType.WeaponMainHand),
            _ => ((OutfitSlotType?, OutfitSlotType?))(null, null),
        };
        if (ofSameOutfit is { } hand && figure.HaveItemEquip(hand, outfit.id)) figure.RemoveItem(hand);
        if (ofAnyOutfit is { } other && figure.HaveItemEquip(other)) figure.RemoveItem(other);
        figure.ApplyNewItem(piece, outfit.id, index, uniqueId);
    }

    /// <summary>Clothes can be changed, but not taken off.</summary>
    public bool CanBeTakenOff(OutfitSlotType part) => part is not OutfitSlotType.UpperArmor && figure.RemoveIsLegal(part);

    public void RemoveSlot(OutfitSlotType part)
    {
        if (CanBeTakenOff(part)) figure.RemoveItem(part);
    }

    /// <summary>Saves the outfit; false if that failed, after telling the player why. The figure stays unchanged.</summary>
    public async Task<bool> Save() =>
        await AuthorizationManagerExtensions.CheckFullAccess("SaveCustom", ReportJobName.LIMIT_SAVE_OUTFIT_CUSTOMIZATION)
        && await Keep(PublicDataKeys.CharacterCustomJson, figure.GetCustomsJson());

    /// <summary>Saves a value for the player, and passes it on to the next match.</summary>
    public async Task<bool> Keep(string key, string value)
    {
        var isKept = await errand.Run(this, () => VellApi.SetCustomData(key, value));
        if (isKept) PublicData.Instance.dataHandler.Add(key, value);
        return isKept;
    }
}
