namespace Tarnwick.Devtools;

/// <summary>
/// Plays for nobody: speaks a while, votes with the others, asks and answers now and then, and does by night what its role can. It knows
/// what its phone knows and acts through the same commands as a person's huds.
/// </summary>
public sealed class ScriptedGuest : Component
{
    /// <summary>Seconds that it takes to make up its mind, at least and at most.</summary>
    public (double Least, double Most) Patience { get; init; } = (2, 9);

    string[] candidates = [];
    int round;

    static string Me => PublicData.Instance.dataHandler.Text(PublicDataKeys.OwnerId);

    protected override void OnStart()
    {
        MasterBroadcast.SubscripBroadcast(this, (ActiveSpeakingHudsEvent huds) =>
        {
            if (!huds.NextButton || huds.ControllerId != Me) return;
            Later(CommandNames.GoNextPlayer);
            // Who has a gun doesn't always use it.
            if (Process.Random.Next(3) == 0) Act().Detach(this);
        });
        MasterBroadcast.SubscripBroadcast(this, (ChangePlayerAbilityActivation may) =>
        {
            if (may.Activation && may.ControllerId == Me) Act().Detach(this);
        });
        MasterBroadcast.SubscripBroadcast(this, (ActionSelectEvent may) =>
        {
            if (may.CanExecute) ChooseTarget(may).Detach(this);
        });
        MasterBroadcast.SubscripBroadcast(this, (StartVotingEvent vote) => { (candidates, round) = (vote.TargetControllerIds, round + 1); });
        MasterBroadcast.SubscripBroadcast(this, (StartVotingForSpecificPlayerEvent vote) => { Vote(vote.ControllerId).Detach(this); });
        MasterBroadcast.SubscripBroadcast(this, (StatusQueryStartEvent _) =>
        {
            if (Process.Random.Next(2) == 0) Later(CommandNames.StatusQueryVote, new CustomDynamicData("ControllerId", Me));
        });
        MasterBroadcast.SubscripBroadcast(this, (SetPlayerRequestEvent asked) =>
        {
            if (asked.Request is { Status: RequestStatus.Pending } request && request.RequestAcceptor == Me)
                Later(Process.Random.Next(2) == 0 ? CommandNames.AcceptPlayerRequest : CommandNames.RejectPlayerRequest,
                    new("EntityId", asked.Entity.EntityId), new("ControllerId", request.RequestMakerControllerId), new("RequestAcceptor", Me));
        });
        MasterBroadcast.SubscripBroadcast(this, (ActiveChallengeRequestEvent may) =>
        {
            if (may is { Active: true, NumberOfLegalChallenge: > 0 } && Process.Random.Next(8) == 0) Challenge().Detach(this);
        });
    }

    protected override void OnDestroyed() => MasterBroadcast.RemoveListeners(this);

    async Task Vote(string candidate)
    {
        if (candidate == Me || await Self() is not { } self) return;
        // All look for the same suspects, and of a few for the worst, so that a vote now and then sends somebody out.
        var suspects = candidates.Order(StringComparer.Ordinal).OrderByDescending(Suspicion).Take(Math.Max(1, candidates.Length / 3));
        if (Process.Random.Next(100) >= (suspects.Contains(candidate) ? 85 : 10)) return;
        Later(CommandNames.PlayerAddVote, new("EntityId", self.EntityId), new("ControllerId", Me));
        if (Process.Random.Next(8) == 0) Later(CommandNames.PlayerRemoveVote, new CustomDynamicData("EntityId", self.EntityId));
    }

    ulong Suspicion(string candidate) => MessageManager.WireId($"{PublicData.Instance.dataHandler.Text(PublicDataKeys.MatchId)} {round} {candidate}") % 100;

    async Task Challenge()
    {
        if (await Self() is { } self) Later(CommandNames.ChallengeRequest, new("EntityId", self.EntityId), new("ControllerId", Me));
    }

    /// <summary>Wants to do one of the things that its role can do now.</summary>
    async Task Act()
    {
        if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(Me))).Entity?.FindWorker<WorkerAction>() is not { } role) return;
        var usable = new List<string>();
        foreach (var action in role.ActionList)
            // It has no idea who has which role.
            if (action is { Info.HasTarget: true, Name: not ActionsData.MAFIA_NATO_ACTION_NAME }
                && await action.Info.Time.IsNow() && await role.WhyNot(action) is null) usable.Add(action.Name);
        if (usable.Count > 0) Later(CommandNames.ActionSelect, new CustomDynamicData("ActionName", usable[Process.Random.Next(usable.Count)]));
    }

    async Task ChooseTarget(ActionSelectEvent may)
    {
        var living = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players;
        var possible = Array.FindAll(living, player => !may.IgnoreList.Contains(player.ConnectionId));
        if (possible.Length == 0) return;
        var target = possible[Process.Random.Next(possible.Length)];
        Later(CommandNames.AddAction, new("ActionName", may.ActionName), new("TargetEntityId", target.EntityId));
    }

    static async Task<Player?> Self() => (await MasterJobManager.DoJob(new MasterJobGetPlayer(Me))).Player;

    void Later(CommandNames command, params CustomDynamicData[] data) => Run(async me =>
    {
        var seconds = Patience.Least + Process.Random.NextDouble() * (Patience.Most - Patience.Least);
        // A vote is short, and so is a turn of the night: who takes his time comes too late.
        var isShort = command is CommandNames.PlayerAddVote or CommandNames.StatusQueryVote or CommandNames.ActionSelect or CommandNames.AddAction;
        await me.Seconds(isShort ? seconds / 2 : seconds);
        await MasterJobManager.DoJob(new MasterJobSendCommand(command, data));
    });
}
