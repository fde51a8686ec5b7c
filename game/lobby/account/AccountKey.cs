namespace Tarnwick.Lobby;

/// <summary>
/// The key with which this phone signs in. Services on the player's own machine have one of their own, so that an evening at a friend's house doesn't sign him
/// out at home. Friends' houses share the other one, because their addresses change.
/// </summary>
public static class AccountKey
{
    const string Elsewhere = "AuthKey", AtHome = "OwnAuthKey", None = "-1";

    static Preferences Kept => GameProcess.Current.The<Preferences>();

    static bool IsAtHome => GameProcess.Current.Has<OriginAddress>(out var services) && services.IsAtHome;

    /// <summary>"-1" if the phone has none. It must never be logged.</summary>
    public static string Value
    {
        // Phones used to have one key for all services. It may be from home, so it is tried there until there is another.
        get => IsAtHome ? Kept.Get(AtHome, Kept.Get(Elsewhere, None)) : Kept.Get(Elsewhere, None);
        set
        {
            if (IsAtHome)
            {
                if (Kept.Get(Elsewhere) == value) Kept.Delete(Elsewhere);
                Kept.Set(AtHome, value);
                return;
            }
            if (!Kept.Has(AtHome) && Kept.Get(Elsewhere, value) is var before && before != value) Kept.Set(AtHome, before);
            Kept.Set(Elsewhere, value);
        }
    }
}
