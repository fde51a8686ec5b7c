
namespace Tarnwick.Scenes;

public sealed partial class LobbyScene
{
    /// <summary>What stands here until there is a lobby to look at: the door to a table in the player's own house.</summary>
    IEnumerable<SceneObject> Start()
    {
        var play = new Button("بنشین سر میز") { Name = "Play", Style = Buttons.Primary, Icon = "icons/mask", Anchor = Anchor.AcrossMiddle };
        var status = new Label { Style = Styles.Small, Side = TextSide.Centre, KeepsLine = true };
        var table = new LocalTable(play, status);
        runningMatches.onJoinMatchFailed.Add(table.TableFailed);
        origin.disconnectEvent.Add(table.ConnectionLost);
        yield return new Canvas("Room") { Order = -1, Children = [new Room()] };
        yield return new Canvas("Start")
        {
            KeepSafe = true,
            Components = [table],
            Children =
            [
                new Column
                {
                    Anchor = Anchor.AcrossBottom, Inset = new(90, 120), MaxSize = new(900, float.PositiveInfinity), Spacing = 36,
                    Style = Panels.Popup, Across = Across.Stretch,
                    Children =
                    [
                        new Label("تارنویک") { Style = Styles.Title, Side = TextSide.Centre },
                        new Label("شهر می‌خوابد و مافیا بیدار می‌شود. ده نفر دور یک میزند؛ چه کسی دروغ می‌گوید؟") { Style = Styles.Body, Side = TextSide.Centre },
                        play,
                        status,
                    ],
                },
            ],
        };
    }
}
