using System.Text.Json;

namespace Tarnwick.Framework;

/// <summary>A reply of the web API: a code, and the payload as text.</summary>
public readonly record struct PostResponse(VellErrorCode Error, string Response);

public static class PostResponseExt
{
    /// <summary>Tells the code of every reply, also of the good ones.</summary>
    public static Signal<VellErrorCode> OnResponseErrorEvent => GameProcess.Current.The<Told>();

    /// <summary>Whether a request brought no reply at all.</summary>
    public static bool PostFailed(string? text) => text is "Err" || string.IsNullOrWhiteSpace(text);

    /// <summary>Opens the envelope of a reply; text that is none fails.</summary>
    public static PostResponse GetResponse(string text)
    {
        if (VellSimpleJson.DeserializeObject(text) is not JsonObject envelope
            || !envelope.TryGetValue("error_code", out var code) || !envelope.TryGetValue("response", out var response))
            throw new JsonException("The reply is no envelope.");
        var error = (VellErrorCode)code?.ToString().ToInt()!;
        OnResponseErrorEvent.Raise(error);
        return new(error, response?.ToString() ?? "");
    }

    sealed class Told : Signal<VellErrorCode>;
}
