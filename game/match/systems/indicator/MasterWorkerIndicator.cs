namespace Tarnwick.Match.Systems;

/// <summary>Makes the lists from which a player chooses before he acts. What stands on them only the match server knows.</summary>
public sealed class MasterWorkerIndicator : MasterWorkerAsync
{
    /// <summary>Roles that are no prize for whoever guesses them.</summary>
    static readonly CharacterNames[] leftOut =
        [CharacterNames.Dun, CharacterNames.MafiaSimple, CharacterNames.Citizen, CharacterNames.HostageTaker, CharacterNames.MafiaNato];

    public readonly MasterWorkerEvent<SendListIndicatorEvent> onSendListIndicator = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    /// <summary>Answers only those who can do what the list is for: it tells something of the others.</summary>
    public async Task SendIndicatorList(Player player, string name)
    {
        var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.ConnectionId))).Entity;
        if (role?.FindWorker<WorkerAction>()?.FindAction(name) is not null)
            onSendListIndicator.Raise(new(player.ConnectionId, name, await GetIndicatorList(name)));
    }

    /// <summary>What can be chosen from, whoever asks.</summary>
    public static async Task<string[]> GetIndicatorList(string name)
    {
        if (name != ActionsData.MAFIA_NATO_ACTION_NAME) return [];
        var deck = (await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup())).SpawnCharacterList;
        var list = new List<string>();
        foreach (var role in deck.Except(leftOut))
            if (role switch
                {
                    // Only a hit tells that he has fired: everybody hears of it.
                    CharacterNames.Commando => !(await MasterJobManager.DoJob(new MasterJobGetPlayersWhoDieInNight())).SuccessSniperShot,
                    CharacterNames.Guardian => await IsArmoured(role),
                    _ => true,
                })
                // Peers know this one by another spelling.
                list.Add(role == CharacterNames.Gunslinger ? StatusEffectsData.GUN_SLINGER : $"{role}");
        return [.. list];
    }

    static async Task<bool> IsArmoured(CharacterNames role) =>
        (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Unknown))).Characters
            .Any(other => other.Character.characterName == role
                && other.FindWorker<WorkerAttribute>()?.HaveAttribute(AttributesData.ATTRIBUTE_GUARDIAN_ARMOR, 1) == true);
}

public sealed class MasterWorkerLinkIndicator : MasterWorkerLink<MasterWorkerIndicator>
{
    protected override void OnSetup() => MessageManager.SubscribeReusable<MessageSendListIndicator>(this, message =>
        MasterBroadcast.Broadcast(new ReceiveListIndicatorEvent(message.IndicatorName, message.IndicatorList)).Detach(this));

    public Task Ask(Player player, CustomDynamicDataHandler data) => Worker.SendIndicatorList(player, data.Text("IndicatorName"));
}

/// <summary>Tells the list to the player who asked for it.</summary>
public sealed class MasterWorkerLinkIndicatorNetwork : MatchNews
{
    public void SendListIndicator(SendListIndicatorEvent told) =>
        Tell(told.ControllerId, new MessageSendListIndicator { IndicatorName = told.IndicatorName, IndicatorList = told.List });
}
