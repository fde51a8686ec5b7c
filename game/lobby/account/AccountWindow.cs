namespace Tarnwick.Lobby;

/// <summary>The window for the player's account: a figure behind a counter, and one page after another on it.</summary>
public sealed class AccountWindow : LobbyWindow
{
    const int Bookkeeper = 1;

    public AccountWindow() : base("Account", "حساب من", hasSide: false)
    {
        RequestForm = new(
            "شماره‌ات چند است؟", $"{Connection.CodeComes} تا بدانیم مال خودت است. جایی نشانش نمی‌دهیم.", "کمی صبر کن و دوباره امتحان کن.",
            buttonGotoRecoveryTab);
        RecoveryForm = new(
            "شماره‌ی آن حسابت چند است؟",
            $"{Connection.CodeComes} و این گوشی را به همان حساب می‌بریم. حسابی که الان داری، اگر شماره یا گوگل نداشته باشد، گم می‌شود.",
            "اگر شماره‌اش را دیگر نداری، همین پایین بگو.", buttonGotoAuth, buttonAlreadyHaveAccount);
        Select = new DoorPage("Proofs", SelectForm);
        Request = new DoorPage("Own number", RequestForm);
        RequestCode = new DoorPage("Code for own number", RequestCodeForm);
        Recovery = new DoorPage("Number of another account", RecoveryForm);
        RecoveryCode = new DoorPage("Code for another account", RecoveryCodeForm);
        BirthDate = new DoorPage("Birthday", BirthDateForm);
        var counter = new Counter(Select, Request, RequestCode, Recovery, RecoveryCode, BirthDate) { Taken = Frame.Side };
        Body.MaxSize = LobbyLooks.Spread;
        if (MasterWorkerAssetBundle.GetAssetBundle()?.People is { Count: > Bookkeeper } people) counter.Person = people[Bookkeeper];
        Body.Add(counter);
    }

    public View Select { get; }
    public View Request { get; }
    public View RequestCode { get; }
    public View Recovery { get; }
    public View RecoveryCode { get; }
    public View BirthDate { get; }

    public AccountForm SelectForm { get; } = new();
    public PhoneNumberForm RequestForm { get; }
    public CodeForm RequestCodeForm { get; } = new();
    public PhoneNumberForm RecoveryForm { get; }
    public CodeForm RecoveryCodeForm { get; } = new();
    public BirthDateForm BirthDateForm { get; } = new();

    public Button buttonGotoRecoveryTab { get; } = new("حساب دیگری دارم") { Name = "Another account", Style = Buttons.Quiet, Grow = 1 };
    public Button buttonGotoAuth { get; } = new("نه، همین حساب") { Name = "This account", Style = Buttons.Quiet, Grow = 1 };
    public Button buttonAlreadyHaveAccount { get; } = new("شماره‌اش را ندارم") { Name = "Lost account", Style = Buttons.Quiet, Grow = 1 };
}
