namespace Tarnwick.Match.Systems;

/// <summary>On a phone, takes its player's abilities from the match server; on the server, checks what he wants to use.</summary>
public sealed class MasterWorkerLinkAbility : MasterWorkerLink<MasterWorkerAbility>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageAbilityAdded>(this, told => Worker.ApplyNews(told.EntityId, abilities =>
        {
            if (abilities.FindByInstanceId(told.InstanceId) is null && Worker.FindAbility(told.Id) is { } ability)
                abilities.AddInstance(ability, told.InstanceId);
        }));
        MessageManager.SubscribeReusable<MessageAbilityRemoved>(this, told =>
            Worker.ApplyNews(told.EntityId, abilities => abilities.RemoveByInstanceId(told.InstanceId)));
        MessageManager.SubscribeReusable<MessageAbilityUsed>(this, told => Worker.ApplyNews(told.EntityId, abilities =>
        {
            if (abilities.FindByInstanceId(told.InstanceId) is { } ability) abilities.Used(ability, told.TargetId);
        }));
        MessageManager.SubscribeReusable<MessageAbilityRest>(this, told => Worker.ApplyNews(told.EntityId, abilities =>
            abilities.FindByInstanceId(told.InstanceId)?.Rest = told.Seconds));
    }

    /// <summary>Uses or resets a player's own ability. Only the targets are taken from what his phone sends, and only those that he may choose.</summary>
    public async Task ReceivedCommand(Player sender, CustomDynamicDataHandler data)
    {
        var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(sender.ConnectionId))).Entity;
        if (role?.FindWorker<WorkerAbility>() is not { } abilities) return;
        if (abilities.Find(data.Text("Ability-Id")) is not { } held)
        {
            Process.The<Complaints>().Write(LogKind.Warning, "Not Exist!", $"{sender.ConnectionId} wants to use what he can't do");
            return;
        }
        CustomDynamicData[] targets = [];
        if (data.Text("Command") == WorkerAbility.Use && held.Ability.targetSelection is { } choice)
        {
            var players = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players;
            var (setup, own) = (MatchSystem.Find<MasterWorkerCharacterSetup>()!, $"{role.Character.characterName}");
            if (!choice.playerKeys.All(key => choice.AllowedAmong(players, sender, held.Ability).Any(player => player.ConnectionId == data.Text(key)))
                || !choice.roleKeys.All(key => choice.AllowedAmong(setup, sender, own, held.Ability).Any(known => $"{known.characterName}" == data.Text(key)))) return;
            targets = [.. choice.playerKeys.Concat(choice.roleKeys).Select(key => new CustomDynamicData(key, data.Text(key)))];
        }
        abilities.ReceivedCommand(held, data.Text("Command"), targets);
    }
}
