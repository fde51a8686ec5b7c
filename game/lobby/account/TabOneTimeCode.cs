namespace Tarnwick.Lobby;

/// <summary>Analytics events for each step; those with an empty name aren't reported.</summary>
/// <param name="TooShort">Number with which a code that is too short is reported.</param>
/// <param name="TellsWhy">Whether the report says why a code was wrong. If not, codes that are too short aren't reported.</param>
public sealed record CodeEvents(string Confirm, string Resend, string Wrong, int? TooShort = null, bool TellsWhy = true);

/// <summary>Takes a code. After some time the player can request another one.</summary>
public abstract class TabOneTimeCode(Component owner, View page, CodeForm form, CodeEvents events) : BaseAuthenticationTab(owner, page)
{
    public const int COUNTER_BASE_VALUE = ICodeSent.Pause;
    const int ShortestCode = 4;

    int counter = COUNTER_BASE_VALUE;
    Routine? countdown;

    static CustomDynamicDataHandler Known => PublicData.Instance.dataHandler;

    protected bool CanReSendRequest => counter < 1;

    protected abstract Task<IKeyTaken> Confirm(string requestToken, string code);
    protected abstract Task<ICodeSent> Resend(string phoneNumber);

    /// <summary>Called when the code was right. The account's new key is already stored.</summary>
    protected abstract void Confirmed();

    /// <summary>Returns to the page for the phone number.</summary>
    protected abstract void GoPrevTab();

    public override void Active()
    {
        form.buttonConfirmCode.Pressed = () => ConfirmCodeCallback().Detach(this);
        form.buttonResendCode.Pressed = () => ResendCodeCallback().Detach(this);
        form.buttonBack.Pressed = GoPrevTab;
        form.Number = Known.Text(PhoneNumber);
        Begin();
        base.Active();
        form.inputFieldCode.Focus();
    }

    public override void InActive()
    {
        countdown?.Stop();
        base.InActive();
    }

    /// <summary>An older code, or its refusal, would be taken for the present one's.</summary>
    void Begin()
    {
        form.inputFieldCode.Text = "";
        SetErrorMessage("");
        counter = Codes.Find(IsForOwnNumber, Known.Text(PhoneNumber))?.Wait ?? 0;
        CounterRun();
    }

    void CounterRun()
    {
        countdown?.Stop();
        countdown = Owner.Run(me => me.EachSecond(() =>
        {
            form.SecondsLeft = counter;
            return counter-- > 0;
        }));
    }

    async Task ConfirmCodeCallback()
    {
        if (events.Confirm.Length > 0) EventTracerExtensions.AddEvent(events.Confirm);
        var code = Converter.PersianDigitToEnglishDigit(form.inputFieldCode.Text);
        if (code.Length < ShortestCode)
        {
            Wrong(events.TooShort);
            return;
        }
        SetErrorMessage("");
        if (await AskForKey(() => Confirm(Known.Text(RequestToken), code)) is not { Success: true }) return;
        Codes.Remove(IsForOwnNumber, Known.Text(PhoneNumber));
        Confirmed();
    }

    async Task ResendCodeCallback()
    {
        if (!CanReSendRequest || Known.Text(PhoneNumber) is not { Length: > 0 } number) return;
        EventTracerExtensions.AddEvent(events.Resend);
        if (await SendCode(number, () => Resend(number))) Begin();
    }

    protected override void Refuse(VellErrorCode error)
    {
        if (error is VellErrorCode.AuthenticationCodeFailed) Wrong(2);
        else if (error is VellErrorCode.PhoneNumberValidationCodeFailed) Wrong(1);
        else if (error is VellErrorCode.CantSendCodeYet && !CanReSendRequest) SetErrorMessage("امکان ارسال کد تا اتمام شمارنده وجود ندارد.");
        else base.Refuse(error);
    }

    void Wrong(int? why)
    {
        SetErrorMessage("کد تایید صحیح نیست.");
        if (events.Wrong.Length == 0 || why is null && !events.TellsWhy) return;
        if (events.TellsWhy && why is { } code) EventTracerExtensions.AddEvent(events.Wrong, "Code", code);
        else EventTracerExtensions.AddEvent(events.Wrong);
    }

    void SetErrorMessage(string message) => form.textError.SetTerm(message);
}
