namespace Tarnwick.Match.Systems;

public enum TestStatus { Unknown, Success, Failed }
public enum ActionTestStatus { Idle, Added, Disable, Executed }

/// <summary>An action that is chosen at the start of a state on a certain day.</summary>
public sealed record ActionTestDetail(
    string actionName, string addState, CharacterNames executorCharacter, CharacterNames targetCharacter, int turn = 1, int order = 0)
{
    public ActionTestStatus status { get; set; }
}

/// <summary>The expected value of a role's attribute.</summary>
public sealed record ActionTestResult(CharacterNames characterName, string key, float value, string resultTag = "Attribute");

/// <summary>A night that a running match plays by itself, and its expected results at the start of a later state.</summary>
public sealed record ActionTestInfo(string name, string doneState, ActionTestDetail[] actionTestsDetail, ActionTestResult[] actionTestResults)
{
    public bool active { get; init; }
    public TestStatus status { get; set; }
    public string message { get; set; } = "";

    public bool IsDone(string state) =>
        doneState == state && Array.TrueForAll(actionTestsDetail, static detail => detail.status == ActionTestStatus.Executed);

    /// <summary>Compares the results with the expected ones.</summary>
    /// <param name="entitiesOf">Finds the entities with a role's attributes: the player, who has the health, and the role itself.</param>
    public void Judge(Func<CharacterNames, IEntity?[]> entitiesOf)
    {
        var wrong = actionTestResults.Where(static result => result.resultTag == "Attribute").Select(result =>
        {
            var found = entitiesOf(result.characterName).Select(entity => entity?.FindWorker<WorkerAttribute>()?.FindAttribute(result.key))
                .FirstOrDefault(static attribute => attribute is not null)?.Current;
            return found >= result.value && found < result.value + 1 ? "" : string.Create(System.Globalization.CultureInfo.InvariantCulture,
                $"{result.characterName} {result.key}: {found} in place of {result.value}");
        }).Where(static line => line.Length > 0).ToArray();
        status = wrong is [] ? TestStatus.Success : TestStatus.Failed;
        message = $"{name}: {status}{string.Concat(wrong.Select(static line => "\n" + line))}";
    }
}

/// <summary>For developers: plays prepared nights on the match server, if any of them is active.</summary>
public sealed class MasterWorkerLinkActionManagerTest : MasterWorkerLink<MasterWorkerActionManager>
{
    public IReadOnlyList<ActionTestInfo> actionManagerTestInfo { get; init; } =
        GameProcess.Current.Has<IReadOnlyList<ActionTestInfo>>(out var given) ? given : DataFile.Read<ActionTestInfo[]>("action-tests") ?? [];

    IEnumerable<ActionTestInfo> Active => actionManagerTestInfo.Where(static test => test.active);

    protected override void OnSetup()
    {
        if (!Worker.IsServer || !Active.Any()) return;
        MasterBroadcast.SubscripBroadcast(this, (ActionExecutedEvent told) =>
        {
            foreach (var test in Active)
            {
                var first = Array.Find(test.actionTestsDetail, detail => detail.actionName == told.ActionName && detail.status != ActionTestStatus.Executed);
                first?.status = ActionTestStatus.Executed;
            }
        });
        MasterBroadcast.SubscripBroadcast(this, (StateMachineChangeStateEvent told) => Play(told.CurrentStateName));
    }

    async Task Play(string state)
    {
        var roles = (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Unknown))).Characters;
        var day = (await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber;
        foreach (var test in Active)
            foreach (var detail in test.actionTestsDetail.Where(detail => (detail.turn, detail.addState, detail.status) == (day, state, ActionTestStatus.Idle))
                .OrderBy(static detail => detail.order))
            {
                detail.status = ActionTestStatus.Added;
                if (Of(detail.executorCharacter) is { } executor && Of(detail.targetCharacter) is { } target)
                    await Worker.Choose(executor, detail.actionName, target.EntityId, "");
            }
        foreach (var test in Active.Where(test => test.status == TestStatus.Unknown && test.IsDone(state)))
        {
            test.Judge(name => [Of(name)?.Entity, RoleOf(name)]);
            Process.Log.Info("Action test", test.message);
        }

        EntityBaseCharacter? RoleOf(CharacterNames name) => Array.Find(roles, role => role.Character.characterName == name);
        Player? Of(CharacterNames name) =>
            RoleOf(name) is { } role ? Process.Scenes.Find<MasterWorkerPlayers>()?.GetPlayerByUniqId(role.ControllerId) : null;
    }
}
