namespace Tarnwick.Match.Server;

/// <summary>Shows a text to every player.</summary>
public readonly record struct MasterJobCreateCustomPopup(string Info, string Title = "")
    : IMasterJobArgs<MasterJobCreateCustomPopupCallback>;
public readonly record struct MasterJobCreateCustomPopupCallback : IMasterJobCallback;
