namespace Tarnwick.Match.Systems;

/// <summary>The Mafia's offer to a citizen to change sides.</summary>
public static class Negotiation
{
    /// <summary>
    /// Only a simple citizen, or an armoured one with intact armour, changes sides. Everybody is told that there was a negotiation, but not its result.
    /// </summary>
    /// <param name="negotiator">The player who earns the score for it.</param>
    public static async Task<bool> With(string negotiator, string controllerId)
    {
        var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(controllerId))).Entity;
        var joins = role?.Character.characterName switch
        {
            CharacterNames.Citizen => true,
            CharacterNames.Armored => role.FindWorker<WorkerAttribute>()?.HaveAttribute(AttributesData.ATTRIBUTE_ARMORED_ARMOR, 1) ?? false,
            _ => false,
        };
        if (joins)
        {
            await MasterJobManager.DoJob(new MasterJobChangeCharacter(
                role!.EntityId, controllerId, CharacterNames.Negotiated, [new(InGameDataData.NEGOTIATED, true)]));
            if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(negotiator))).Player?.Entity.FindWorker<WorkerScore>() is { } scores)
                await scores.AddScore(ScoresData.ForDeed(ScoresData.NEGOTIATE_SUCCESS_NAME, controllerId));
        }
        await MasterJobManager.DoJob(new MasterJobAddInGameData(InGameDataData.NEGOTIATED, true));
        await MasterJobManager.DoJob(new MasterJobNegotiateEventOccurs());
        return joins;
    }
}
