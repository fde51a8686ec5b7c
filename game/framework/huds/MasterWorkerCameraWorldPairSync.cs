using System.Numerics;

namespace Tarnwick.Framework;

/// <summary>The leading part of a pair; the other follows.</summary>
public enum PairSource { UiElement, WorldObject }

/// <summary>Whether it follows once, when the scene has begun, or in every frame.</summary>
public enum PairMode { OnAwak, OnUpdate }

/// <param name="offset">How far the one who follows is from the one who leads, in units of the world.</param>
public sealed record TransformPair(Widget uiElement, SceneObject worldObject, PairSource source, PairMode pairMode, Vector3 offset = default)
{
    public bool enable { get; set; } = true;
}

/// <summary>Keeps widgets and things in the world at their distance, as the camera sees them. A widget that follows lies on its canvas itself.</summary>
public sealed class MasterWorkerCameraWorldPairSync : MasterWorkerAsync, IUpdated
{
    public List<TransformPair> pairs { get; init; } = [];

    public override Task ActiveMasterWorker()
    {
        Sync(PairMode.OnAwak);
        return Task.CompletedTask;
    }

    void IUpdated.Update() => Sync(PairMode.OnUpdate);

    /// <summary>Makes the object follow the widget at their present distance.</summary>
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

    /// <summary>Where in the world the camera sees a widget.</summary>
    static Vector3? PlaceOf(Widget widget)
    {
        if (Camera.Main is not { } camera || widget.Canvas is not { } canvas) return null;
        widget.LayoutNow();
        return camera.FromScreen(canvas.ToScreen(widget.OnCanvas.Centre)) with { Z = 0 };
    }
}
