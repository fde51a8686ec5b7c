namespace Tarnwick.Lobby.Account;

/// <summary>The backend has sent a code, for which the token stands; or it says why not.</summary>
public readonly record struct CodeSent(bool Success, VellErrorCode ErrorCode, string RequestToken);

/// <summary>The first half of each way that leads over a telephone: the player types its number, and a code is sent there.</summary>
public abstract class TabPhoneNumber(View panel, PhoneNumberForm form) : BaseAuthenticationTab
{
    const int ShortestNumber = 10;

    bool isAsking;

    protected View Panel => panel;
    protected PhoneNumberForm Form => form;

    /// <summary>What it says to errors that it takes in a way of its own.</summary>
    protected abstract IReadOnlyDictionary<VellErrorCode, Refusal> Refusals { get; }

    /// <summary>What it says to a number that can't be one.</summary>
    protected abstract Refusal TooShort { get; }

    protected abstract Task<CodeSent> Request(string phoneNumber);

    /// <summary>Goes on to where the code is typed.</summary>
    protected abstract void GoNextTab();

    public override void Active()
    {
        form.buttonRequest.Pressed = () => RequestCallback().Detach(this);
        panel.Show();
        form.inputFieldPhoneNumber.Focus();
    }

    public override void InActive() => panel.Hide();

    protected virtual async Task RequestCallback()
    {
        // A keyboard reaches the form through the popup that asks for patience.
        if (isAsking) return;
        var number = Converter.PersianDigitToEnglishDigit(form.inputFieldPhoneNumber.Text);
        if (number.Length < ShortestNumber)
        {
            TooShort.Tell();
            return;
        }
        isAsking = true;
        try
        {
            var sent = await Waiting.For(() => Request(number));
            if (!sent.Success)
            {
                ErrorHandling(sent.ErrorCode);
                return;
            }
            PublicData.Instance.dataHandler.Add(RequestToken, sent.RequestToken);
            PublicData.Instance.dataHandler.Add(PhoneNumber, number);
            GoNextTab();
        }
        finally { isAsking = false; }
    }

    protected void ErrorHandling(VellErrorCode error)
    {
        GameProcess.Current.Log.Warning(TabName, $"Error TryToSignin {error}");
        var refusal = Refusal.Of(error, Refusals);
        if (refusal.Notice) form.textNotice.Active = true;
        refusal.Tell();
        if (refusal.Next.Length > 0) OnChangedTab(refusal.Next);
    }
}
