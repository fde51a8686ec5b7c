using System.Text.Json;

namespace Tarnwick.Backend;

/// <summary>A worker some of whose jobs end with the player signed in.</summary>
public abstract class AccountWorker : VellMasterWorker
{
    protected static readonly string[] Device = ["device_id", "device_info", "version", "release_store"];
    protected static readonly string[] Program = [.. Device, "bundle_identity", "mac_address"];

    /// <summary>
    /// Answers only after everybody has taken his part of the login. Without a readable profile it fails, but still brings the key of
    /// the account: a guest who loses that never gets back in.
    /// </summary>
    protected static Task<TCallback> SignIn<TCallback>(string tag, string[] who, IMasterJobArgs<TCallback> job)
        where TCallback : IMasterJobCallback =>
        Post<TCallback>(tag, [.. VellApi.Facts(who), .. Records.Form(job)], async (_, login) =>
        {
            VellApi.UniqueId = "";
            await MasterBroadcast.Broadcast(new VellLoggedInEvent(login));
            if (VellApi.UniqueId.Length == 0) throw new JsonException("Nobody can tell from it who is signed in.");
        });
}
