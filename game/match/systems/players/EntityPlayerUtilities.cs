using System.Numerics;

namespace Tarnwick.Match.Systems;

/// <summary>Where a player sits, as his entity's data tells it.</summary>
public static class EntityPlayerUtilities
{
    public static int PlayerNumber(this IEntity entity) => Value(entity, "Number")?.intValue ?? -1;
    public static Vector3 PlayerPosition(this IEntity entity) => Value(entity, "Position")?.vector3Value ?? Vector3.Zero;
    public static Vector3 PlayerRotation(this IEntity entity) => Value(entity, "Rotation")?.vector3Value ?? Vector3.Zero;
    public static Vector3 PlayerScale(this IEntity entity) => Value(entity, "Scale")?.vector3Value ?? Vector3.One;

    static DynamicVariable? Value(IEntity entity, string key) => entity.CustomDataHandler.Find(key)?.value;
}
