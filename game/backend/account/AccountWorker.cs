using System.Text.Json;

namespace Tarnwick.Backend;

/// <summary>A worker with jobs that sign the player in.</summary>
abstract class AccountWorker : VellMasterWorker
{
    protected static readonly string[] Device = ["device_id", "device_info", "version", "release_store"];
    protected static readonly string[] Program = [.. Device, "bundle_identity", "mac_address"];

    /// <summary>
    /// Answers only after all workers have read their part of the sign-in. Without a readable profile it fails, but still returns the account's key, because a
    /// guest who loses that can never return.
    /// </summary>
    protected static Task<TCallback> SignIn<TCallback>(string tag, string[] who, IMasterJobArgs<TCallback> job)
        where TCallback : IMasterJobCallback =>
        Post<TCallback>(tag, who, job, async (_, login) =>
        {
            VellApi.UniqueId = "";
            await MasterBroadcast.Broadcast(new VellLoggedInEvent(login));
            if (VellApi.UniqueId.Length == 0) throw new JsonException("It doesn't contain the player's id.");
        });
}
