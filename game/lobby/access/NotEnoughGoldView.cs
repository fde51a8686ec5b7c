namespace Tarnwick.Lobby;

/// <summary>Tells who can't pay for a table what he lacks, and where there is more.</summary>
public sealed class NotEnoughGoldView : LobbySheet
{
    readonly Label text = Text();
    public readonly Button
        buttonFreeGold = new() { Name = "Free gold", Style = Buttons.Primary, Icon = "icons/gift", Active = false },
        buttonStore = new("سکه می‌خرم") { Name = "Store", Style = Buttons.Second, Icon = "icons/coin", Grow = 1 },
        buttonClose = new("باشد برای بعد") { Name = "Close gold", Style = Buttons.Quiet, Grow = 1 };

    public NotEnoughGoldView() : base("Not enough gold")
    {
        ClosedBy = buttonClose;
        Things = [Title("سکه‌ات به این میز نمی‌رسد"), text, buttonFreeGold, new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonStore, buttonClose] }];
    }

    public void Tell(int gold, int price) => text.Text = $"یک جا سر میز {price} سکه است و تو {gold} تا داری.";
}
