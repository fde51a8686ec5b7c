namespace Tarnwick.Match.Systems;

/// <summary>Shows a text to every player.</summary>
public readonly record struct MasterJobCreateCustomPopup(string Info, string Title = "")
    : IMasterJobArgs;

/// <summary>Shows a text to one player.</summary>
public readonly record struct MasterJobCreateCustomPopupForSpecificPlayer(string ControllerId, string Info, string Title = "")
    : IMasterJobArgs;
