namespace Tarnwick.Match.Systems;

/// <summary>A scenario from content/scenarios. It holds all its states, or only those in which it differs from another one.</summary>
public sealed class ScenarioFile : BaseDynamicStateMachine
{
    BaseDynamicStateMachine? model;

    /// <summary>Name of the scenario that has the other states. That one must be complete.</summary>
    public string Like
    {
        get;
        init => (field, model) = (value, DataFile.Read<BaseDynamicStateMachine>($"scenarios/{value}"));
    } = "";

    public override BaseState Beginning => model is null ? base.Beginning : Find(model.Beginning.Name)!;

    public override BaseState? Find(string name) => base.Find(name) ?? model?.Find(name);

    public override IEnumerable<Fault> Faults() =>
        Like.Length > 0 && model is null ? [new($"\"{Like}\" is no complete scenario", nameof(Like))] : base.Faults();
}
