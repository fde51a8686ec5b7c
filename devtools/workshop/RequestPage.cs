using System.Diagnostics;
using System.Reflection;
using static Tarnwick.Devtools.GalleryPage;

namespace Tarnwick.Devtools;

/// <summary>Sends all requests that need no parameters, with this phone's account.</summary>
sealed class RequestPage
{
    static readonly MethodInfo[] requests =
    [
        .. typeof(VellApi).GetMethods(BindingFlags.Public | BindingFlags.Static)
            .Where(static method => method.GetParameters().Length == 0
                && (method.Name.StartsWith("Get", StringComparison.Ordinal) || method.Name.StartsWith("Sync", StringComparison.Ordinal))
                && method.ReturnType is { IsGenericType: true } answer && answer.GetGenericArguments()[0].IsAssignableTo(typeof(IVellAnswer)))
            .OrderBy(static method => method.Name, StringComparer.Ordinal),
    ];

    readonly Column card;
    readonly Widget account;

    /// <param name="account">Signs the phone out, or lets it start as a new one.</param>
    public RequestPage(MasterWorkerTestLobbyHud account)
    {
        this.account = Card("این گوشی",
            new Button("حسابم را فراموش کن") { Name = "ForgetAccount", Style = Buttons.Quiet, Pressed = account.ForgetAccount },
            new Button("گوشی را از حساب جدا کن") { Name = "FreeDevice", Style = Buttons.Quiet, Pressed = account.DeActiveDeviceOnAccount },
            new Toggle("یک بازیکن دیگر") { Name = "RandomUniqId", Changed = MasterWorkerTestLobbyHud.UseRandomUniqId });
        var all = new Button("همه را بپرس") { Name = "AskAll", Style = Buttons.Second, Grow = 1 };
        var group = new TextInput { Name = "GroupId", Placeholder = "شناسه‌ی گروهی که به آن می‌پیوندد" };
        var (entry, download) = (new RequestLine("Login", SignIn), new RequestLine("Download", Download));
        var social = new RequestLine("Social", () => Connect(group.Text));
        RequestLine[] lines = [.. requests.Select(static question => new RequestLine(question.Name, () => Ask(question)))];
        all.Pressed = () => All().Detach(all);
        card = Card("پرسش‌ها", [entry, social, group, download, new Repeat(download), all, .. lines]);
        card.Spacing = 14;

        async Task All()
        {
            all.Interactable = false;
            foreach (var line in lines) await line.Run();
            all.Interactable = true;
        }
    }

    public Widget Compose() => Scrolled(card, account);

    static async Task<VellErrorCode> Ask(MethodInfo question)
    {
        var asked = (Task)question.Invoke(null, null)!;
        await asked;
        return ErrorOf((IVellAnswer)asked.GetType().GetProperty(nameof(Task<>.Result))!.GetValue(asked)!);
    }

    static VellErrorCode ErrorOf(IVellAnswer answer) => answer.Success ? VellErrorCode.Ok : answer.ErrorCode;

    /// <summary>Signs in; a phone without an account gets one.</summary>
    static async Task<VellErrorCode> SignIn()
    {
        var answer = ErrorOf(await VellApi.Login());
        return answer == VellErrorCode.NotSignedUp ? ErrorOf(await VellApi.SignUp($"کارگاه {GameProcess.Current.Random.Next(1000, 10000)}")) : answer;
    }

    /// <summary>Downloads a recording. Players who aren't involved in the report are refused, which also shows that the request works.</summary>
    static async Task<VellErrorCode> Download() => ErrorOf(await VellApi.GetAudioFileInPath($"{DataBaseManager.Urls.BaseUrl}report/Clip", "44"));

    /// <summary>Opens the phone's connection for news from friends if necessary, and joins a group if one is named.</summary>
    static async Task<VellErrorCode> Connect(string group)
    {
        // Without permission the connection would never open.
        if (ErrorOf(await VellApi.OpenSocialLine()) is not VellErrorCode.Ok and var refusal) return refusal;
        if (GameProcess.Current.Scenes.Find<MasterWorkerSocialApi>() is not { } line) return VellErrorCode.BackendProblem;
        line.Restart();
        var end = GameProcess.Current.Time + 5;
        await Wait.Until(() => line.IsConnected || GameProcess.Current.Time > end);
        if (!line.IsConnected) return VellErrorCode.PostFailed;
        return group.Length > 0 ? ErrorOf(await VellApi.GroupRequest("Join", group)) : VellErrorCode.Ok;
    }
}

/// <summary>A request with its last result and duration.</summary>
sealed class RequestLine : Row
{
    readonly Label outcome = new("—") { Style = Styles.Small, Side = TextSide.End };
    readonly Func<Task<VellErrorCode>> request;
    bool isAsking;

    public RequestLine(string name, Func<Task<VellErrorCode>> request) : base(name)
    {
        (this.request, Style, Spacing) = (request, Panels.Well with { Padding = new(28, 14) }, 12);
        Children =
        [
            new Label(name) { Style = Styles.Small with { Colour = Palette.Cream }, Grow = 1, MaxLines = 1, AsWritten = true }, outcome,
            new Button { Name = $"Ask {name}", Style = Buttons.Corner, Icon = "icons/play", Pressed = () => Run().Detach(this) },
        ];
    }

    public string Outcome => outcome.Text;

    public async Task Run()
    {
        if (isAsking) return;
        isAsking = true;
        (outcome.Text, outcome.Colour) = ("…", Palette.CreamMuted);
        var watch = Stopwatch.StartNew();
        var told = VellErrorCode.PostFailed;
        try { told = await request(); }
        finally
        {
            isAsking = false;
            outcome.Text = $"{told}، {watch.ElapsedMilliseconds} ms";
            outcome.Colour = told == VellErrorCode.Ok ? Palette.TurquoiseLight : Palette.PomegranateLight;
        }
    }
}

/// <summary>Repeats a request while it is switched on and visible.</summary>
sealed class Repeat : Toggle
{
    const double frequency = 1;

    public Repeat(RequestLine line) : base($"{line.Name}، هر ثانیه یک بار")
    {
        (Name, Components) = ("Repeat", [new Beat(this, line)]);
    }

    sealed class Beat(Toggle on, RequestLine line) : Component
    {
        protected override void OnEnabled() => Run(async me =>
        {
            while (true)
            {
                await me.Until(() => on.IsOn);
                await line.Run();
                await me.Seconds(frequency);
            }
        });
    }
}
