namespace Tarnwick.Match.Systems;

/// <summary>Sends the deck's settings to the scenario as soon as that is loaded.</summary>
public sealed class MasterWorkerSetupDeckInformation : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<DeckSettingsEvent> onDeckSettingsEvent = new();

    public override Task ServerActiveMasterWorker()
    {
        Run(async me =>
        {
            await me.Seconds(2);
            var deck = await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup());
            await onDeckSettingsEvent.RaiseAndBroadcast(new(deck.Settings, [.. deck.Addons.Select(static addon => addon.Id)]));
        });
        return Task.CompletedTask;
    }
}
