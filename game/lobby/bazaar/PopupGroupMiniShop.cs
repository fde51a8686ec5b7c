namespace Tarnwick.Lobby;

/// <summary>A few goods of the store side by side, offered where the player needs them.</summary>
public sealed class PopupGroupMiniShop : LimitPopupGroup
{
    readonly Label title = Title();
    readonly Grid contentsParent = new() { Spacing = 16 };

    [System.Diagnostics.CodeAnalysis.SetsRequiredMembers]
    public PopupGroupMiniShop() => (groupName, texts) = (PopupGroupName.MiniShop, [title]);

    public override IEnumerable<Widget> Content => [title, contentsParent];

    protected override void OnEnabled() => Fill().Detach(this);

    async Task Fill()
    {
        contentsParent.DestroyChildrenNow();
        if (CustomDynamicDataHandler is not { } data) return;
        for (var i = 0; i < data.Int("ItemsCount"); i++)
        {
            if ((await MasterJobManager.DoJob(new MasterJobGetStoreItem(data.Text($"StoreItemId{i}")))).StoreItem is not { } item
                || await UiContentStoreProduct.Of(item) is not { } product) continue;
            // The shop was opened for other goods meanwhile.
            if (CustomDynamicDataHandler != data) return;
            product.Pressed = () =>
            {
                PressBackground();
                MasterJobManager.DoJob(new MasterJobOnStoreContentClicked(item)).Detach(this);
            };
            contentsParent.Add(product);
        }
        contentsParent.Columns = Math.Clamp(contentsParent.Children.Count, 1, 3);
    }
}
