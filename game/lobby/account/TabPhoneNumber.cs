namespace Tarnwick.Lobby.Account;

/// <summary>The backend has sent a code, for which the token stands; or it says why not.</summary>
public readonly record struct CodeSent(bool Success, VellErrorCode ErrorCode, string RequestToken) : IVellAnswer;

/// <summary>The first half of each way that leads over a telephone: the player types its number, and a code is sent there.</summary>
public abstract class TabPhoneNumber(Component owner, View page, PhoneNumberForm form) : BaseAuthenticationTab(owner, page)
{
    const int ShortestNumber = 10;

    protected PhoneNumberForm Form => form;

    /// <summary>What it says to a number that can't be one.</summary>
    protected abstract Refusal TooShort { get; }

    protected abstract Task<CodeSent> Request(string phoneNumber);

    /// <summary>Goes on to where the code is typed.</summary>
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
        var sent = await Ask(() => Request(number));
        if (!sent.Success) return;
        PublicData.Instance.dataHandler.Add(RequestToken, sent.RequestToken);
        PublicData.Instance.dataHandler.Add(PhoneNumber, number);
        GoNextTab();
    }

    protected override void Refuse(VellErrorCode error)
    {
        if (Refusal.Of(error, Refusals).Notice) form.textNotice.Active = true;
        base.Refuse(error);
    }
}
