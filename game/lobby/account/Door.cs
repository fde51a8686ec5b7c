namespace Tarnwick.Lobby;

/// <summary>The sign-in page: the host behind his counter, with the present page on it.</summary>
public sealed class Door : View
{
    public Door() : base("Door")
    {
        // Nothing behind it can be used, so that Enter is meant for the door.
        Anchor = Anchor.Fill;
        TouchPasses = false;
        signUpInfo = new(Rules);
        GoogleForm = new("چه صدایت کنیم؟", Rules, GoogleBack);
        signupWithGoogle = new("Sign up with Google", GoogleForm);
        BirthDate = new("Birthday", BirthDateForm, BirthDateLater);
        NumberForm = new(
            "شماره‌ات را بنویس", $"{Connection.CodeComes} تا بدانیم خودتی.", "اگر شماره‌ات را دیگر نداری، با گوگل بیا.", NumberGoogle, NumberBack);
        recoveryStep1 = new("Number", NumberForm);
        recoveryStep2 = new("Code", CodeForm);
        forceSigninStep2 = new("Code of the phone", ForceCodeForm);
        var counter = new Counter(
            signUpInfo, signInInfo, Introduction, recoveryStep1, recoveryStep2, forceSigninStep1Info, forceSigninStep2, signupWithGoogle,
            BirthDate, Closed);
        if (MasterWorkerAssetBundle.GetAssetBundle()?.People is [var host, ..]) counter.Person = host;
        Children = [counter];
    }

    public HouseRules Rules { get; } = new();
    public TabAuthenticationSignupInfo signUpInfo { get; }
    public TabAuthenticationLoginSelectInfo signInInfo { get; } = new();
    public Introduction Introduction { get; } = new();
    public TabAuthenticationForceSigninStep1Info forceSigninStep1Info { get; } = new();
    public DoorPage forceSigninStep2 { get; }
    public CodeForm ForceCodeForm { get; } = new();
    public DoorPage recoveryStep1 { get; }
    public PhoneNumberForm NumberForm { get; }
    public Button NumberGoogle { get; } = new("با گوگل") { Name = "Google instead", Style = Buttons.Quiet, Grow = 1 };
    public Button NumberBack { get; } = new("برگردیم") { Name = "Back from number", Style = Buttons.Quiet, Grow = 1 };
    public DoorPage recoveryStep2 { get; }
    public CodeForm CodeForm { get; } = new();
    public DoorPage signupWithGoogle { get; }
    public SignupForm GoogleForm { get; }
    public Button GoogleBack { get; } = new("برگردیم") { Name = "Back from Google", Style = Buttons.Quiet, Grow = 1 };
    public DoorPage BirthDate { get; }
    public BirthDateForm BirthDateForm { get; } = new();
    public Button BirthDateLater { get; } = new("بعداً می‌گویم") { Name = "Birthday later", Style = Buttons.Quiet };
    public ClosedDoor Closed { get; } = new();
}

/// <summary>Shown while nobody can sign in.</summary>
public sealed class ClosedDoor : DoorPage
{
    readonly Label why = Hint("");
    string? reason;

    public ClosedDoor() : base("Closed door") => Fill(Title("هنوز نشد بیایی تو"), why, UpdateProgram, TryAgain, SignIn);

    public Button UpdateProgram { get; } = new("تازه‌اش می‌کنم") { Name = "Renew program", Style = Buttons.Primary, Active = false };
    public Button TryAgain { get; } = new("دوباره امتحان کن") { Name = "Try again", Style = Buttons.Primary };
    public Button SignIn { get; } = new("قبلاً آمده‌ام") { Name = "Sign in instead", Style = Buttons.Quiet };

    /// <summary>Tells the player that his program or its bundle is out of date.</summary>
    /// <param name="renew">Opens the download page for the program; null if only the bundle is out of date.</param>
    public void Refuse(Action? renew)
    {
        SignIn.Active = false;
        if (renew is null) return;
        UpdateProgram.Pressed = renew;
        UpdateProgram.Active = true;
        TryAgain.Style = Buttons.Quiet;
        reason = "برنامه‌ات قدیمی است و با بقیه جور درنمی‌آید. تازه‌اش کن و دوباره در بزن.";
    }

    /// <summary>Tells the player that his program is newer than the host's.</summary>
    public void RefuseNewer()
    {
        SignIn.Active = false;
        reason = "نسخه‌ی تو از این قهوه‌خانه جلوتر است. به صاحبش بگو برنامه‌اش را تازه کند و دوباره در بزن.";
    }

    /// <param name="isHeard">Whether the backend has answered, so that it can't be the internet.</param>
    public void Open(bool isHeard)
    {
        why.Text = reason
            ?? (isHeard ? "یک بار دیگر در بزن. اگر نشد، با شماره یا گوگل وارد شو." : Connection.Silence ?? "اینترنتت را ببین و یک بار دیگر در بزن.");
        Show();
    }
}
