namespace Tarnwick.Match.Systems;

/// <summary>
/// Makes the lists from which a player chooses before he acts. They are made on the match server, because phones don't know what they contain.
/// </summary>
public sealed class MasterWorkerIndicator : MasterWorkerAsync
{
    /// <summary>Roles that can't be guessed.</summary>
    static readonly CharacterNames[] leftOut =
        [CharacterNames.Dun, CharacterNames.MafiaSimple, CharacterNames.Citizen, CharacterNames.HostageTaker, CharacterNames.MafiaNato];

    public readonly MasterWorkerEvent<SendListIndicatorEvent> onSendListIndicator = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    /// <summary>Answers only players who have the action for which the list is made, because it tells something about the others.</summary>
    public async Task SendIndicatorList(Player player, string name)
    {
        var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.ConnectionId))).Entity;
        if (role?.FindWorker<WorkerAction>()?.FindAction(name) is not null)
            onSendListIndicator.Raise(new(player.ConnectionId, name, await GetIndicatorList(name)));
    }

    /// <summary>The list for an action, the same for every player.</summary>
    public static async Task<string[]> GetIndicatorList(string name)
    {
        if (name != ActionsData.MAFIA_NATO_ACTION_NAME) return [];
        var dealt = (await MasterJobManager.DoJob(new MasterJobGetDealtCharacters())).Characters;
        var list = new List<string>();
        foreach (var role in dealt.Except(leftOut))
        {
            var canBeGuessed = role switch
            {
                // Everybody learns of a commando's successful shot, so he can't be guessed after it.
                CharacterNames.Commando => !(await MasterJobManager.DoJob(new MasterJobGetPlayersWhoDieInNight())).SuccessSniperShot,
                CharacterNames.Guardian => await IsArmoured(role),
                _ => true,
            };
            // Phones know this role by another spelling.
            if (canBeGuessed) list.Add(role == CharacterNames.Gunslinger ? StatusEffectsData.GUN_SLINGER : $"{role}");
        }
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

/// <summary>Sends the list only to the player who asked for it.</summary>
public sealed class MasterWorkerLinkIndicatorNetwork : MatchNews
{
    public void SendListIndicator(SendListIndicatorEvent told) =>
        Tell(told.ControllerId, new MessageSendListIndicator { IndicatorName = told.IndicatorName, IndicatorList = told.List });
}
