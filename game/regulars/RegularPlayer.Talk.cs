namespace Tarnwick.Regulars;

// The regular's comments, by the gestures that every player has.
public sealed partial class RegularPlayer
{
    const string Laughs = "2-1-0-1", Thinks = "2-1-0-2", Startled = "2-1-0-3", Angry = "2-1-0-4", Liar = "2-1-0-5", Cries = "2-1-0-6";

    /// <summary>After this many accusations against one player, the next speaker looks for another.</summary>
    const int MostAccusations = 3;

    readonly HashSet<string> mates = [];
    string speaker = "";

    /// <summary>The last signs that he, and then anybody at the table, have shown on themselves.</summary>
    string mySign = "", lastSign = "";

    void ListenToTalk()
    {
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent told) =>
        {
            speaker = told.ControllerId;
            if (speaker == Me) Run(Talk);
            // In the first round players introduce themselves, and some are greeted.
            else if (night == 0 && Chance(20)) Sign(Pick(Fresh(StatusEffectsData.LIKE, StatusEffectsData.LIKE, Laughs)));
        });
        MasterBroadcast.SubscripBroadcast(this, (StatusEffectDurableAddedEvent told) =>
        {
            Hear(told.Status.ApplierId, told.Entity.ControllerId, told.Status.StatusName);
        });
        // Players who wake together are told each other's roles.
        MasterBroadcast.SubscripBroadcast(this, (AnnouncedPlayerRoleEvent told) => mates.UnionWith(told.Roles.Keys.Where(static id => id != Me)));
    }

    /// <summary>Players whom he knows to be on his side.</summary>
    string[] MatesOf(Player self) =>
        [.. mates, .. self.Entity.FindWorker<WorkerBelongs>()?.Find("Team")?.BelongsData.List()?.OfType<string>().Where(static id => id != Me) ?? []];

    void Hear(string from, string about, string what)
    {
        opinions.Hear(from, about, what);
        if (from == about) lastSign = what;
        if (from != speaker || from == Me || from == about || what is not (StatusEffectsData.TARGET or StatusEffectsData.COVER)) return;
        var isAccused = what == StatusEffectsData.TARGET;
        if (about == Me) Sign(isAccused ? Pick(Fresh(Liar, Angry, Startled, Cries, StatusEffectsData.DISLIKE)) : StatusEffectsData.LIKE);
        else if (Chance(temper.Mouth))
            Sign(opinions.Of(about) switch
            {
                > 75 => isAccused ? StatusEffectsData.LIKE : StatusEffectsData.DISLIKE,
                < 40 => isAccused ? StatusEffectsData.DISLIKE : StatusEffectsData.LIKE,
                _ => Fresh(Thinks, Startled)[0],
            });
    }

    /// <summary>In his turn, accuses a player or defends him.</summary>
    async Task Talk(Routine me)
    {
        await me.Seconds(.5 + .5 * Process.Random.NextDouble());
        if (await Self() is not { } self) return;
        // The first day gives no reason yet to suspect a player.
        if (night == 0) return;
        var isInDanger = vote.Tag != VotingTag.None && vote.TargetControllerIds.Contains(Me) && first.GetValueOrDefault(Me) > 0;
        var living = await Living();
        string[] side = [Me, .. MatesOf(self)];
        string[] others = [.. opinions.Ranked(living.Select(static player => player.ConnectionId).Except(side))];
        if (others.Length == 0) return;
        var suspect = ChooseSuspect(others, side);
        if (opinions.Found(suspect) == true || isInDanger || Chance(temper.Nerve)) await Judge(suspect, StatusEffectsData.TARGET);
        else if (others[^1] != suspect) await Judge(others[^1], StatusEffectsData.COVER);

        async Task Judge(string whom, string what)
        {
            if (Array.Find(living, player => player.ConnectionId == whom) is { } judged) await Gesture(self, judged.EntityId, what, 5);
        }
    }

    /// <summary>The player to accuse. The Mafia joins the majority, or accuses those who accuse one of its own.</summary>
    string ChooseSuspect(string[] others, string[] side)
    {
        if (Array.Find(others, id => opinions.Found(id) == true) is { } found) return found;
        var open = others.Where(id => opinions.AccusersToday(id) < MostAccusations).DefaultIfEmpty(others[0]).ToArray();
        return side.Length == 1 ? open[0] : open.MaxBy(id =>
            15 * opinions.AccusersToday(id) + (opinions.AccusersOf(side).Contains(id) ? 25 : 0) + Faces.Chance($"{Me} {night} after {id}") / 2)!;
    }

    string Pick(params string[] signs) => signs[Process.Random.Next(signs.Length)];

    /// <summary>The signs that repeat neither his own last one nor another player's; all of them if none is left.</summary>
    string[] Fresh(params string[] signs) =>
        Array.FindAll(signs, sign => sign != mySign && sign != lastSign) is { Length: > 0 } fresh ? fresh : signs;

    /// <summary>Shows a gesture on himself, unless another regular is just showing the same.</summary>
    void Sign(string what)
    {
        mySign = what;
        Run(async me =>
        {
            await me.Seconds(.3 + 1.2 * Process.Random.NextDouble());
            if (Faces.Signs.TryTake(what) && await Self() is { } self) await Gesture(self, self.EntityId, what, 4);
        });
    }

    static Task Gesture(Player self, int target, string what, float seconds) => Send(CommandNames.AddStatusEffectDurable,
        new("EntityId", target), new("ApplierId", Me), new("ApplierEntityId", self.EntityId),
        new("Name", what), new("Self", target == self.EntityId), new("SyncType", 0), new("SyncTarget", ""), new("Time", seconds));
}
