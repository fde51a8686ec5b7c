namespace Tarnwick.Lobby;

/// <summary>Requests of a screen, one at a time. The player is asked for patience, and told of refusals.</summary>
/// <param name="refuse">What is done about an error, where telling him isn't enough.</param>
public sealed class Errand(Action<VellErrorCode> refuse)
{
    readonly OneAtATime turn = new();

    /// <param name="refusals">What this screen says to errors in a way of its own.</param>
    public Errand(IReadOnlyDictionary<VellErrorCode, Refusal>? refusals = null) : this(error => Refusal.Of(error, refusals).Tell()) { }

    /// <returns>Whether it was done, and its screen is still there to go on.</returns>
    public async Task<bool> Run<T>(Component owner, Func<Task<T>> request) where T : IVellAnswer => await Ask(owner, request) is { Success: true };

    /// <returns>The answer, or an empty one while something else is under way or after its screen has gone.</returns>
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
