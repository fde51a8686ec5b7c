namespace Tarnwick.Lobby;

/// <summary>Compares a group with its next level, and names the price.</summary>
public sealed class UiContentUpgradeGroup : LobbySheet
{
    readonly UiContentSymbol contentSymbol = new(170);
    readonly Label textDisplayName = new() { Style = Styles.Heading, AsWritten = true, MaxLines = 1, Side = TextSide.Centre };
    readonly Column current = Side(Panels.Well), next = Side(Panels.Well with { Border = new(Palette.Saffron.Fade(.8f), 3) });
    readonly Button buttonPurchase = new() { Name = "Upgrade", Style = Buttons.ByHand, Icon = "icons/gem" };

    public UiContentUpgradeGroup() : base("Group upgrade")
    {
        Things =
        [
            new Column { Across = Across.Centre, Spacing = 12, Children = [contentSymbol, textDisplayName] },
            new Row { Spacing = 20, Across = Across.Stretch, Children = [current, next] }, buttonPurchase,
            Close("Close upgrade", "بعداً", Buttons.Bare),
        ];
    }

    static Column Side(PanelStyle style) => new() { Grow = 1, Spacing = 10, Style = style };

    public void ShowCost(ApiSocialGroup group, GroupUpgradeCostInfo cost, Action buy)
    {
        (contentSymbol.Json, textDisplayName.Text) = (group.AvatarUrl, group.Name);
        Fill(current, "حالا", cost.CurrentGroupLevel, cost.CurrentGroupMaxMember, cost.CurrentGroupLabeledLobby);
        Fill(next, "بعد", cost.NextGroupLevel, cost.NextGroupMaxMember, cost.NextGroupLabeledLobby);
        (buttonPurchase.Text, buttonPurchase.Pressed) = (cost.CostCurrencyValue > 0 ? $"بزرگش کن · {cost.CostCurrencyValue} فیروزه" : "بزرگش کن", buy);
        Show();
    }

    static void Fill(Column side, string when, int level, int places, bool ownTables)
    {
        side.DestroyChildrenNow();
        side.Add(new Label(when) { Style = Styles.Caption, Side = TextSide.Centre });
        side.Add(new Label($"سطح {level}") { Style = Styles.Heading, Side = TextSide.Centre });
        side.Add(new Label($"جا برای {places} نفر") { Style = Styles.Small with { Colour = Palette.Cream }, Side = TextSide.Centre });
        side.Add(new Label(ownTables ? "میز ویژه‌ی گروه دارد" : "میز ویژه‌ی گروه ندارد")
        {
            Style = Styles.Small with { Colour = ownTables ? Palette.TurquoiseLight : Palette.CreamMuted }, Side = TextSide.Centre,
        });
    }
}
