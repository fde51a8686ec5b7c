using Tarnwick.Look;
using Tarnwick.Regulars;
using Tarnwick.Tests.Match;
using static SDL.SDL3;

namespace Tarnwick.Tests.Scenes;

[Collection("Windows")]
public class MatchScreenTests
{
    static readonly string[] buttons = ["Next", "Add vote", "Challenge"];

    /// <summary>A person at the real window who uses only what he sees, with guests on the other seats.</summary>
    [Fact]
    public void ADayIsPlayedByClicksAlone()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,dummy"u8);
        var table = new Table(6, plays: true);
        var me = table.Phones[0];
        me.Process.Use(Controls.Theme);
        using var window = new Window(me.Process, "Test", 360, 800);
        foreach (var guest in table.Phones.Skip(1))
            guest.Process.Run(() => guest.Process.Scenes.Kept.Add(new SceneObject("Guest") { Components = [new RegularPlayer()] }));
        var heard = new HashSet<CommandNames>();
        table.JoinAll();
        table.Server.Run(() => table.Server.Scenes.Find<MasterWorkerCommand>()!.onCommandReceivedEvent.Add(told =>
        {
            if (told.Command.SenderId == me.Id) heard.Add(told.Command.Name);
        }));
        var voted = false;
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (VoterAddedEvent vote) => { voted |= vote.Voter.ControllerId == me.Id; }));
        var days = 0;
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (EndVotingEvent _) => { days++; }));

        while (days == 0 && table.Clock.Time < 1200)
        {
            table.Clock.Run(0.5);
            window.Refresh();
            foreach (var button in me.Process.Scenes.All<Button>().Where(static b => b.Interactable && buttons.Contains(b.Name)).ToArray())
                me.Process.Run(() => me.Process.The<Input>().TapOn(button));
        }

        Assert.Equal(1, days);
        Assert.True(voted);
        Assert.Superset(new HashSet<CommandNames> { CommandNames.GoNextPlayer, CommandNames.PlayerAddVote, CommandNames.ChallengeRequest }, heard);
        Assert.Empty(table.Errors);
    }
}
