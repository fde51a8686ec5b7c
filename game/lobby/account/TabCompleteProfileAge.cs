using System.Globalization;

namespace Tarnwick.Lobby.Account;

/// <summary>Asks for the player's birthday.</summary>
public sealed class TabCompleteProfileAge(View panel, BirthDateForm form) : BaseAuthenticationTab
{
    /// <summary>The youngest who are offered a year to choose.</summary>
    const int yearOffset = 10;

    static readonly PersianCalendar calendar = new();

    bool isAsking;

    static int ThisYear => calendar.GetYear(GameProcess.Current.Date);

    bool AllSelected => form.Chosen is { Year: > 0, Month: > 0, Day: > 0 };

    public override void Init()
    {
        form.Newest = ThisYear - yearOffset;
        form.Day.Changed = form.Month.Changed = form.Year.Changed = _ =>
        {
            form.textError.Active = false;
            form.buttonConfirm.Interactable = AllSelected;
        };
    }

    public override void Active()
    {
        form.buttonConfirm.Pressed = () => ConfirmBD().Detach(this);
        if (panel.IsVisible) return;
        panel.Show();
        EventTracerExtensions.AddEvent("Open Birthday Panel");
    }

    public override void InActive()
    {
        form.textError.Active = false;
        if (panel.IsHidden) return;
        panel.Hide();
        EventTracerExtensions.AddEvent("Close Birthday Panel");
    }

    async Task ConfirmBD()
    {
        if (isAsking || !AllSelected) return;
        var (year, month, day) = form.Chosen;
        var days = calendar.GetDaysInMonth(year, month);
        if (day > days)
        {
            form.textError.Text = $"{form.MonthName} {year} فقط {days} روز داشت. روزش را درست کن.";
            form.textError.Active = true;
            return;
        }
        isAsking = true;
        try
        {
            var age = ThisYear - year;
            var answer = await Waiting.For(async () =>
            {
                var answer = await VellApi.CompleteProfileBirthDate(string.Create(CultureInfo.InvariantCulture, $"{year}-{month}-{day}"), age);
                // Whoever asked for the birthday looks for it in the profile.
                if (answer.Success) await VellApi.SyncProfile();
                return answer;
            });
            if (!answer.Success)
            {
                (answer.ErrorCode == VellErrorCode.PostFailed ? Refusal.Of(answer.ErrorCode) : new("SetAgeFailed") { Group = "Lobby" }).Tell();
                return;
            }
            EventTracerExtensions.AddEvent("Finish Birthday Successfully", "Age", age);
            OnAuthenticationDoneEvent(AuthenticationTabs.CompleteProfileAge);
            panel.Hide();
        }
        finally { isAsking = false; }
    }
}
