using Tarnwick.Scenes.Scripts;

namespace Tarnwick.Regulars;

/// <summary>
/// Plays for nobody: hands its turn on as soon as it may, votes with the others, asks and answers now and then, and does by night what its
/// role can. It knows what its phone knows and what it reads in the other guests' faces, and acts through the same commands as a person's huds.
/// </summary>
public sealed partial class RegularPlayer : Component
{
    /// <summary>Seconds that it takes to make up its mind, at least and at most.</summary>
    public (double Least, double Most) Patience { get; init; } = (.3, 1.5);

    /// <summary>Shared by those who sit at a table.</summary>
    public Faces Faces { get; init; } = new();

    Opinions opinions = null!;
    StartVotingEvent vote = new([], VotingTag.None, 0);
    int round;

    static string Me => PublicData.Instance.dataHandler.Text(PublicDataKeys.OwnerId);

    protected override void OnStart()
    {
        opinions = new(Faces);
        MasterBroadcast.SubscripBroadcast(this, (ActiveSpeakingHudsEvent huds) =>
        {
            if (huds.NextButton && huds.ControllerId == Me) Speak().Detach(this);
        });
        MasterBroadcast.SubscripBroadcast(this, (ChangePlayerAbilityActivation may) =>
        {
            if (may.Activation && may.ControllerId == Me) Act().Detach(this);
        });
        MasterBroadcast.SubscripBroadcast(this, (ActionSelectEvent may) =>
        {
            if (may.CanExecute) ChooseTarget(may).Detach(this);
        });
        MasterBroadcast.SubscripBroadcast(this, (StatusEffectDurableAddedEvent told) =>
        {
            opinions.Hear(told.Status.ApplierId, told.Entity.ControllerId, told.Status.StatusName);
        });
        ListenToScripts();
        MasterBroadcast.SubscripBroadcast(this, (StartVotingEvent told) => { (vote, round) = (told, round + 1); });
        MasterBroadcast.SubscripBroadcast(this, (StartVotingForSpecificPlayerEvent told) => { Vote(told.ControllerId).Detach(this); });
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
            if (may is { Active: true, NumberOfLegalChallenge: > 0 } && Process.Random.Next(16) == 0) Challenge().Detach(this);
        });
    }

    protected override void OnDestroyed() => MasterBroadcast.RemoveListeners(this);

    async Task Vote(string candidate)
    {
        if (candidate == Me || await Self() is not { } self || MatesOf(self).Contains(candidate)) return;
        // All look for the same suspects, and of a few for the worst, so that most days send somebody out.
        var suspects = opinions.Ranked(vote.TargetControllerIds, round).Take(Math.Max(1, vote.TargetControllerIds.Length / 4));
        var isSuspect = suspects.Contains(candidate) && !(ScriptedMatches.Current is not null && vote.Tag == VotingTag.Second && opinions.IsConvincedBy(candidate, round));
        if (Process.Random.Next(100) >= (isSuspect ? Math.Max(90, 80 + 2 * round) : 10)) return;
        Later(CommandNames.PlayerAddVote, new("EntityId", self.EntityId), new("ControllerId", Me));
        if (vote.Tag == VotingTag.First && Process.Random.Next(8) == 0) Later(CommandNames.PlayerRemoveVote, new CustomDynamicData("EntityId", self.EntityId));
    }

    async Task Challenge()
    {
        if (await Self() is { } self) Later(CommandNames.ChallengeRequest, new("EntityId", self.EntityId), new("ControllerId", Me));
    }

    /// <summary>Wants to do one of the things that its role can do now.</summary>
    async Task Speak()
    {
        // Who has a gun doesn't always use it.
        if (Process.Random.Next(3) == 0 && await Act()) Later(CommandNames.GoNextPlayer);
        else await Send(CommandNames.GoNextPlayer);
    }

    /// <summary>Whether there is anything that it can do now.</summary>
    async Task<bool> Act()
    {
        if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(Me))).Entity?.FindWorker<WorkerAction>() is not { } role) return false;
        var usable = new List<string>();
        foreach (var action in role.ActionList)
            // It has no idea who has which role.
            if (action is { Info.HasTarget: true, Name: not ActionsData.MAFIA_NATO_ACTION_NAME }
                && await action.Info.Time.IsNow() && await role.WhyNot(action) is null) usable.Add(action.Name);
        if (usable.Count > 0) Later(CommandNames.ActionSelect, new CustomDynamicData("ActionName", usable[Process.Random.Next(usable.Count)]));
        return usable.Count > 0;
    }

    async Task ChooseTarget(ActionSelectEvent may)
    {
        var possible = Array.FindAll(await Living(), player => !may.IgnoreList.Contains(player.ConnectionId));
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
        await Send(command, data);
    });

    static Task Send(CommandNames command, params CustomDynamicData[] data) => MasterJobManager.DoJob(new MasterJobSendCommand(command, data));
}
