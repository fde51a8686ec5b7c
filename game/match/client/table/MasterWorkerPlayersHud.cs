using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>Shows a player as dead.</summary>
public readonly record struct MasterJobPlayerDeadSetting(int EntityId, string ControllerId) : IMasterJobArgs;

/// <summary>Shows the players at their seats, who is speaking, and who is dead.</summary>
/// <param name="table">Contains the seats. Its middle is the middle of the world.</param>
/// <param name="countdown">At a lying table it makes room for whoever steps forward.</param>
/// <param name="camera">Shows the players' figures.</param>
public sealed class MasterWorkerPlayersHud(Panel table, TimerPanel countdown, Camera camera) : MasterWorkerAsync, IMasterWorkerOwnerId, IUpdated
{
    readonly Dictionary<string, SeatView> seats = [];
    readonly FullName fullName = new();

    /// <summary>The visible part of the table when the marks were last placed.</summary>
    Rect window;
    bool areMarksPlaced;

    /// <summary>The player has touched somebody at the table.</summary>
    public readonly Signal<SeatView> onEntityTouch = new();

    /// <summary>A finger that touched the table was lifted at this position of the screen.</summary>
    public readonly Signal<Vector2> onEntityRelease = new();

    public string OwnerId { get; set; } = "";

    public IEnumerable<SeatView> Seats => seats.Values;

    /// <summary>Whether this phone's player sits at the table and is alive.</summary>
    public bool TakesPart => Seat(OwnerId) is { IsOut: false };

    public SeatView? Seat(string controllerId) => seats.GetValueOrDefault(controllerId);

    /// <summary>A player's name for use in a sentence.</summary>
    public string Named(string controllerId) =>
        $"<b><color=yellow>{Markup.Escape(Seat(controllerId)?.Player.DisplayName ?? "")}</color></b>";

    public override Task ActiveMasterWorker()
    {
        table.Add(fullName);
        Process.The<Input>().Released.Add(Release);
        MasterBroadcast.SubscripBroadcast(this, (PlayerAddedEvent told) => Sit(told.PlayerType, told.Player));
        MasterBroadcast.SubscripBroadcast(this, (PlayerUpdatedEvent told) => Sit(told.Type, told.Player));
        MasterBroadcast.SubscripBroadcast(this, (PlayerDeadEvent told) => Seat(told.ControllerID)?.IsDead = true);
        MasterJobManager.SubscriptJob(this, (MasterJobPlayerDeadSetting job) => Seat(job.ControllerId)?.IsDead = true);
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) => Focus(turn.ControllerId));
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent _) => Focus(""));
        MasterBroadcast.SubscripBroadcast(this, (VoteTargetChangesEvent vote) => Focus(vote.TargetControllerId));
        MasterBroadcast.SubscripBroadcast(this, (EndVotingForSpecificPlayerEvent _) => Focus(""));
        MasterBroadcast.SubscripBroadcast(this, (AnnouncedPlayerRoleEvent told) => ShowRoles(told.Roles));
        // Sent to moderators only.
        MessageManager.SubscribeReusable<MessageSendCharactersToRuling>(this, told =>
        {
            foreach (var (id, name) in told.CharacterNames) ShowRoles(id, name);
        });
        return Task.CompletedTask;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Process.The<Input>().Released.Remove(Release);
    }

    void Release(Pointer pointer)
    {
        // A touch on no widget belongs to the table itself.
        SceneObject? at = pointer.Target;
        while (at is not null && at != table) at = at.Parent;
        if (pointer.Target is null || at is not null) onEntityRelease.Raise(pointer.Position);
    }

    void IUpdated.Update()
    {
        var moving = Seats.Count(static seat => seat.Follow());
        var forward = Seats.Aggregate(0f, static (most, seat) => Math.Max(most, seat.Forward));
        var aside = TablePlace.IsLying ? -140 * forward : 0;
        if (countdown.Offset.X != aside) countdown.Offset = countdown.Offset with { X = aside };
        // Only once everybody is still, so that no mark moves by itself.
        var free = TablePlace.Free(table);
        if (moving > 0 || window != free) (window, areMarksPlaced) = (free, false);
        else if (!areMarksPlaced) PlaceMarks();
    }

    void PlaceMarks()
    {
        areMarksPlaced = true;
        var places = MarkPlaces.Find([.. Seats.Select(static seat => (seat.Head, seat.NameAndRole))], countdown.Texts, window);
        foreach (var (seat, place) in Seats.Zip(places)) seat.MarkPlace = place;
        foreach (var seat in Seats) seat.PlaceRole(Seats);
    }

    void Sit(PlayerTypeEnum type, Player player)
    {
        if (type != PlayerTypeEnum.InGame || player.Entity is not { } entity) return;
        if (Seat(player.ConnectionId) is { } known) known.Refresh();
        else Add(player, entity);
        // Other players can have the same name, and then it isn't certain that he is meant.
        var mine = Seat(OwnerId)?.Player.DisplayName;
        Process.The<LanguageSource>().Reader = Seats.Count(seat => seat.Player.DisplayName == mine) == 1 ? Markup.Escape(mine!) : "";
    }

    void Add(Player player, IEntity entity)
    {
        var seat = new SeatView(player, entity.PlayerNumber() + 1, player.ConnectionId == PublicData.Instance.dataHandler.Text(PublicDataKeys.UniqId), camera);
        seats[player.ConnectionId] = seat;
        table.Add(seat);
        areMarksPlaced = false;
        seat.Touched = () =>
        {
            fullName.ShowPlayer(seat);
            onEntityTouch.Raise(seat);
        };
    }

    async Task ShowRoles(Dictionary<string, CharacterNames> roles)
    {
        foreach (var (id, role) in roles)
            ShowRoles(id, (await MasterJobManager.DoJob(new MasterJobGetCharacterInfoFromName(role))).InformationObject?.displayName ?? "");
    }

    void ShowRoles(string id, string role)
    {
        if (id != OwnerId && Seat(id) is { } seat) seat.Role = role;
    }

    /// <summary>Shows or hides the roles that the player knows, together with his own card.</summary>
    public void ShowRoles(bool shown)
    {
        foreach (var seat in Seats) seat.ShowsRole = shown;
    }

    void Focus(string controllerId)
    {
        foreach (var (id, seat) in seats) seat.IsInFocus = id == controllerId;
    }
}
