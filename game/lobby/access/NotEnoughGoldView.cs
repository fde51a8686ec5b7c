namespace Tarnwick.Lobby;

/// <summary>Tells a player how much gold he lacks for a seat, and where he can get more.</summary>
public sealed class NotEnoughGoldView : LobbySheet
{
    readonly Label text = Text();
    public readonly Button
        buttonFreeGold = new() { Name = "Free gold", Style = Buttons.Primary, Icon = "icons/gift", Active = false },
        buttonStore = new("سکه می‌خرم") { Name = "Store", Style = Buttons.Second, Icon = "icons/coin", Grow = 1 };

    public NotEnoughGoldView() : base("Not enough gold")
    {
        Things = [Title("سکه‌ات به این میز نمی‌رسد"), text, buttonFreeGold,
            new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonStore, Close("Close gold", "بعداً", Buttons.Quiet, grow: 1)] }];
    }

    public void SetAmounts(int gold, int price) =>
        text.Text = gold > 0 ? $"هر دست بازی {price} سکه است و تو {gold} تا داری." : $"هر دست بازی {price} سکه است و کیسه‌ات خالی است.";
}
