namespace Tarnwick.Characters;

/// <summary>Parts of a character that can be dressed. Stored outfits contain their numbers, so these must not change.</summary>
public enum OutfitSlotType
{
    Head, Body, Hair, Eyebrows, Eye, Glass, Ear, Earrings, Mouth, Beard, Mask, UpperArmor, Back, Cape, Helmet, RHand, LHand,
    WeaponMainHand, WeaponOffHand, Shield, Gun,
}

public static class TranslateToPersian
{
    public static readonly IReadOnlyDictionary<OutfitSlotType, string> OutfitSlotTypeToPersian = new Dictionary<OutfitSlotType, string>
    {
        [OutfitSlotType.Head] = "سر",
        [OutfitSlotType.Body] = "بدن",
        [OutfitSlotType.Hair] = "مو",
        [OutfitSlotType.Eyebrows] = "ابرو",
        [OutfitSlotType.Eye] = "چشم",
        [OutfitSlotType.Glass] = "عینک",
        [OutfitSlotType.Ear] = "گوش",
        [OutfitSlotType.Earrings] = "گوشواره",
        [OutfitSlotType.Mouth] = "دهان",
        [OutfitSlotType.Beard] = "ریش",
        [OutfitSlotType.Mask] = "ماسک",
        [OutfitSlotType.UpperArmor] = "لباس",
        [OutfitSlotType.Back] = "کوله",
        [OutfitSlotType.Cape] = "شنل",
        [OutfitSlotType.Helmet] = "کلاه",
        [OutfitSlotType.RHand] = "دست راست",
        [OutfitSlotType.LHand] = "دست چپ",
        [OutfitSlotType.WeaponMainHand] = "اسلحه اصلی",
        [OutfitSlotType.WeaponOffHand] = "اسلحه دوم",
        [OutfitSlotType.Shield] = "سپر",
        [OutfitSlotType.Gun] = "تفنگ",
    };
}
