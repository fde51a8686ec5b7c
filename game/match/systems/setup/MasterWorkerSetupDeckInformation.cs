namespace Tarnwick.Match.Systems;

/// <summary>Tells the scenario what the deck sets, once the scenario is there to hear it.</summary>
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
