using System.Numerics;

namespace Tarnwick.Framework;

/// <summary>A place on a figure that can hold one object.</summary>
public sealed record EquipmentPoint(string group, string id, SceneObject point);

/// <summary>Attaches objects to a figure, such as a tray to its hand. A place can be named by a part of its name.</summary>
public sealed class EquipmentHandler : Component
{
    public required IReadOnlyList<EquipmentPoint> equipmentPoints { get; init; }

    public EquipmentPoint? FindEquipment(string group, string id) => equipmentPoints.FirstOrDefault(
        point => point.group.Contains(group, StringComparison.Ordinal) && point.id.Contains(id, StringComparison.Ordinal));

    /// <summary>Attaches an object in place of the previous one.</summary>
    public void AddEquipment(string group, string id, SceneObject equipment)
    {
        if (FindEquipment(group, id) is not { } place) return;
        RemoveEquipment(place);
        place.point.Add(equipment);
        (equipment.Position, equipment.Rotation) = (Vector3.Zero, Quaternion.Identity);
    }

    public void AddEquipment(string group, string id, VellResourcesGameObject equipment)
    {
        if (VellResources.GetGameObject(equipment) is { } template) AddEquipment(group, id, template.Make());
    }

    public static void RemoveEquipment(EquipmentPoint? place) => place?.point.DestroyChildren();
    public void RemoveEquipment(string group, string id) => RemoveEquipment(FindEquipment(group, id));

    public void RemoveAllEquipments()
    {
        foreach (var place in equipmentPoints) RemoveEquipment(place);
    }
}
