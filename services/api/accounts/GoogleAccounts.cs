namespace Tarnwick.Services.Api;

/// <summary>Stands in for Google's sign-in page: proves a mail address by a code that is sent there.</summary>
sealed class GoogleAccounts(OneTimeCodes codes)
{
    const string Title = "حساب گوگل", CodeKind = "mail";
    static readonly (string, string)[] nextButton = [("go", "برو")];

    public Reply Choose(Request form)
    {
        var mail = form["mail"].Trim().ToLowerInvariant();
        // The host's console names the address, and control characters could clear or hide the codes there.
        if (mail.Length is 0 or > 100 || !mail.Contains('@') || mail.Any(char.IsControl))
            return Pages.Ask(form, Title, "ایمیلت را بنویس. این فقط بدل گوگل است؛ رمزی از تو نمی‌پرسد.", nextButton, ("mail", "name@example.com"));
        try
        {
            return form["token"].Length == 0
                ? AskCode(codes.Send(form, CodeKind, "", mail))
                : Pages.GoBack(form, $"code={codes.IssueProof(codes.Take(CodeKind, "", form["token"], form["code"]))}");
        }
        catch (Refusal wrong) when (wrong.Code == VellErrorCode.AuthenticationCodeFailed) { return AskCode(form["token"]); }
        catch (Refusal) { return Pages.MessagePage(Title, "نشد. دو دقیقه‌ی دیگر دوباره امتحان کن."); }

        // No mail is sent: only the host, or whoever plays at home, gets the code.
        Reply AskCode(string token) => Pages.Ask(
            form, Title, form.IsFromHere ? "کدی که رسید چه بود؟" : "کدت پیش صاحب قهوه‌خانه است. از او بپرس و این‌جا بنویس.", nextButton,
            ("code", "۱۲۳۴۵"), ("mail", mail), ("token", token));
    }

    /// <summary>The proven address for the query that came back with the browser.</summary>
    public string Take(Request form)
    {
        var code = form["access_token"].TrimStart('?').Split('&').FirstOrDefault(static part => part.StartsWith("code=", StringComparison.Ordinal));
        return (code is null ? null : codes.TakeProof(code["code=".Length..], form["device_id"]))
            ?? throw new Refusal(VellErrorCode.GoogleAccountCanNotValidate);
    }
}
