namespace Tarnwick.Lobby;

/// <summary>Lists the player's gift codes. A touch copies one.</summary>
public sealed class GiftCodeTap(GiftCodePage page, WardrobeWindow window) : BaseTab(page)
{
    public override void Active()
    {
        EventTracerExtensions.AddEvent("Tap GiftCode tab in customization");
        base.Active();
        LoadGiftCodes().Detach(window);
    }

    public override void InActive()
    {
        window.Note.Clear();
        base.InActive();
    }

    async Task LoadGiftCodes()
    {
        // Friends may have used some of them.
        await MasterJobManager.DoJob(new MasterJobSyncInventoryAndCurrency());
        var codes = (await MasterJobManager.DoJob(new MasterJobGetUserItems("giftcode"))).Items;
        if (page.IsHidden) return;
        page.Codes.DestroyChildrenNow();
        foreach (var item in codes)
        {
            var line = new UiContentGiftCodeSlot(item);
            line.Pressed = () => Copy(line);
            page.Codes.Add(line);
        }
        if (codes.Length == 0) window.Note.Empty("کد هدیه‌ای نداری", "از بازارچه بخر و به دوستت بده؛ هر کد یک بار باز می‌شود.");
    }

    void Copy(UiContentGiftCodeSlot line)
    {
        if (line.Code.Length == 0) return;
        GameProcess.Current.The<Clipboard>().Text = line.Code;
        window.Say(line, "کپی شد");
    }
}
