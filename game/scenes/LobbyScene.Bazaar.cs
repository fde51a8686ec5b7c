namespace Tarnwick.Scenes;

// The bazaar: free gifts, the shop and payments.
public sealed partial class LobbyScene
{
    readonly WheelWindow wheel = new();

    /// <summary>Daily reward, wheel, gifts.</summary>
    void BindRewards()
    {
        var (posters, calendar) = (new PosterView(), new DailyWindow());
        var (gifts, roulette, daily) = (new MasterWorkerGiftHud(), new MasterWorkerRouletteHud(wheel), new MasterWorkerDailyRewardHud(calendar));
        var cooldowns = new MasterWorkerCoolDownsHud(
            new("FreeGold", shortage.View.buttonFreeGold, "یک دست مهمان ما"), new("FreeFirstSpinnerTicket", wheel.Free, "یک بلیت هم مهمان ما"));
        Open(wheel, ShowWheel, bazaarButtons, "چرخ شانس", "icons/wheel");
        Open(calendar, daily.Show, bazaarButtons, "هدیه‌ی هر روز", "icons/calendar");
        windows.Add(posters);

        void Renew() => cooldowns.SyncCoolDowns().Detach(cooldowns);
        shortage.onSyncCooldownsEvent.Add(Renew);
        roulette.onFreeEnergyGotEvent.Add(Renew);
        roulette.onSpinEndsEvent.Add(() => gifts.CheckGift().Detach(gifts));

        var (tickets, days) = (bazaarButtons[0], bazaarButtons[1]);
        wheel.TicketsChanged = count => Count(tickets, count);
        daily.hint = count => Count(days, count);
        huds.AddRange([new MasterWorkerAdsHandler(posters), cooldowns, gifts, roulette, daily]);

        void ShowWheel()
        {
            Renew();
            roulette.ShowView().Detach(roulette);
        }

        // The menu's tab shows the number too.
        void Count(MenuButton button, int count)
        {
            button.Waiting = count;
            bar.Tabs[Bazaar].Waiting = tickets.Waiting + days.Waiting;
        }
    }

    /// <param name="store">Fills the page when it is first shown.</param>
    BazaarPage BindStore(out MasterWorkerStore store)
    {
        var (iap, code) = (new MasterWorkerIap(), new GiftCodeSheet());
        var restore = new RestoreSheet(() => iap.PurchaseGuid().Detach(iap));
        // The button calls the sheet's own Open, which opens it by name.
        AddButton(code.Name, code.Open, bazaarButtons, "کد هدیه", "icons/gift");
        Open(code);
        Open(restore, restore.Open, bazaarButtons, "خریدم نرسید", "icons/question");
        var page = new BazaarPage(bazaarButtons);
        store = new(page);
        huds.AddRange([iap, store, new MasterWorkerOfferHud(page.Offers)]);
        return page;
    }
}
