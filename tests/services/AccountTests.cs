using System.Text;
using System.Text.RegularExpressions;
using Tarnwick.Lobby;
using Tarnwick.Scenes;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>A player manages his account by touches, from the lobby to the sign-in page and back.</summary>
public sealed partial class AccountTests : IDisposable
{
    readonly Doorstep at;
    string page = "";
    bool isHeard = true;

    public AccountTests()
    {
        at = new(before: phone => phone.Do(() => phone.Use<Device>(new Browser(this))));
        at.EnterAsGuest();
    }

    public void Dispose() => at.Dispose();

    string Id => at.Phone.Scenes.Find<PublicData>()!.dataHandler.Text(PublicDataKeys.UniqId);

    bool IsOpen => at.Seen<AccountWindow>().Any(static window => window.IsVisible);

    void Open(CompleteProfileStep step)
    {
        at.Phone.Do(() => MasterJobManager.DoJob(new MasterJobShowCompleteProfile(step)).Detach(this));
        at.Clock.Run(.1);
    }

    void Write(string field, string text) =>
        at.Phone.Do(() => at.Seen<TextInput>().First(input => input.Name == field).Text = text);

    /// <summary>Submits a number or a code, and waits for the text that follows.</summary>
    void Send(string field, string text, string button, string then)
    {
        Write(field, text);
        at.Tap(button);
        at.Until(() => at.Reads(then));
    }

    void CloseMessage()
    {
        at.Clock.Ask(at.Phone, new MasterJobHidePopup(PopupGroupName.Message));
        at.Clock.Run(.5);
    }

    [Fact]
    public void AnAccountIsLinkedToANumberAndRecoveredByIt()
    {
        var id = Id;
        Open(CompleteProfileStep.PhoneNumber);
        Assert.False(at.Seen<AccountForm>().Single().buttonLogOut.Active);
        at.Tap("Link number");
        Send("Phone number", "۰۹۱۲", "Send code", "با این شماره نشد");
        CloseMessage();
        Send("Phone number", "۰۹۱۲۱۲۳۴۵۶۷", "Send code", "آن را به 09121234567");
        Send("Code", "111", "Confirm code", "این کد درست نیست");
        Send("Code", "00000", "Confirm code", "این کد درست نیست");
        Write("Code", at.House.Code);
        at.Tap("Confirm code");
        at.Until(() => !IsOpen);

        Open(CompleteProfileStep.PhoneNumber);
        Assert.True(at.Reads("09121234567"));
        at.Tap("Log out");
        at.Clock.Run(.5);
        at.Phone.Do(() => at.Phone.The<Input>().TapOn(at.Seen<Button>().First(static button => button.Text == "بیرون می‌روم")));
        at.Until(() => at.Scene == LoginScene.Name);

        at.Tap("Sign in");
        at.Tap("By number");
        // By now the phone's request key has expired, and it must get a new one by itself.
        at.House.Now = at.House.Now.AddMinutes(11);
        Send("Phone number", "09121234567", "Send code", "آن را به 09121234567");
        Write("Code", at.House.Code);
        at.Tap("Confirm code");
        at.TellBirthday();
        at.Until(() => at.Scene == LobbyScene.Name);
        Assert.Equal(id, Id);
        Assert.Empty(at.Errors);
    }

    [Fact]
    public void APhoneCanSwitchToItsOwnersOtherAccount()
    {
        var old = at.House.Guest("حساب قدیم");
        var token = old.Get("RequestToAuthenticateDevice", ("phone_number", "09121234567"))["request_token"]!;
        old.Get("CompleteDeviceAuth", ("request_token", token), ("code", at.House.Code));
        at.House.Now = at.House.Now.AddMinutes(3);

        Open(CompleteProfileStep.PhoneNumber);
        at.Tap("Link number");
        Send("Phone number", "09121234567", "Send code", "این شماره صاحب دارد");
        CloseMessage();
        at.Tap("Another account");
        Send("Phone number", "09121234567", "Send code", "آن را به 09121234567");
        // Another code can be requested once the backend allows it.
        at.Clock.Run(119);
        Assert.False(at.Find("Send again")!.Interactable);
        at.Clock.Run(2);
        at.House.Now = at.House.Now.AddMinutes(2);
        var first = at.House.Code;
        at.Tap("Send again");
        at.Until(() => at.House.Code != first);
        at.Clock.Run(.5);
        Write("Code", at.House.Code);
        at.Tap("Confirm code");
        at.Until(() => at.Scene == LobbyScene.Name && Id == old.Id && !IsOpen);
        Assert.Empty(at.Errors);
    }

    [Fact]
    public void APlayerWhoNeedsANumberCanAddItAtOnce()
    {
        at.Phone.Do(() => MasterJobManager.DoJob(new MasterJobCheckLocalAccessForFeature(FeatureName.ENTER_SOCIAL, ShowResponse: true)).Detach(this));
        at.Until(() => at.Find("Send code") is not null);
        at.Tap("Another account");
        at.Tap("Lost account");
        at.Until(() => page.EndsWith("/lost-account"));
        at.Tap("Back");
        at.Until(() => !IsOpen);
    }

    [Fact]
    public void OnlyCompletingTheProfileContinuesToTheFriends()
    {
        bool? arrived = null;
        async Task Leave() => arrived = await new Gates(FeatureName.ENTER_SOCIAL, ReportJobName.LIMIT_ACCESS_SOCIAL_FEATURE).Pass();
        void Go()
        {
            at.Phone.Do(() => Leave().Detach(this));
            at.Until(() => IsOpen);
        }
        Go();
        at.Tap("Back");
        at.Until(() => arrived == false);

        Go();
        Send("Phone number", "09121234567", "Send code", "آن را به 09121234567");
        Write("Code", at.House.Code);
        at.Tap("Confirm code");
        at.TellBirthday();
        at.Until(() => arrived == true);
        Assert.False(IsOpen);
        Assert.Empty(at.Errors);
    }

    [Fact]
    public void OnlyGrantingTheMicrophoneContinuesToTheTable()
    {
        bool? arrived = null;
        async Task Leave() => arrived = await new Gates(FeatureName.NONE) { IsForTalk = true }.Pass();
        void Go()
        {
            (isHeard, arrived) = (false, null);
            at.Phone.Do(() => Leave().Detach(this));
            at.Until(() => at.Reads("صدایت به میز نمی‌رسد"));
            at.Clock.Run(2);
            Assert.Null(arrived);
        }
        Go();
        at.Phone.Do(() => at.Phone.The<Input>().TapOn(at.Seen<Button>().First(static button => button.Text == "بعداً")));
        at.Until(() => arrived == false);
        at.Clock.Run(1);
        Go();
        isHeard = true;
        at.Until(() => arrived == true && !at.Reads("صدایت به میز نمی‌رسد"));
    }

    [Fact]
    public void TheSettingsShowALinkedNumberAtOnce()
    {
        foreach (var button in (string[])["Me", "Settings", "BindAccount", "Link number"]) at.Tap(button);
        Send("Phone number", "09121234567", "Send code", "آن را به 09121234567");
        Write("Code", at.House.Code);
        at.Tap("Confirm code");
        at.Until(() => !IsOpen && at.Reads("حسابت امن است"));
        at.Tap("Account");
        at.Until(() => IsOpen);
        Assert.Empty(at.Errors);
    }

    [Fact]
    public void AGoogleAccountIsLinkedInTheBrowser()
    {
        Open(CompleteProfileStep.PhoneNumber);
        at.Tap("Link Google");
        at.Until(() => !IsOpen);
        at.Clock.Run(1);
        Open(CompleteProfileStep.PhoneNumber);
        Assert.True(at.Reads("mahsa@example.com"));
        Assert.True(at.Seen<AccountForm>().Single().buttonLogOut.Active);
        Assert.Empty(at.Errors);
    }

    /// <summary>Leap years of the Persian calendar aren't those of the Gregorian.</summary>
    [Theory]
    [InlineData(1379, 12, 30, true)]
    [InlineData(1380, 12, 30, false)]
    [InlineData(1380, 7, 31, false)]
    [InlineData(1380, 6, 31, true)]
    public void ABirthdayMustBeAValidDate(int year, int month, int day, bool isOne)
    {
        Open(CompleteProfileStep.Age);
        var form = at.Seen<BirthDateForm>().Single();
        at.Phone.Do(() =>
        {
            (form.Day.Value, form.Month.Value) = (day, month);
            Assert.False(form.buttonConfirm.Interactable);
            // The test's year is 1404; the first year in the list is ten years earlier.
            form.Year.Value = 1394 - year + 1;
        });
        at.Tap("Confirm birthday");
        at.Clock.Run(1);
        Assert.Equal((!isOne, !isOne), (form.textError.Active, IsOpen));
        var profile = at.Clock.Await(at.Phone, VellApi.GetProfile)!.Display;
        Assert.Equal(isOne ? (FormattableString.Invariant($"{year}-{month}-{day}"), 1404 - year) : ("", 20), (profile.BirthDate, profile.Age));
    }

    [GeneratedRegex("name=\"token\" value=\"(.*?)\"")]
    private static partial Regex Token { get; }

    /// <summary>A browser whose owner completes the page and returns to the phone.</summary>
    sealed class Browser(AccountTests test) : Device
    {
        public override bool HasPermission(string permission) => test.isHeard;

        protected override bool Open(Uri link)
        {
            test.page = link.AbsolutePath;
            var asked = System.Web.HttpUtility.ParseQueryString(link.Query);
            if (asked["redirect_uri"] is not { } home) return true;
            (string, object)[] way = [("redirect_uri", home), ("state", asked["state"]!), ("mail", "Mahsa@example.com")];
            var page = House.Content.Paths["GoogleAuth"];
            var token = Token.Match(Encoding.UTF8.GetString(test.at.House.Send(page, way).Body)).Groups[1].Value;
            var back = test.at.House.Send(page, [.. way, ("token", token), ("code", test.at.House.Code)]).Location!;
            GameProcess.Current.Outside(async () =>
            {
                using var http = new HttpClient();
                await http.GetStringAsync(back);
            }).Detach(this);
            return true;
        }
    }
}
