namespace Tarnwick.Backend;

/// <summary>Keeps the signed-in player's profile, and puts his id and name on the blackboard for a match.</summary>
sealed class MasterWorkerProfile : VellMasterWorker
{
    ProfileInfo? own;

    public override void ActiveMasterWorker()
    {
        AtLogin<ProfileInfo>("profile", SetOwnProfile);
        Serve((VellSyncProfileJob job) => PostOwn("GetProfile", job, Synced));
        Serve((VellGetProfileJob _) => new VellGetProfileJobCallback(own));
        Serve((VellUpdateDisplayNameJob job) => PostOwn("UpdateDisplayName", job, Renamed));
        Serve((VellSetProfileNotificationId _) => new VellSetProfileNotificationIdCallback(false, VellErrorCode.Ok));
        Serve((VellSetProfileAgeJob job) => PostOwn("SetProfileAge", job, Renamed));
        Serve((VellCompleteProfileJob job) => PostOwn("CompleteProfile", job, Synced));
        Serve((VellCompleteProfileAgeJob job) => Post("CompleteProfileAge", Player, job));
        Serve((VellGetOtherProfile job) => Post("GetOtherProfile", Player, job));
        Serve((VellGetPlayerRoundDetail job) => Post("GetPlayerRoundDetail", Player, job));
        Serve((VellSyncBpsRange job) => Post("GetBpsRange", Player, job));
        Serve((VellAddPlayerStoreScoreJob job) => Post("AddPlayerStoreScore", [.. Player, "release_store"], job));
    }

    static Task Synced(Payload reply) => MasterBroadcast.Broadcast(new VellSyncProfileEvent(reply));
    static Task Renamed(Payload reply) => MasterBroadcast.Broadcast(new VellUpdateDisplayNameSuccessfullyEvent(VellApi.UniqueId));

    Task<TCallback> PostOwn<TCallback>(string tag, IMasterJobArgs<TCallback> job, Func<Payload, Task> tell)
        where TCallback : IMasterJobCallback =>
        Post<TCallback>(tag, Player, job, (_, reply) =>
        {
            SetOwnProfile(reply.Read<ProfileInfo>("profile"));
            return tell(reply);
        });

    void SetOwnProfile(ProfileInfo profile)
    {
        own = profile;
        VellApi.UniqueId = profile.Display.UniqId;
        PublicData.Instance.dataHandler.Add(PublicDataKeys.UniqId, profile.Display.UniqId);
        PublicData.Instance.dataHandler.Add(PublicDataKeys.DisplayName, profile.Display.DisplayName);
    }
}
