/*
 * Asks for a popup, either for all or for the one player named by ControllerId. The title may be
 * left out, and the empty callbacks bring back nothing about the popup.
 */
namespace Tarnwick.Match.Server;

/// <summary>Shows a text to every player.</summary>
public readonly record struct MasterJobCreateCustomPopup(string Info, string Title = "")
    : IMasterJobArgs<MasterJobCreateCustomPopupCallback>;
public readonly record struct MasterJobCreateCustomPopupCallback : IMasterJobCallback;

/// <summary>Shows a text to one player.</summary>
public readonly record struct MasterJobCreateCustomPopupForSpecificPlayer(string ControllerId, string Info, string Title = "")
    : IMasterJobArgs<MasterJobCreateCustomPopupForSpecificPlayerCallback>;
public readonly record struct MasterJobCreateCustomPopupForSpecificPlayerCallback : IMasterJobCallback;
