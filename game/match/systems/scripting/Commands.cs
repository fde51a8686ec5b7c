namespace Tarnwick.Match.Systems;

/// <summary>Sends a command from this phone to the match server, unless it has no data.</summary>
public sealed class InstructionUseCommand(CommandNames id) : Instruction
{
    /// <summary>Variables to send first, before the others; a key may occur twice.</summary>
    public Getter<NameVariables?>? m_LocalNameVariables { get; init; }
    public IReadOnlyList<(Getter<string> Key, Getter<string> Value)> m_AdditiveStringParams { get; init; } = [];
    public IReadOnlyList<(Getter<string> Key, Getter<double> Value)> m_AdditiveNumberParams { get; init; } = [];
    public override string Title => $"Use Command {id}";

    protected override Task Run(ScriptArgs args, ScriptRun run)
    {
        CustomDynamicData[] data =
        [
            .. m_LocalNameVariables?.Get(args).ConvertToCustomDynamicData() ?? [],
            .. m_AdditiveStringParams.Select(told => new CustomDynamicData(told.Key.Get(args), told.Value.Get(args))),
            .. m_AdditiveNumberParams.Select(told => new CustomDynamicData(told.Key.Get(args), (float)told.Value.Get(args))),
        ];
        return data is [] ? Task.CompletedTask : MasterJobManager.DoJob(new MasterJobSendCommand(id, data));
    }
}
