/*
 * Carries a popup's text and title, for everybody or for one ControllerId.
 */
namespace Tarnwick.Match.Server;

public sealed record CreateCustomPopupEvent(string Info, string Title = "") : IMasterWorkerArgs;
public sealed record CreateCustomPopupForPlayerEvent(string ControllerId, string Info, string Title = "") : IMasterWorkerArgs;
