using System.ComponentModel.DataAnnotations;
using System.Globalization;

namespace Tarnwick.Match.Systems;

/// <summary>The last three talk freely, before one vote decides the match.</summary>
public sealed class LastDayState : MatchState
{
    Player[] players = [];

    [Range(Least, Most)] public float messageDurationTime { get; init; } = 15;
    [Range(Least, Most)] public float lastDayDurationTime { get; init; } = 90;

    string[] Ids => [.. players.Select(static player => player.ConnectionId)];

    public override async Task Start()
    {
        players = await GetPlayers(alive: true);
        await DoJob(new MasterJobGoToLastDay(players));
        var talk = Pace.Of(lastDayDurationTime);
        await ShowPopup(title: "روز آخر", info: string.Create(CultureInfo.InvariantCulture,
            $"روز آخر است. سه نفر به مدت {talk}ثانیه فرصت دارند به صورت آزادانه با همدیگر صحبت کنند")
            + " و پس از آن مافیای خودرا معرفی کنند. توجه کنید که تنها یکبار رای گیری انجام می شود"
            + " و اگر امروز هیچ بازیکنی از بازی خارج نشود، تیم مافیا برنده بازی خواهد شد.");
        await TakeABreath(messageDurationTime);

        await DoJob(new MasterJobChangeStatusMessage("شروع صحبت آزاد تا"));
        await TakeABreath(3, colour: 1);
        // A moderator may have kicked one of them in a pause.
        players = await GetPlayers(alive: true);
        await SetVoices(await GetPlayers(alive: false), speaker: true, microphone: false);
        await DoJob(new MasterJobStartRecord(Ids));
        await SetVoices(players, speaker: true, microphone: true);
        await DoJob(new MasterJobActiveCommunicationAction(players, true));
        await DoJob(new MasterJobChangeStatusMessage("صحبت به صورت آزاد"));
        await Countdown(talk);
    }

    public override async Task End()
    {
        await SetVoices(players, speaker: false, microphone: false);
        var day = (await DoJob(new MasterJobDayDetail())).DayCount;
        await DoJob(new MasterJobStopRecord(Ids, day, TurnTitle.LastDay));
        await DoJob(new MasterJobActiveCommunicationAction(players, false));
    }
}
