/*
 * Reads each of a popup's script fields against the script's arguments when the instruction runs,
 * and passes them all to the popup worker in a single request.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Shows players a popup, named as on their phones, with these texts.</summary>
public sealed class InstructionAddNetworkPopupRequest : WorkerInstruction<MasterWorkerNetworkPopup>
{
    public required Getter<string> m_Group { get; init; }
    public required Getter<string> m_Name { get; init; }

    public Getter<string> m_PopupType { get; init; } = nameof(PopupGroupName.Message);
    public Getter<bool> m_BackgroundButton { get; init; } = true;
    public IReadOnlyList<Getter<string>> m_ReplaceTexts { get; init; } = [];
    public IReadOnlyList<Getter<string>> m_ReplaceButtonTexts { get; init; } = [];
    public required Getter<List<string>> m_Audience { get; init; }

    /// <summary>
    /// The spreads evaluate both lists of texts immediately and keep their order, so a later change
    /// to a script variable doesn't alter a request already made.
    /// </summary>
    protected override void Run(MasterWorkerNetworkPopup popups, ScriptArgs args) => popups.AddPopupRequest(
        m_Audience.Ids(args), m_Group.Get(args), m_Name.Get(args), m_PopupType.Get(args), m_BackgroundButton.Get(args),
        [.. m_ReplaceTexts.Select(text => text.Get(args))], [.. m_ReplaceButtonTexts.Select(text => text.Get(args))], []);
}
