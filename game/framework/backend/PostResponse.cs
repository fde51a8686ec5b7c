using System.Globalization;
using System.Text.Json;

namespace Tarnwick.Framework;

/// <summary>A reply of the web API: an error code, and the data as text.</summary>
public readonly record struct PostResponse(VellErrorCode Error, string Response);

/// <summary>A reply with a second part beside the data.</summary>
public readonly record struct TwoLayerPostResponse(string Callback, string Additional, VellErrorCode Error, string ErrorMessage);

public static class PostResponseExt
{
    /// <summary>Raised with the code of every reply, even after success.</summary>
    public static Signal<VellErrorCode> OnResponseErrorEvent => GameProcess.Current.The<Told>();

    /// <summary>Whether there was no reply at all.</summary>
    public static bool PostFailed(string? text) => text is "Err" || string.IsNullOrWhiteSpace(text);

    /// <summary>Splits a reply into code and data. Throws for anything else.</summary>
    public static PostResponse GetResponse(string text)
    {
        if (VellSimpleJson.DeserializeObject(text) is not JsonObject envelope
            || !envelope.TryGetValue("error_code", out var code) || !envelope.TryGetValue("response", out var response))
            throw new JsonException("The reply lacks the usual envelope.");
        var error = Code(code?.ToString());
        OnResponseErrorEvent.Raise(error);
        return new(error, response?.ToString() ?? "");
    }

    /// <summary>Splits a reply with two parts. Its code isn't announced.</summary>
    public static TwoLayerPostResponse GetTwoLayerResponse(string text) => VellSimpleJson.DeserializeObject(text) is JsonObject envelope
        ? new(Text(envelope, "callback"), Text(envelope, "additional"), Code(Text(envelope, "error_code")), Text(envelope, "error_message"))
        : throw new JsonException("The reply lacks the usual envelope.");

    static string Text(JsonObject envelope, string key) => envelope.GetValueOrDefault(key)?.ToString() ?? "";

    /// <summary>An unreadable code must not count as success.</summary>
    static VellErrorCode Code(string? text) =>
        string.IsNullOrEmpty(text) ? VellErrorCode.Ok
        : int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var code) ? (VellErrorCode)code
        : VellErrorCode.PostFailed;

    sealed class Told : Signal<VellErrorCode>
    {
        /// <summary>A listener's error must not affect the caller who waits for the reply.</summary>
        protected override void Tell(Action<VellErrorCode> listener, VellErrorCode value)
        {
            try { listener(value); }
            catch (Exception e) { GameProcess.Current.Log.Error($"{listener.Target} on a reply's code", e); }
        }
    }
}
