using System.Globalization;

namespace Tarnwick.Devtools;

/// <summary>A full match as one player sees it. The benchmark takes the server's place.</summary>
sealed class TableRun : PhoneRun
{
    const int Seats = 12;

    readonly MasterWorkerPlayers roster;

    public TableRun(bool isLarge = false) : base(MatchScene.Name, isLarge)
    {
        Pass(10);
        roster = Process.Scenes.Find<MasterWorkerPlayers>()!;
    }

    /// <summary>The longest frame while all players sit down at once.</summary>
    public double SitDown()
    {
        Process.Run(() =>
        {
            for (var seat = 0; seat < Seats; seat++) roster.ValidateAndAddInGroup(PlayerTypeEnum.InGame, Sitter(seat)).Detach(this);
        });
        return Enumerable.Range(0, 60).Max(_ => Next());
    }

    /// <summary>Nights in which all players fall asleep and wake up.</summary>
    public double[] Nights() => Time(frame =>
    {
        if (frame % 40 == 0) Turn(frame % 80 == 0);
    });

    /// <summary>A night in which all players can be chosen and have every mark that a phone can show.</summary>
    public double[] MarkedNight()
    {
        string[] marks =
        [
            StatusEffectsData.SHOT, StatusEffectsData.SILENCED, StatusEffectsData.GUARDED, StatusEffectsData.HEALTH_TARGET, StatusEffectsData.INQUIRY_SUCCESS,
        ];
        Process.Run(() =>
        {
            Turn(night: true);
            MasterBroadcast.Broadcast(new GameVisualEffectChangedEvent(GameVisualEffectTag.RedFade)).Detach(this);
            foreach (var player in roster.GetAllPlayers(alive: true))
                foreach (var mark in marks)
                    player.Entity.FindWorker<WorkerStatusEffect>()!.AddStatusEffect(new("somebody", mark, ""), SyncInfo.Everybody);
            MasterJobManager.DoJob(new MasterJobCreateTargets([], static _ => { })).Detach(this);
        });
        Pass(120);
        return Time(static _ => { });
    }

    void Turn(bool night)
    {
        (night ? MasterBroadcast.Broadcast(new GoNightSuccessEvent(1, true)) : MasterBroadcast.Broadcast(new GoDaySuccessEvent(1))).Detach(this);
        foreach (var player in roster.GetAllPlayers(alive: true)) player.Entity.CustomDataHandler.Add("Sleep", night);
    }

    static Player Sitter(int seat)
    {
        var id = string.Create(CultureInfo.InvariantCulture, $"player {seat + 1}");
        return new(id, seat + 1, id, id, [new("PointTag", $"Players_{Seats}"), new("Number", seat)], -1);
    }
}
