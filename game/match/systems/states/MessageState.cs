using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>Shows everybody one of the scenario's texts.</summary>
public sealed class MessageState : MatchState
{
    public string title { get; init; } = "";
    public string message { get; init; } = "";
    [Range(Least, Most)] public float time { get; init; } = 6;

    public override async Task Start()
    {
        await ShowPopup(message, title);
        await TakeABreath(time);
    }
}
