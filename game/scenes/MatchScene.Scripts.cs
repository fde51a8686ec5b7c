namespace Tarnwick.Scenes;

// Systems for scripted matches only.
public sealed partial class MatchScene
{
    IReadOnlyList<MasterWorkerAsync> scriptSystems = [];
    IReadOnlyList<MatchNews> scriptNews = [];
    IEnumerable<SceneObject> scriptObjects = [];

    void BindScripts()
    {
        if (ScriptedMatches.Current is not { } scripts) return;
        // Checked at the start, so that errors don't appear in the middle of a night.
        foreach (var lack in scripts.MissingNames()) GameProcess.Current.Log.Error("Scripts", lack);
        var abilityLink = new MasterWorkerLinkAbility();
        var variables = new MasterWorkerVariables { Links = [new MasterWorkerLinkVariables()] };
        var stats = new MasterWorkerStat { statList = scripts.AllStats(), Links = [new MasterWorkerLinkStat()] };
        var buffs = new MasterWorkerBuff { buffList = scripts.Buffs, Links = [new MasterWorkerLinkBuff()] };
        var belongs = new MasterWorkerBelongs { belongsTypeListBase = scripts.Belongs, Links = [new MasterWorkerLinkBelongs()] };
        var abilities = new MasterWorkerAbility { abilityList = scripts.Abilities, Links = [abilityLink] };
        var addons = new MasterWorkerAddons
        {
            globalAddonsList = scripts.Addons, m_ListAddons = Scripts.Core.DeckAddons, localListAddonsList = Scripts.Core.Addons,
            Links = [new MasterWorkerLinkAddons()],
        };
        var scores = new MasterWorkerHyBirdScore { Links = [new MasterWorkerLinkHyBirdScore()] };
        var result = new MasterWorkerGameOverHyBird { Links = [new MasterWorkerLinkGameOverHyBird()] };

        var variablesNetwork = new MasterWorkerLinkVariablesNetwork { variables = variables };
        var statNetwork = new MasterWorkerLinkStatNetwork { stats = stats };
        var buffNetwork = new MasterWorkerLinkBuffNetwork { buffs = buffs };
        var belongsNetwork = new MasterWorkerLinkBelongsNetwork { belongs = belongs };
        var abilityNetwork = new MasterWorkerLinkAbilityNetwork { abilities = abilities };
        var addonsNetwork = new MasterWorkerLinkAddonsNetwork { addons = addons };
        var scoreNetwork = new MasterWorkerLinkHyBirdScoreNetwork { scores = scores };
        var resultNetwork = new MasterWorkerLinkGameOverHyBirdNetwork();

        variables.eventVariablesChanged.Add(variablesNetwork.VariablesChangedCallback);
        variables.eventNewNameVariableAdded.Add(variablesNetwork.OnNewNameVariableAdded);
        stats.eventStatAdded.Add(statNetwork.StatAddedCallback);
        stats.eventStatChangedValue.Add(statNetwork.StatChangedValueCallback);
        stats.eventStatRemoved.Add(statNetwork.StatRemovedCallback);
        buffs.eventBuffAdded.Add(buffNetwork.BuffAddedCallback);
        buffs.eventBuffRemoved.Add(buffNetwork.BuffRemovedCallback);
        belongs.eventBelongsCreate.Add(belongsNetwork.BelongsCreateCallback);
        belongs.eventBelongsAdded.Add(belongsNetwork.BelongsAddedCallback);
        belongs.eventBelongsRemoved.Add(belongsNetwork.BelongsRemovedCallback);
        abilities.eventAbilityAdded.Add(abilityNetwork.AbilityAddedCallback);
        abilities.eventAbilityRemoved.Add(abilityNetwork.AbilityRemovedCallback);
        abilities.eventAbilityUsed.Add(abilityNetwork.AbilityUsedCallback);
        abilities.eventAbilityCommandUse.Add(abilityNetwork.AbilityCommandUseCallback);
        addons.eventAddonAdded.Add(addonsNetwork.AddonAddedCallback);
        addons.eventAddonRemoved.Add(addonsNetwork.AddonRemovedCallback);
        addons.eventAddonExecuted.Add(addonsNetwork.AddonExecutedCallback);
        addons.eventAddonUnExecuted.Add(addonsNetwork.AddonUnExecutedCallback);
        scores.eventScoreAdded.Add(scoreNetwork.ScoreAddedCallback);
        scores.eventScoreChangedValue.Add(scoreNetwork.ScoreChangedValueCallback);
        scores.eventScoreRemoved.Add(scoreNetwork.ScoreRemovedCallback);
        result.eventGameOverSynced.Add(resultNetwork.SyncedCallBack);
        deaths.onDieEvent.Add(turns.OnDieCallback);
        votes.onVoterAddedEvent.Add(vote => scripts.VoterAdded.Start(new(vote.Voter.TargetObject, vote.Entity.TargetObject), votes));
        votes.onVoterRemovedEvent.Add(vote => scripts.VoterRemoved.Start(new(vote.Voter.TargetObject, vote.Entity.TargetObject), votes));
        challengeSpeaking.m_Challenge = scripts.Challenge;
        requests.m_PlayerVoteRequestAccepted = scripts.PlayerVoteRequestAccepted;
        requests.m_PlayerChallengeAccepted = scripts.PlayerChallengeAccepted;
        requests.m_PlayerDualAccepted = scripts.PlayerDualAccepted;
        requests.m_PlayerDualRejected = scripts.PlayerDualRejected;
        command.On(CommandNames.UseAbility, From.Anybody, abilityLink.ReceivedCommand);
        command.On(CommandNames.AddOn, From.Anybody, addons.ReceiveCommand);

        // New abilities give stats and buffs at once, so these two systems must know of an entity first.
        scriptSystems = [variables, stats, buffs, belongs, scores, abilities, addons, result];
        scriptNews = [belongsNetwork, statNetwork, buffNetwork, abilityNetwork, addonsNetwork, variablesNetwork, scoreNetwork, resultNetwork];
        scriptObjects = scripts.Objects.Select(static thing => thing.Make());
        network.Links = [.. network.Links, .. scriptNews];
    }
}
