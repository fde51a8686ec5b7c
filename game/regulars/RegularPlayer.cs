namespace Tarnwick.Regulars;

/// <summary>
/// Plays for a regular: talks with the gestures that all players have, forms opinions, votes, and uses his role's actions. Knows only what his phone knows and
/// his impressions of other regulars, and sends the same commands as a person's huds.
/// </summary>
public sealed partial class RegularPlayer : Component
{
    /// <summary>Shortest and longest time in seconds that he needs for a decision.</summary>
    public (double Least, double Most) Patience { get; init; } = (.3, 1.5);

    /// <summary>Shared by all regulars at a table.</summary>
    public Faces Faces { get; init; } = new();

    Opinions opinions = null!;
    Temper temper;
    int night;

    static string Me => PublicData.Instance.dataHandler.Text(PublicDataKeys.OwnerId);

    protected override void OnStart()
    {
        var data = PublicData.Instance.dataHandler;
        temper = Temper.Of(data.Text(PublicDataKeys.DisplayName));
        opinions = new(Faces, temper, data.Text(PublicDataKeys.UniqId));
        MasterBroadcast.SubscripBroadcast(this, (CharacterCreatedEvent told) =>
        {
            if (told.Character.ControllerId == Me) Faces.Show(Me, told.Character.Character.team);
        });
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent told) =>
        {
            night = told.NightCount;
            opinions.BeginDay();
        });
        ListenToTalk();
        ListenToVotes();
        ListenToActions();
        ListenToScripts();
        ListenToRequests();
    }

    protected override void OnDestroyed() => MasterBroadcast.RemoveListeners(this);

    void ListenToRequests()
    {
        MasterBroadcast.SubscripBroadcast(this, (StatusQueryStartEvent _) =>
        {
            if (Chance(50)) SendLater(CommandNames.StatusQueryVote, new CustomDynamicData("ControllerId", Me));
        });
        MasterBroadcast.SubscripBroadcast(this, (SetPlayerRequestEvent asked) =>
        {
            if (asked.Request is { Status: RequestStatus.Pending } request && request.RequestAcceptor == Me)
                SendLater(Chance(50) ? CommandNames.AcceptPlayerRequest : CommandNames.RejectPlayerRequest,
                    new("EntityId", asked.Entity.EntityId), new("ControllerId", request.RequestMakerControllerId), new("RequestAcceptor", Me));
        });
        MasterBroadcast.SubscripBroadcast(this, (ActiveChallengeRequestEvent may) =>
        {
            if (may is { Active: true, NumberOfLegalChallenge: > 0 } && Chance(4)) Challenge().Detach(this);
        });
    }

    async Task Challenge()
    {
        if (await Self() is { } self) SendLater(CommandNames.ChallengeRequest, new("EntityId", self.EntityId), new("ControllerId", Me));
    }

    static async Task<Player?> Self() => (await MasterJobManager.DoJob(new MasterJobGetPlayer(Me))).Player;

    static async Task<Player[]> Living() => (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players;

    bool Chance(int ofAHundred) => Process.Random.Next(100) < ofAHundred;

    void SendLater(CommandNames command, params CustomDynamicData[] data) => Run(async me =>
    {
        var seconds = Patience.Least + Process.Random.NextDouble() * (Patience.Most - Patience.Least);
        // These have to be sent within a short time.
        var isShort = command is CommandNames.StatusQueryVote or CommandNames.ActionSelect or CommandNames.AddAction;
        await me.Seconds(isShort ? seconds / 2 : seconds);
        await Send(command, data);
    });

    static Task Send(CommandNames command, params CustomDynamicData[] data) => MasterJobManager.DoJob(new MasterJobSendCommand(command, data));
}
