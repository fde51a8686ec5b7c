namespace Tarnwick.Lobby;

static class Shortage
{
    /// <summary>Tells the player what he has too little of, and leads him where there is more.</summary>
    public static Task Tell(bool isGold) => Popups.Ask(
        "Store", isGold ? "No Gold" : "No Gem", () => (isGold ? SellGold() : MasterJobManager.DoJob(new MasterJobGoGoGuider("Gems"))).Detach(nameof(Shortage)));

    /// <summary>Only what can be had without gold.</summary>
    public static Task SellGold() => MasterJobManager.DoJob(new MasterJobCreateMiniShop(["gold-150", "gold-500"]));
}
