namespace Tarnwick.Lobby;

/// <summary>Asks the player for another name.</summary>
public sealed class RenameSheet : FormSheet
{
    public RenameSheet() : base("New name", "اسم تازه", "", "اسم تازه", "عوضش کن") => input.MaxLength = NameRules.Longest;

    public void Show(int price)
    {
        Explanation = $"{(price > 0 ? $"{price} فیروزه خرج دارد" : "این یکی مهمان ما")}. دوستانت تو را با اسم تازه می‌بینند.";
        Show();
        // Often only a letter is wrong.
        input.Text = PublicData.Instance.dataHandler.Text("DisplayName");
    }

    protected override async Task<bool> Confirmed(string typed) => (await MasterJobManager.DoJob(new MasterJobUpdateDisplayName(typed))).Success;
}
