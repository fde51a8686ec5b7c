namespace Tarnwick.Lobby;

/// <summary>Makes a screen's requests, one at a time. Shows the player that he has to wait, and the reason for a refusal.</summary>
/// <param name="refuse">Handles an error.</param>
public sealed class Errand(Action<VellErrorCode> refuse)
{
    readonly OneAtATime turn = new();

    /// <param name="refusals">Popups of this screen for certain errors.</param>
    public Errand(IReadOnlyDictionary<VellErrorCode, Refusal>? refusals = null) : this(error => Refusal.Of(error, refusals).Tell()) { }

    /// <returns>Whether it succeeded, and the screen still exists.</returns>
    public async Task<bool> Run<T>(Component owner, Func<Task<T>> request) where T : IVellAnswer => await Ask(owner, request) is { Success: true };

    /// <returns>The answer; null if another request is running or the screen no longer exists.</returns>
    public async Task<T?> Ask<T>(Component owner, Func<Task<T>> request) where T : IVellAnswer
    {
        var answer = default(T);
        await turn.Do(async () =>
        {
            var told = await Waiting.For(request);
            if (owner.IsDestroyed) return;
            answer = told;
            if (!told.Success) refuse(told.ErrorCode);
        });
        return answer;
    }
}
