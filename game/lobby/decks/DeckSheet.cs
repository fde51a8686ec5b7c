namespace Tarnwick.Lobby.Decks;

/// <summary>What a deck deals, and how much time it gives.</summary>
public sealed class DeckSheet : LobbySheet
{
    readonly Label name = new() { Style = Styles.Heading, Side = TextSide.Centre, AsWritten = true, MaxLines = 1 };
    readonly Label times = Text(Styles.Small);
    readonly RoleCards roles;

    /// <param name="detail">Tells more of a role that is touched.</param>
    public DeckSheet(RoleSheet detail) : base("Deck viewer")
    {
        roles = new() { Touched = role => detail.Tell(role).Detach(this) };
        Things = [name, times, roles, Close("Close deck", "فهمیدم", Buttons.Quiet)];
    }

    public void Tell(DeckInformation deck)
    {
        name.Text = deck.Name;
        var settings = DeckInformationUtility.IsDeckSettingEmpty(deck.Settings) ? DeckInformationSettings.Create() : deck.Settings;
        times.Text = $"{deck.Roles.Length} نفره؛ هر نوبت {settings.SpeakTime} ثانیه، هر شب {settings.NighPhaseTime} ثانیه";
        roles.Show(deck).Detach(this);
        Show();
    }
}

/// <summary>Knows the decks that the player can choose, and shows one to whoever asks.</summary>
public sealed class MasterWorkerDeckCustomization(DeckSheet viewer) : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<EventDeckListUpdated> eventDecksUpdated = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobViewDeck job) => { viewer.Tell(new(job.DeckName, job.Roles, job.Settings, job.Addons)); });
        TellDecks().Detach(this);
        return Task.CompletedTask;
    }

    async Task TellDecks()
    {
        await Later.WhenDrawn();
        await eventDecksUpdated.RaiseAndBroadcast(new(0, await DeckList.Load()));
    }
}
