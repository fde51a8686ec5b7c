namespace Tarnwick.Lobby;

/// <summary>Asks the player for another name.</summary>
public sealed class RenameSheet() : FormSheet("New name", "اسم تازه", "۱۰ فیروزه خرج دارد. دوستانت تو را با اسم تازه می‌بینند.", "اسم تازه", "عوضش کن")
{
    protected override async Task<bool> Confirmed(string typed) => (await MasterJobManager.DoJob(new MasterJobUpdateDisplayName(typed))).Success;
}
