using System.Numerics;

namespace Tarnwick.Framework;

/// <summary>Which part of a pair leads. The other one follows it.</summary>
public enum PairSource { UiElement, WorldObject }

/// <summary>Whether it follows only at the start of the scene, or in each frame.</summary>
public enum PairMode { OnAwak, OnUpdate }

/// <param name="offset">Distance from the leading part to the other, in units of the world.</param>
public sealed record TransformPair(Widget uiElement, SceneObject worldObject, PairSource source, PairMode pairMode, Vector3 offset = default)
{
    public bool enable { get; set; } = true;
}

/// <summary>Keeps widgets and objects in the world together, as the camera sees them. Widgets that follow must be placed directly on their canvas.</summary>
public sealed class MasterWorkerCameraWorldPairSync : MasterWorkerAsync, IUpdated
{
    public List<TransformPair> pairs { get; init; } = [];

    public override Task ActiveMasterWorker()
    {
        Sync(PairMode.OnAwak);
        return Task.CompletedTask;
    }

    void IUpdated.Update() => Sync(PairMode.OnUpdate);

    /// <summary>Makes an object follow a widget at their present distance.</summary>
    public bool AddPair(Widget uiElement, SceneObject worldObject, PairMode pairMode)
    {
        if (PlaceOf(uiElement) is not { } place) return false;
        pairs.Add(new(uiElement, worldObject, PairSource.UiElement, pairMode, worldObject.WorldPosition - place));
        return true;
    }

    public bool EnalbePair(Widget uiElement, SceneObject worldObject) => Switch(uiElement, worldObject, true);
    public bool DisablePair(Widget uiElement, SceneObject worldObject) => Switch(uiElement, worldObject, false);
    public bool RemovePair(Widget uiElement, SceneObject worldObject) => Find(uiElement, worldObject) is { } pair && pairs.Remove(pair);

    bool Switch(Widget uiElement, SceneObject worldObject, bool on)
    {
        if (Find(uiElement, worldObject) is not { } pair) return false;
        pair.enable = on;
        return true;
    }

    TransformPair? Find(Widget uiElement, SceneObject worldObject) => pairs.Find(pair => pair.uiElement == uiElement && pair.worldObject == worldObject);

    void Sync(PairMode mode)
    {
        pairs.RemoveAll(static pair => pair.uiElement.IsDestroyed || pair.worldObject.IsDestroyed);
        foreach (var pair in pairs.Where(pair => pair.enable && pair.pairMode == mode))
            if (pair.source is PairSource.WorldObject) pair.uiElement.RectToWorld(Camera.Main, pair.worldObject, pair.offset);
            else if (PlaceOf(pair.uiElement) is { } place && pair.worldObject.WorldPosition != place + pair.offset)
                pair.worldObject.WorldPosition = place + pair.offset;
    }

    /// <summary>The position in the world at which the camera sees a widget.</summary>
    static Vector3? PlaceOf(Widget widget)
    {
        if (Camera.Main is not { } camera || widget.Canvas is not { } canvas) return null;
        widget.LayoutNow();
        return camera.FromScreen(canvas.ToScreen(widget.OnCanvas.Centre)) with { Z = 0 };
    }
}
