using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>Asks for the player's birthday.</summary>
public sealed class TabCompleteProfileAge(Component owner, View page, BirthDateForm form) : BaseAuthenticationTab(owner, page)
{
    /// <summary>Age of the youngest players: the latest year in the list is that long ago.</summary>
    const int yearOffset = 10;

    static readonly PersianCalendar calendar = new();

    static int ThisYear => calendar.GetYear(GameProcess.Current.Date);

    bool AllSelected => form.Chosen is { Year: > 0, Month: > 0, Day: > 0 };

    public override void Init()
    {
        form.Newest = ThisYear - yearOffset;
        form.Day.Changed = form.Month.Changed = form.Year.Changed = _ =>
        {
            form.IsDayWrong = false;
            form.buttonConfirm.Interactable = AllSelected;
        };
    }

    public override void Active()
    {
        form.buttonConfirm.Pressed = () => ConfirmBD().Detach(this);
        if (Page is { IsHidden: true }) EventTracerExtensions.AddEvent("Open Birthday Panel");
        base.Active();
    }

    public override void InActive()
    {
        form.IsDayWrong = false;
        if (Page is { IsVisible: true }) EventTracerExtensions.AddEvent("Close Birthday Panel");
        base.InActive();
    }

    async Task ConfirmBD()
    {
        if (!AllSelected) return;
        var (year, month, day) = form.Chosen;
        var days = calendar.GetDaysInMonth(year, month);
        if (day > days)
        {
            form.IsDayWrong = true;
            form.textError.Text = $"{form.MonthName} {year} فقط {days} روز داشت. روزش را درست کن.";
            return;
        }
        var age = ThisYear - year;
        var answer = await Ask(async () =>
        {
            var answer = await VellApi.CompleteProfileBirthDate(string.Create(CultureInfo.InvariantCulture, $"{year}-{month}-{day}"), age);
            // Callers read the new birthday from the profile.
            if (answer.Success) await VellApi.SyncProfile();
            return answer;
        });
        if (!answer.Success) return;
        EventTracerExtensions.AddEvent("Finish Birthday Successfully", "Age", age);
        // Must come first: a page that closes while it is visible counts as given up.
        Page?.Hide();
        OnAuthenticationDoneEvent(AuthenticationTabs.CompleteProfileAge);
    }

    protected override void Refuse(VellErrorCode error)
    {
        if (error == VellErrorCode.PostFailed) base.Refuse(error);
        else new Refusal("SetAgeFailed") { Group = "Lobby" }.Tell();
    }
}
