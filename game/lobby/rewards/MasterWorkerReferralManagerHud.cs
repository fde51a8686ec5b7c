namespace Tarnwick.Lobby;

/// <summary>Shows the rewards for invited friends, and asks new players who invited them.</summary>
public sealed class MasterWorkerReferralManagerHud(ReferralWindow view) : MasterWorkerAsync
{
    static readonly Refusal unknown = new("CantAddReferral") { Group = "Lobby" };

    readonly Errand errand = new();

    /// <summary>All refusals of a code give the same message, because the player can only ask his friend for the code again.</summary>
    readonly Errand registration = new(static error => (error == VellErrorCode.PostFailed ? Refusal.Of(error) : unknown).Tell());

    public override Task ActiveMasterWorker()
    {
        view.AddReferral.SendCode = async code =>
        {
            if (!await registration.Run(this, () => VellApi.AddReferral(code))) return false;
            await MasterJobManager.DoJob(new MasterJobSyncGiftData());
            Sync().Detach(this);
            return true;
        };
        view.buttonFinalReward.Pressed = () => Claim(VellApi.ClaimReferralFinalReward).Detach(this);
        return Task.CompletedTask;
    }

    public void Show()
    {
        EventTracerExtensions.AddEvent("Tap Refferal Tab in Profile");
        view.Show();
        Sync().Detach(this);
    }

    Task Sync() => view.Load(VellApi.GetReferrals, answer => Show(answer.Info!).Detach(this));

    async Task Show(ReferralInfo info)
    {
        var final = await Goods.Find(info.FinalRewardItemId);
        view.Show(info, final is null ? "" : Goods.Name(final, info.FinalRewardAmount.ToInt()), await Goods.Look(final),
            step => Claim(() => VellApi.ClaimReferralStepReward(step)).Detach(this));
        view.buttonCopy.Pressed = () => Copy("Tap copy in Refferal", info.ReferralCode);
        view.buttonShare.Pressed = () => Share(info.ReferralCode).Detach(this);
    }

    /// <summary>Copies the code to the clipboard.</summary>
    void Copy(string what, string text)
    {
        EventTracerExtensions.AddEvent(what);
        Process.The<Clipboard>().Text = text;
        Toast.Say(view, "کپی شد");
    }

    async Task Share(string code)
    {
        var links = await VellApi.GetLink() ?? [];
        // At the host's own computer, the services' address would lead each friend to his own.
        var lines = new[] { "Share_Ref_Text", "Share_Ref_LinkUrl" }.Select(tag => Array.Find(links, link => link.Tag == tag)?.Url).OfType<string>()
            .Where(static line => !Uri.TryCreate(line, UriKind.Absolute, out var address) || !address.IsLoopback);
        Copy("Tap invite in Refferal", string.Join('\n', [code, .. lines]));
    }

    async Task Claim<T>(Func<Task<T>> claim) where T : struct, IVellAnswer
    {
        await errand.Run(this, claim);
        // The reward may be waiting even if the answer was lost.
        await MasterJobManager.DoJob(new MasterJobSyncGiftData());
        await Sync();
    }
}
