namespace Tarnwick.Scenes;

// How the players look at the table.
public sealed partial class MatchScene
{
    static IEnumerable<MasterWorkerAsync> Figures() =>
    [
        new MasterWorkerPlayerVisualizer
        {
            entityPlayerVisualizer = CharacterTemplates.Seated(), Links = [new MasterWorkerLinkPlayerVisualizer()],
        },
        new MasterWorkerPlayerTwilight(),
        new MasterWorkerStepsHud(),
    ];
}
