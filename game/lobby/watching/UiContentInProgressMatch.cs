namespace Tarnwick.Lobby;

public sealed record UiContentInProgressMatchArgs(string Type, string Id, string Ip, int Port, string[] AgentDisplayName);
public sealed record UiContentInProgressMatchCallback(string Id, string Ip, int Port);

/// <summary>A running match. It has room for one who watches.</summary>
public sealed class UiContentInProgressMatch : BaseUiContent<UiContentInProgressMatchArgs, UiContentInProgressMatchCallback>
{
    public required Label textType { get; init; }
    public required Label textAgentName { get; init; }
    public required Widget imageHaveAgent { get; init; }
    public required Widget imageHaveNotAgent { get; init; }
    public required Button buttonJoin { get; init; }

    public override void Setup(UiContentInProgressMatchArgs args, Action<UiContentInProgressMatchCallback>? clickCallback = null)
    {
        base.Setup(args, clickCallback);
        var agent = args.AgentDisplayName.FirstOrDefault() ?? "";
        var isWatched = agent.Length > 0;
        textType.SetText(args.Type);
        textAgentName.Text = agent;
        (imageHaveAgent.Active, textAgentName.Active, imageHaveNotAgent.Active) = (isWatched, isWatched, !isWatched);
        buttonJoin.Interactable = !isWatched;
        buttonJoin.Pressed = isWatched ? null : () => ClickedCallback(new(args.Id, args.Ip, args.Port));
    }

    protected override void OnContentClicked() { }
}
