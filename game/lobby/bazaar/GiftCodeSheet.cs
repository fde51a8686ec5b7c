namespace Tarnwick.Lobby;

public sealed class GiftCodeSheet() : FormSheet("GiftCode", "کد هدیه", "کدی داری؟ بنویس ببینیم چه در آن است.", "کد", "بازش کن")
{
    public void Open()
    {
        EventTracerExtensions.AddEvent("Tab Show Gift Code btn");
        input.Text = "";
        UiControllerApi.OpenUIController("GiftCode", "Main", instant: false).Detach(Name);
    }

    protected override void Cancelled()
    {
        EventTracerExtensions.AddEvent("Tab Hide Gift Code btn");
        UiControllerApi.CloseUIController("GiftCode", "Main", instant: false).Detach(Name);
    }

    protected override async Task<bool> Confirmed(string typed)
    {
        EventTracerExtensions.AddEvent("Tap Gift code btn");
        var answer = await Waiting.For(() => VellApi.ClaimGiftCode(typed));
        switch (answer.ErrorCode)
        {
            case VellErrorCode.Ok when answer.Success:
                EventTracerExtensions.AddEvent("Claim a Gift by gift code", "Code", typed);
                break;
            case VellErrorCode.InvalidGiftCode or VellErrorCode.GiftCodeUsedBefore or VellErrorCode.AccessLimited:
                await Popups.Tell("Store", $"{answer.ErrorCode}");
                break;
            case VellErrorCode.PostFailed: await MasterWorkerIap.TellUnreachable(); break;
            default: await Popups.Tell("Store", "IllegalRequest"); break;
        }
        // If the first answer was lost, the code is used up but its gift is waiting.
        if (answer.Success || answer.ErrorCode is VellErrorCode.PostFailed or VellErrorCode.GiftCodeUsedBefore)
            await MasterJobManager.DoJob(new MasterJobSyncGiftData());
        return answer.Success;
    }
}
