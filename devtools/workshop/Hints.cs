namespace Tarnwick.Devtools;

/// <summary>Widgets that the steps of a tutorial may move, write and colour.</summary>
/// <param name="components">For a label its text is stored, for an image its look, for any other widget its position.</param>
sealed record HintTarget(string hintName, params Widget?[] components)
{
    public string[] Serialize() =>
    [
        .. components.Select(static component => component switch
        {
            null => "",
            Label label => ComponentHelper.SerializeTextLabel(label),
            Image image => ComponentHelper.SerializeImage(image),
            _ => ComponentHelper.SerializeRectTransform(component),
        }),
    ];

    public void Deserialize(string[] dataText)
    {
        foreach (var (component, text) in components.Zip(dataText))
            switch (component)
            {
                case null: break;
                case Label label: ComponentHelper.DeserializeTextLabel(label, text); break;
                case Image image: ComponentHelper.DeserializeImage(image, text); break;
                default: ComponentHelper.DeserializeRectTransform(component, text); break;
            }
    }
}

sealed record HintController(params HintTarget[] hintTargets)
{
    public string[][] SerializeHints() => [.. hintTargets.Select(static target => target.Serialize())];

    public void Deserialize(StepHints[] dataText)
    {
        foreach (var (target, step) in hintTargets.Zip(dataText)) target.Deserialize(step.hints);
    }

    public void AddHintButtonEvent(string hintName, Action action)
    {
        foreach (var button in Buttons(hintName)) button.Pressed += action;
    }

    public void RemoveHintButtonEvents(string hintName)
    {
        foreach (var button in Buttons(hintName)) button.Pressed = null;
    }

    IEnumerable<Button> Buttons(string hintName) => Array.Find(hintTargets, target => target.hintName == hintName)?.components.OfType<Button>() ?? [];
}

/// <summary>The stored state of a target at a step, one text for each of its widgets.</summary>
sealed record StepHints(string[] hints);

/// <summary>The stored state of all targets at a step, in their order.</summary>
sealed record GroupStep(string stepName, StepHints[] hints);

sealed class HintDatabase : Asset
{
    public List<GroupStep> steps { get; init; } = [];

    public void AddHints(string[][] hints, string groupName) => steps.Add(new(groupName, Wrap(hints)));
    public void SetHints(string[][] hints, int groupIndex) => steps[groupIndex] = steps[groupIndex] with { hints = Wrap(hints) };
    public void DeleteHint(int groupIndex) => steps.RemoveAt(groupIndex);
    public StepHints[] GetHints(int groupIndex) => steps[groupIndex].hints;

    /// <param name="stepName">A part of the name is enough.</param>
    public StepHints[] GetHints(string stepName) => steps.First(step => step.stepName.Contains(stepName, StringComparison.Ordinal)).hints;

    static StepHints[] Wrap(string[][] hints) => [.. hints.Select(static target => new StepHints(target))];
}

sealed record TutorialManager(HintController hintController, HintDatabase database)
{
    public void LoadStep(int index) => hintController.Deserialize(database.GetHints(index));
    public void LoadStep(string stepName) => hintController.Deserialize(database.GetHints(stepName));
}

/// <summary>A step of a tutorial: what is shown, and the condition for the next step.</summary>
abstract class BaseTutorialStep : Asset
{
    int index;

    public required string stepName { get; init; }
    public ICondition[] conditions { get; init; } = [];

    /// <summary>Carries the step and its index.</summary>
    public event Action<BaseTutorialStep, int>? StepEnded;

    public virtual Task<bool> StepConditions() => ConditionHandler.OneTimeCheck(conditions, null, new());
    public virtual void ActiveStep(TutorialManager manager, int place) => index = place;
    public virtual void ShowStep(TutorialManager manager) => manager.LoadStep(stepName);
    public virtual void EndStep() => OnStepEnded(this);
    public abstract void InactiveStep();

    protected virtual void OnStepEnded(BaseTutorialStep step) => StepEnded?.Invoke(step, index);
}
