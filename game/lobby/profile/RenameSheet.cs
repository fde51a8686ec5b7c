namespace Tarnwick.Lobby;

/// <summary>Asks the player for another name.</summary>
public sealed class RenameSheet : FormSheet
{
    public RenameSheet() : base("New name", "اسم تازه", "", "اسم تازه", "عوضش کن") => input.MaxLength = NameRules.Longest;

    static string Present => PublicData.Instance.dataHandler.Text(PublicDataKeys.DisplayName);

    public void Show(int price)
    {
        Explanation = $"{(price > 0 ? $"{price} فیروزه خرج دارد" : "این یکی مهمان ما")}. دوستانت تو را با اسم تازه می‌بینند.";
        Show();
        // Often only a letter is wrong.
        input.Text = Present;
    }

    /// <summary>If the name stays as it is, the sheet only closes.</summary>
    protected override async Task<bool> Confirmed(string typed) =>
        typed == Present || (await MasterJobManager.DoJob(new MasterJobUpdateDisplayName(typed))).Success;
}
