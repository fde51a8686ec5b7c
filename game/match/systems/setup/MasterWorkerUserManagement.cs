/*
 * Keeps the records of the match's users on the server and answers the jobs that look up, check or
 * replace them. Lookups and checks end in FindUserData, which first calls SyncUserData, so the
 * list is requested again as long as none has arrived. A list handed over by job takes the place
 * of the stored one.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Knows the match's users by device and unique id, once it was given them.</summary>
public sealed class MasterWorkerUserManagement : MasterWorkerNetworkAsync
{
    IReadOnlyList<UserGameData>? users;

    public override Task ServerActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob<MasterJobValidateUsers, MasterJobValidateUsersCallback>(this, ValidateUsers);
        MasterJobManager.SubscriptJob(this, async (MasterJobGetUserGameData job) =>
            new MasterJobGetUserGameDataCallback(await FindUserData(job.DeviceId, job.UniqueId)));
        MasterJobManager.SubscriptJob(this, (MasterJobSetUsersGameData job) => SetUsersData(job.AllUsersData));
        return SyncUserData();
    }

    /// <summary>
    /// A null answer leaves the field null, so the next lookup asks again.
    /// </summary>
    async Task SyncUserData() => users ??= (await MasterJobManager.DoJob(new MasterJobGetSyncedUserGameData())).UsersData;

    /// <summary>
    /// Null keeps the current list. An empty list does replace it, and as it is not null, it also
    /// ends the requests in SyncUserData.
    /// </summary>
    public void SetUsersData(IReadOnlyList<UserGameData>? all) => users = all ?? users;

    public async Task<bool> ValidateUser(string deviceId, string uniqueId) => await FindUserData(deviceId, uniqueId) is not null;

    public async Task<UserGameData?> FindUserData(string deviceId, string uniqueId)
    {
        await SyncUserData();
        return users?.FirstOrDefault(user => user.DeviceId == deviceId && user.UniqueId == uniqueId);
    }

    async Task<MasterJobValidateUsersCallback> ValidateUsers(MasterJobValidateUsers job)
    {
        // Zip stops at the shorter array, so without the length check surplus ids would pass
        // unexamined. The default answer has a false Result.
        if (job.DevicesId is null || job.UniquesId is null || job.DevicesId.Length != job.UniquesId.Length) return default;
        var valid = true;
        foreach (var (device, id) in job.DevicesId.Zip(job.UniquesId))
        {
            // The loop goes on after a mismatch so that each unknown id gets logged.
            if (await ValidateUser(device, id)) continue;
            // The device id is left out because it serves as a credential elsewhere.
            Process.Log.Error("lResult is False", $"uid: {id}");
            valid = false;
        }
        return new(valid);
    }
}
