namespace Tarnwick.Lobby;

/// <summary>A shelf of the store: its name, its remaining time, and its goods side by side.</summary>
public sealed class UiContentStore : Column
{
    readonly Grid contents = new() { Spacing = 16 };

    public UiContentStore(string shop, string title)
    {
        Shop = shop;
        Style = Panels.Card with { Padding = new(24, 28) };
        Spacing = 20;
        Active = false;
        Children = [new Row { Inset = new(12, 0), Children = [new Label(title) { Style = Styles.Caption, Grow = 1 }, Time] }, contents];
    }

    public string Shop { get; }
    public Label Time { get; } = new() { Style = Styles.Small, Active = false };
    public IEnumerable<UiContentStoreProduct> Products => contents.Children.OfType<UiContentStoreProduct>();

    /// <summary>Shows the goods; the shelf is hidden without any.</summary>
    public void Show(IReadOnlyList<UiContentStoreProduct> products)
    {
        contents.DestroyChildrenNow();
        foreach (var product in products) contents.Add(product);
        contents.Columns = products.Count is 4 ? 2 : Math.Clamp(products.Count, 1, 3);
        Active = products.Count > 0;
    }
}
