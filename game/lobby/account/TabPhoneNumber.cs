namespace Tarnwick.Lobby;

/// <summary>Takes a phone number, to which a code is then sent.</summary>
public abstract class TabPhoneNumber(Component owner, View page, PhoneNumberForm form) : BaseAuthenticationTab(owner, page)
{
    const int ShortestNumber = 10;

    protected PhoneNumberForm Form => form;

    /// <summary>The popup for a number that is too short.</summary>
    protected abstract Refusal TooShort { get; }

    protected abstract Task<ICodeSent> Request(string phoneNumber);

    /// <summary>Opens the page for the code.</summary>
    protected abstract void GoNextTab();

    public override void Active()
    {
        form.buttonRequest.Pressed = () => RequestCallback().Detach(this);
        base.Active();
        form.inputFieldPhoneNumber.Focus();
    }

    protected virtual async Task RequestCallback()
    {
        var number = Converter.PersianDigitToEnglishDigit(form.inputFieldPhoneNumber.Text);
        if (number.Length < ShortestNumber)
        {
            TooShort.Tell();
            return;
        }
        if (await SendCode(number, () => Request(number))) GoNextTab();
    }

    protected override void Refuse(VellErrorCode error)
    {
        if (Refusal.Of(error, Refusals).Notice) form.textNotice.Active = true;
        base.Refuse(error);
    }
}
