using System.Globalization;
using System.Security.Cryptography;

namespace Tarnwick.Services.Api;

/// <summary>Keys that a phone needs to sign up or in, and codes that are sent to a phone number or mail address.</summary>
/// <param name="send">Sends a text message to a phone number.</param>
sealed class OneTimeCodes(Desk desk, Action<string, string> send)
{
    const int MostTries = 5, MostWrongKeys = 10;

    /// <summary>Stands in place of the number of wrong tries once a code was used.</summary>
    const int Used = -1;

    /// <summary>Codes a day for each number and each device: limits guessing, and unwanted messages.</summary>
    const int CodesADay = 10;
    static readonly TimeSpan keyLife = TimeSpan.FromMinutes(10), codeLife = TimeSpan.FromMinutes(5), pause = TimeSpan.FromSeconds(ICodeSent.Pause);

    readonly Allowance<string> addresses = new(atOnce: 60, TimeSpan.FromMinutes(5), desk.Time);

    /// <summary>Tokens of the latest codes, for phones that missed the answer. The database only has their hashes.</summary>
    readonly List<(DateTime At, string Kind, string Device, string To, string Token)> latest = [];

    ApiStore Store => desk.Store;

    string Add(string kind, string device, string about, string code, TimeSpan life)
    {
        var token = Secret.New();
        Store.Run($"DELETE FROM request WHERE expires_at < {desk.Now} AND (kind IN ('key', 'google') OR at < {desk.Now.AddDays(-1)})");
        Store.Run($"""
            INSERT INTO request (token_hash, device_id, kind, about, code_hash, at, expires_at)
            VALUES ({Secret.Hash(token)}, {device}, {kind}, {about}, {Secret.Hash(token + code)}, {desk.Now}, {desk.Now + life})
            """);
        return token;
    }

    /// <summary>A key with which this device may sign up or in.</summary>
    public string IssueKey(string device) => Add("key", device, "", "", keyLife);

    /// <summary>Refuses a key that has expired, belongs to another device, or was used with too many wrong account keys.</summary>
    public void CheckKey(Request form)
    {
        var tries = Store.First<int?>($"""
            SELECT tries FROM request WHERE token_hash = {Secret.Hash(form["request_key"])} AND kind = 'key' AND device_id = {form["device_id"]}
            AND expires_at > {desk.Now}
            """) ?? throw new Refusal(VellErrorCode.AuthAccessDenied);
        if (tries >= MostWrongKeys) throw new Refusal(VellErrorCode.AccountLocked);
    }

    public void CountWrongKey(Request form) =>
        Store.Run($"UPDATE request SET tries = tries + 1 WHERE token_hash = {Secret.Hash(form["request_key"])}");

    /// <summary>Remembers the account that was made with a key.</summary>
    public void UseKey(Request form, long account) =>
        Store.Run($"UPDATE request SET about = {account} WHERE token_hash = {Secret.Hash(form["request_key"])} AND kind = 'key'");

    /// <summary>The account that was made with this key.</summary>
    public long? MadeWith(Request form) =>
        Store.First<long?>($"SELECT about FROM request WHERE token_hash = {Secret.Hash(form["request_key"])} AND kind = 'key' AND about <> ''");

    /// <summary>Whether an IP address may cause another request to a third party: each text message costs money, and Google blocks frequent callers.</summary>
    public bool MayAsk(Request form) => form.IsFromHere || addresses.TryTake(form.From);

    /// <summary>Sends a code; returns the token that must come with it. A phone that soon asks again gets the same token, and no second code.</summary>
    /// <param name="device">Empty for a browser, which has no device id.</param>
    public string Send(Request form, string kind, string device, string to)
    {
        latest.RemoveAll(sent => sent.At <= desk.Now - pause);
        var justSent = Store.All<string>($"""
            SELECT token_hash FROM request
            WHERE about = {to} AND kind NOT IN ('key', 'google') AND tries <> {Used} AND at > {desk.Now - pause} AND expires_at > {desk.Now}
            """);
        var again = latest.Find(sent => (sent.Kind, sent.Device, sent.To) == (kind, device, to) && justSent.Contains(Secret.Hash(sent.Token))).Token;
        if (justSent.Count > 0) return again ?? throw new Refusal(VellErrorCode.CantSendCodeYet);
        var today = Store.First<(int ToNumber, int FromPhone)>($"""
            SELECT count(*) FILTER (WHERE about = {to}), count(*) FILTER (WHERE device_id = {device} AND device_id <> '') FROM request
            WHERE kind NOT IN ('key', 'google') AND at > {desk.Now.AddDays(-1)}
            """);
        if (Math.Max(today.ToNumber, today.FromPhone) >= CodesADay) throw new Refusal(VellErrorCode.CantSigninYet);
        if (!MayAsk(form)) throw new Refusal(VellErrorCode.CantSendCodeYet);
        var code = RandomNumberGenerator.GetInt32(10_000, 100_000).ToString(CultureInfo.InvariantCulture);
        var token = Add(kind, device, to, code, codeLife);
        if (device.Length > 0) latest.Add((desk.Now, kind, device, to, token));
        send(Digits.Mask(to), $"کد ورودت {Digits.Persian(code)} است. به کسی نگو، حتی اگر قسم بخورد شهروند است!");
        return token;
    }

    /// <summary>
    /// The number or address to which a code was sent, if the code is right. Until it expires, it works again for the same device, whose phone may have missed
    /// the answer. In a browser it works once.
    /// </summary>
    public string Take(string kind, string device, string token, string code)
    {
        var hash = Secret.Hash(token);
        var sent = Store.First<(string About, string Code, int Tries)?>($"""
            SELECT about, code_hash, tries FROM request WHERE token_hash = {hash} AND kind = {kind} AND device_id = {device} AND expires_at > {desk.Now}
            """) ?? throw new Refusal(VellErrorCode.InvalidAuthRequest);
        if (sent.Tries >= MostTries) throw new Refusal(VellErrorCode.InvalidAuthRequest);
        if (sent.Code != Secret.Hash(token + Digits.Plain(code)))
        {
            Store.Run($"UPDATE request SET tries = tries + 1 WHERE token_hash = {hash} AND tries <> {Used}");
            throw new Refusal(VellErrorCode.AuthenticationCodeFailed) { KeepsChanges = true };
        }
        // The row stays, because used codes count towards the day's limit.
        if (device.Length > 0) Store.Run($"UPDATE request SET tries = {Used} WHERE token_hash = {hash}");
        else Store.Run($"UPDATE request SET expires_at = {desk.Now} WHERE token_hash = {hash}");
        return sent.About;
    }

    /// <summary>Ends the codes and proofs of a device, so that the next person who uses it can't get in by them.</summary>
    public void Forget(string device) => Store.Run($"UPDATE request SET expires_at = {desk.Now} WHERE device_id = {device} AND expires_at > {desk.Now}");

    /// <summary>A token for a person who has already proven his address.</summary>
    public string IssueProof(string who) => Add("google", "", who, "", codeLife);

    /// <summary>The proven address. From then on the proof works only for this device.</summary>
    public string? TakeProof(string token, string device) => Store.All<string>($"""
        UPDATE request SET device_id = {device}
        WHERE token_hash = {Secret.Hash(token)} AND kind = 'google' AND device_id IN ('', {device}) AND expires_at > {desk.Now} RETURNING about
        """).FirstOrDefault();
}

static class Digits
{
    /// <summary>Replaces Persian and Arabic digits by ASCII ones.</summary>
    public static string Plain(string text) => string.Concat(text.Select(static c => c switch
    {
        >= '۰' and <= '۹' => (char)('0' + c - '۰'),
        >= '٠' and <= '٩' => (char)('0' + c - '٠'),
        _ => c,
    }));

    /// <summary>A phone number in its stored form, such as 09121234567.</summary>
    public static string Phone(string typed)
    {
        var digits = string.Concat(Plain(typed).Where(char.IsAsciiDigit));
        if (digits.StartsWith("0098", StringComparison.Ordinal)) digits = digits[4..];
        else if (digits.StartsWith("98", StringComparison.Ordinal)) digits = digits[2..];
        digits = digits.TrimStart('0');
        return digits.Length == 10 && digits[0] == '9' ? "0" + digits : throw new Refusal(VellErrorCode.InvalidPhoneNumber);
    }

    /// <summary>A number or address with its middle hidden.</summary>
    public static string Mask(string to) => to.Length > 8 ? $"{to[..4]}•••{to[^4..]}" : "•••";

    public static string Persian(string digits) => string.Concat(digits.Select(static digit => (char)('۰' + digit - '0')));
}
