using System.Security.Cryptography;

namespace Tarnwick.Services.Api;

/// <summary>Signing up, in and out. A phone proves its identity by an account id that belongs to its device id.</summary>
sealed class SignIn(Desk desk, OneTimeCodes codes, GoogleAccounts google, DisplayNames names, Profiles profiles)
{
    const int LongestId = 100;
    const string ToAccount = "account", ToNumber = "number";

    /// <summary>Limits for each IP address. Many players may share one, and behind a proxy all do.</summary>
    readonly Allowance<string> requests = new(atOnce: 300, TimeSpan.FromSeconds(1), desk.Time), accounts = new(atOnce: 50, TimeSpan.FromMinutes(5), desk.Time);

    ApiStore Store => desk.Store;

    public object Knock(Request form)
    {
        var (device, key) = (Device(form), form["auth_key"]);
        if (!form.IsFromHere) requests.Take(form.From);
        var known = Find(device) ?? (Rename(device, key) ? Find(device) : null);
        var status =
            known is { SignedOut: false } active && active.Key == Secret.Hash(key) ? "Active Account"
            : known is not null ? "Assign To Account"
            : key is "" or "-1" ? "New Device"
            : "Invalid Credentials";
        var phone = status == "Assign To Account" && known?.Phone is { } number ? Digits.Mask(number) : "";
        return new { device_status = new { status, detail = new { request_key = codes.IssueKey(device), phone_number = phone } } };
    }

    (string Key, bool SignedOut, string? Phone)? Find(string device) => Store.First<(string, bool, string?)?>($"""
        SELECT auth_key_hash, signed_out, phone FROM device JOIN account ON account.id = account WHERE device_id = {device}
        """);

    /// <summary>
    /// Phones used to tell all services the id that they have at home. One that comes with its other id for the first time keeps its account if it has the key;
    /// the id alone is known to every host whom the player visits.
    /// </summary>
    bool Rename(string device, string key) =>
        Store.First<string>($"SELECT device_id FROM device WHERE auth_key_hash = {Secret.Hash(key)}") is { } former && Engine.Device.IdAway(former) == device
        && Store.Run($"UPDATE device SET device_id = {device} WHERE device_id = {former}") > 0;

    static string Device(Request form) =>
        form["device_id"] is { Length: > 0 and <= LongestId } device ? device : throw new Refusal(VellErrorCode.InvalidRequest);

    public object SignUp(Request form)
    {
        codes.CheckKey(form);
        if (SignedUpAs(form) is { } mine) return Enter(form, mine.Id);
        names.Check(form["display_name"]);
        return Begin(form, form["display_name"]);
    }

    /// <summary>The device's own account, if it has the name that is asked for: the phone missed the answer, and signs up again.</summary>
    Account? SignedUpAs(Request form) =>
        OwnerOf(Device(form)) is { } id && desk.Find(id) is var mine && mine.Name == form["display_name"] ? mine : null;

    /// <summary>Makes a guest's account, for which nothing has to be typed.</summary>
    public object SignUpByTutorial(Request form)
    {
        codes.CheckKey(form);
        if (codes.MadeWith(form) is { } mine && OwnerOf(Device(form)) == mine) return Enter(form, mine);
        return Begin(form, names.Free(DisplayNames.Guest));
    }

    public object SignUpWithGoogle(Request form)
    {
        codes.CheckKey(form);
        if (SignedUpAs(form) is { Google: not null } mine) return Enter(form, mine.Id);
        names.Check(form["display_name"]);
        var who = google.Take(form);
        if (OwnerOfGoogle(who) is not null) throw new Refusal(VellErrorCode.GoogleAlreadyAssigned);
        return Begin(form, form["display_name"], who);
    }

    /// <summary>The older sign-up, by the device alone, without a key.</summary>
    public object SignUpOld(Request form)
    {
        if (SignedUpAs(form) is { } mine) return Enter(form, mine.Id);
        if (OwnerOf(Device(form)) is not null) throw new Refusal(VellErrorCode.AccountAlreadySignedUp);
        names.Check(form["display_name"]);
        return Begin(form, form["display_name"]);
    }

    object Begin(Request form, string name, string? who = null)
    {
        if (!form.IsFromHere) accounts.Take(form.From);
        var start = desk.Content.Store.Start;
        var id = Store.Add($"""
            INSERT INTO account (unique_id, name, name_key, gender, age, google, social_key, visited_at, created_at, last_login_at)
            VALUES ({NewId()}, {name}, {DisplayNames.Key(name)}, {(form["gender"] == "Female" ? "Female" : "Male")}, {Math.Clamp(form.Int("age"), 0, 120)},
                {who}, {Secret.New()}, {DateTime.MinValue}, {desk.Now}, {desk.Now})
            """);
        desk.Book.ChangeBalance(id, Book.Gold, start.Gold, "start");
        desk.Book.ChangeBalance(id, Book.Gems, start.Gems, "start");
        codes.UseKey(form, id);
        return Enter(form, id);
    }

    /// <summary>Short enough to be told to friends, who enter it as their inviter's code.</summary>
    static string NewId() => RandomNumberGenerator.GetString("ABCDEFGHJKLMNPQRSTUVWXYZ23456789", 10);

    /// <summary>Moves the account to this device, with a new key.</summary>
    object Enter(Request form, long account)
    {
        var key = Secret.New();
        Store.Run($"""
            INSERT INTO device (device_id, account, auth_key_hash) VALUES ({Device(form)}, {account}, {Secret.Hash(key)})
            ON CONFLICT (device_id) DO UPDATE SET account = excluded.account, auth_key_hash = excluded.auth_key_hash, signed_out = 0
            """);
        return profiles.Bundle(account, key, form);
    }

    public object Direct(Request form)
    {
        codes.CheckKey(form);
        var account = Store.First<long?>($"""
            SELECT account FROM device WHERE device_id = {Device(form)} AND auth_key_hash = {Secret.Hash(form["auth_key"])} AND NOT signed_out
            """);
        if (account is { } id) return profiles.Bundle(id, form["auth_key"], form);
        codes.CountWrongKey(form);
        throw new Refusal(VellErrorCode.InvalidCredentials) { KeepsChanges = true };
    }

    public object Login(Request form) =>
        profiles.Bundle(OwnerOf(Device(form)) ?? throw new Refusal(VellErrorCode.NotSignedUp), null, form);

    long? OwnerOf(string device) => Store.First<long?>($"SELECT account FROM device WHERE device_id = {device} AND NOT signed_out");
    long? OwnerOfPhone(string phone) => Store.First<long?>($"SELECT id FROM account WHERE phone = {phone}");
    long? OwnerOfGoogle(string who) => Store.First<long?>($"SELECT id FROM account WHERE google = {who}");

    public object Request(Request form)
    {
        codes.CheckKey(form);
        return SendTo(form, Digits.Phone(form["phone_number"]));
    }

    /// <summary>Sends the code to the number of the device's own account.</summary>
    public object Force(Request form)
    {
        codes.CheckKey(form);
        return SendTo(form, Store.First<string>($"SELECT phone FROM device JOIN account ON account.id = account WHERE device_id = {Device(form)}")
            ?? throw new Refusal(VellErrorCode.CantLoginWithPhoneNumber));
    }

    public object Recover(Account me, Request form) => SendTo(form, Digits.Phone(form["phone_number"]));

    object SendTo(Request form, string phone)
    {
        if (OwnerOfPhone(phone) is null) throw new Refusal(VellErrorCode.PhoneNumberNotExist);
        return new { request_token = codes.Send(form, ToAccount, Device(form), phone) };
    }

    public object Complete(Request form)
    {
        var phone = codes.Take(ToAccount, Device(form), form["request_token"], form["code"]);
        return Enter(form, OwnerOfPhone(phone) ?? throw new Refusal(VellErrorCode.PhoneNumberNotExist));
    }

    static void RefuseOthers(Account me, long? owner, VellErrorCode error)
    {
        if (owner is { } other && other != me.Id) throw new Refusal(error);
    }

    public object BindPhone(Account me, Request form)
    {
        var phone = Digits.Phone(form["phone_number"]);
        RefuseOthers(me, OwnerOfPhone(phone), VellErrorCode.RepetitivePhoneNumber);
        return new { request_token = codes.Send(form, ToNumber, Device(form), phone) };
    }

    public object CompleteBinding(Account me, Request form)
    {
        var phone = codes.Take(ToNumber, Device(form), form["request_token"], form["code"]);
        RefuseOthers(me, OwnerOfPhone(phone), VellErrorCode.RepetitivePhoneNumber);
        Store.Run($"UPDATE account SET phone = {phone} WHERE id = {me.Id}");
        return Enter(form, me.Id);
    }

    public object? BindGoogle(Account me, Request form)
    {
        var who = google.Take(form);
        RefuseOthers(me, OwnerOfGoogle(who), VellErrorCode.GoogleAlreadyAssigned);
        Store.Run($"UPDATE account SET google = {who} WHERE id = {me.Id}");
        return null;
    }

    public object RecoverWithGoogle(Request form) =>
        Enter(form, OwnerOfGoogle(google.Take(form)) ?? throw new Refusal(VellErrorCode.GoogleAccountNotFound));

    /// <summary>A guest without a phone number and Google account could never come back, so he isn't signed out.</summary>
    public object? SignOut(Account me, Request form)
    {
        if (me.Phone is null && me.Google is null) return null;
        Store.Run($"UPDATE device SET signed_out = 1 WHERE device_id = {Device(form)}");
        codes.Forget(Device(form));
        return null;
    }

    /// <summary>Detaches the device from its account, so that the phone starts as a new one. A guest's account is lost by it.</summary>
    public object? Forget(Account me, Request form)
    {
        Store.Run($"DELETE FROM device WHERE device_id = {Device(form)}");
        codes.Forget(Device(form));
        return null;
    }
}
