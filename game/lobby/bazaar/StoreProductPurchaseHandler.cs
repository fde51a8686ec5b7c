using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>Sells for gems and gold.</summary>
public sealed class StoreProductPurchaseHandler : BasePurchaseHandler
{
    const int Tries = 3;

    public override bool Serves(StoreItem item) => true;

    public override async Task<PurchaseCallbackEnum> Purchase(StoreItem item, ItemObject definition)
    {
        if (await HasClass(item, definition)) return await TellOwned(item);
        var isGold = item.PurchasePrice == CurrenciesData.CURRENCY_GOLD;
        var price = isGold ? CurrenciesData.GetGold(item) : CurrenciesData.GetGem(item);
        if (!await Confirm(item, definition, price, isGold)) return PurchaseCallbackEnum.Failed;
        Count("Tap Exchanges", "Tap Item");
        var answer = await Waiting.For(() => Buy(item));
        switch (answer.ErrorCode)
        {
            case VellErrorCode.Ok when answer.Success:
                Count("Do Exchange", "Purchase skin");
                await GoodNews.Tell(definition);
                return PurchaseCallbackEnum.Done;
            case VellErrorCode.CurrencyIsNotEnough:
                await MasterWorkerShortage.Tell(isGold);
                return PurchaseCallbackEnum.Failed;
            case VellErrorCode.AlreadyHaveItem: return await TellOwned(item);
            case VellErrorCode.ItemIsNotAvailable: return await TellUnavailable();
            default:
                await Popups.Tell("Store", "Purchase Failed");
                // The answer may have been lost; what the player owns shows whether he has bought it.
                return PurchaseCallbackEnum.Done;
        }

        // Perks aren't counted: they would stand among the skins.
        void Count(string exchange, string skin)
        {
            if (item.StoreId == "Gold") EventTracerExtensions.AddEvent(exchange, item.Id, price);
            else if (item.Catalog != FeatureCatalog)
                EventTracerExtensions.AddEvent(skin, "Catalog",
                    new Dictionary<string, object> { [item.Catalog] = new Dictionary<string, object> { [item.Id] = price } });
        }
    }

    static async Task<bool> Confirm(StoreItem item, ItemObject definition, uint price, bool isGold)
    {
        var answer = new TaskCompletionSource<bool>();
        await MasterJobManager.DoJob(new MasterJobShowStoreProductPurchase(
            "Store", "Purchase", price.ToString(CultureInfo.InvariantCulture), await Goods.Look(definition), new(null, () => answer.TrySetResult(true)),
            HaveButton: true, HaveAlternative: true, item.CosmeticText.Length > 0 ? $"{definition.DisplayName}: {item.CosmeticText}" : definition.DisplayName,
            GemPrice: !isGold)
        {
            Closed = () => answer.TrySetResult(false),
        });
        return await answer.Task;
    }

    /// <summary>Without an answer, the same request is repeated, now or when the player tries again. It is only charged once.</summary>
    static async Task<VellBuyItemJobCallback> Buy(StoreItem item)
    {
        var unanswered = GameProcess.Current.The<Unanswered>().Requests;
        if (!unanswered.TryGetValue(item.ItemStoreId, out var request)) unanswered[item.ItemStoreId] = request = $"{Guid.NewGuid():n}";
        for (var left = Tries; ; left--)
        {
            var answer = await VellApi.TryToBuyItem(item.ItemStoreId, item.StoreScheduleId, item.StoreId, item.Id, request);
            if (answer.ErrorCode is not (VellErrorCode.PostFailed or VellErrorCode.BackendProblem)) unanswered.Remove(item.ItemStoreId);
            else if (left > 1)
            {
                await Wait.Seconds(1);
                continue;
            }
            return answer;
        }
    }

    /// <summary>Purchases whose answer was lost, by what was bought. They are kept during a match.</summary>
    sealed class Unanswered
    {
        public Dictionary<string, string> Requests { get; } = [];
    }
}
