namespace Tarnwick.Scenes;

// The players' figures at the table.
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
