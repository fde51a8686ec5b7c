using System.Security.Cryptography;
using System.Text;

namespace Tarnwick.Framework;

/// <summary>The service that registers phones for push messages.</summary>
/// <param name="UrlSaveRegId">Must be encrypted.</param>
/// <param name="Salt">A secret shared with the service, which identifies our programs.</param>
public sealed record PushSettings(Uri UrlSaveRegId, string Salt, int TimeOut = 10);

/// <summary>Sends the phone's push address to the service for push messages, when it is told to.</summary>
public sealed class TivFCM : Component
{
    const int Attempts = 10;

    public required PushSettings Settings { get; init; }
    public string UserID { get; set; } = "";

    /// <summary>The phone's address for push messages. It must not be logged.</summary>
    public string RegID { get; set; } = "";

    public bool DoSendRegID { get; set; }

    /// <summary>Whether the player sees the result, too.</summary>
    public bool EnableToast { get; set; }

    protected override void OnEnabled() => Run(async me =>
    {
        while (true)
        {
            await me.Until(() => DoSendRegID);
            DoSendRegID = false;
            await UploadRegID(me);
        }
    });

    async Task UploadRegID(Routine me)
    {
        for (var attempt = 0; attempt < Attempts; attempt++)
        {
            if (attempt > 0) await me.Seconds(1);
            if (await Send() is not { } reply) continue;
            Say(reply == "Done" ? "GSM Everythings Done Now" : "GSM Upload Feild");
            return;
        }
        Say("Can't Upload GCM RegID");
    }

    void Say(string outcome)
    {
        Process.Log.Info("Push", outcome);
        if (EnableToast) ShowToast.DoShowToast(outcome);
    }

    /// <summary>Sends the registration. Returns the service's reply; null without one.</summary>
    async Task<string?> Send()
    {
        if (Settings.UrlSaveRegId is not ({ Scheme: "https" } or { IsLoopback: true }) || !Process.The<Device>().IsOnline) return null;
        var key = GetUserKey();
        var fields = new[] { ("RegID", RegID), ("UserID", UserID), ("Hash", Md5Sum(RegID + UserID + key + Settings.Salt)), ("UserKey", key) };
        var address = $"{Settings.UrlSaveRegId}?{string.Join('&', fields.Select(static field => $"{field.Item1}={Uri.EscapeDataString(field.Item2)}"))}";
        using var tooLate = new CancellationTokenSource(TimeSpan.FromSeconds(Settings.TimeOut));
        try
        {
            return await Process.Outside(async () =>
            {
                using var reply = await Process.The<FormPoster>().Open(address, tooLate.Token);
                return await reply.EnsureSuccessStatusCode().Content.ReadAsStringAsync(tooLate.Token);
            });
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException) { return null; }
    }

    /// <summary>The first program argument may name the user. Those that begin with "--" have another meaning.</summary>
    string GetUserKey() =>
        Environment.GetCommandLineArgs() is [_, { Length: 10 } key, ..] && !key.StartsWith("--", StringComparison.Ordinal)
            ? key : Process.The<Preferences>().Get("UserKey");

    [System.Diagnostics.CodeAnalysis.SuppressMessage("Security", "CA5351", Justification = "The service asks for it; it only tells our requests from others.")]
    public static string Md5Sum(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
