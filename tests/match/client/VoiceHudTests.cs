using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

public class VoiceHudTests
{
    /// <summary>Goes on recording while it is pulled out, as the system's do.</summary>
    sealed class LooseMicrophone : Microphone
    {
        public bool IsPulledOut { get; set; }
        public override bool IsPluggedIn => IsRecording && !IsPulledOut;
        protected override bool Open(int rate, string? name) => true;
    }

    [Fact]
    public void ASpeakerSeesWhetherHisMicrophoneIsPluggedIn()
    {
        var (table, microphone) = (new Table(2), default(LooseMicrophone));
        var phone = table.Phones[0].Process;
        phone.Use(Controls.Theme);
        phone.Run(() =>
        {
            phone.The<Screen>().Resize(new(450, 1000));
            phone.Use<Microphone>(microphone = new());
        });
        table.JoinAll();
        table.Ask(new MasterJobUnMutePlayer(table.Ask(new MasterJobGetPlayer(Table.Id(1))).Player!.EntityId));

        Assert.Equal([MicrophoneState.Open, MicrophoneState.Missing, MicrophoneState.Open], new[] { false, true, false }.Select(isPulledOut =>
        {
            microphone!.IsPulledOut = isPulledOut;
            table.Clock.Run(1);
            return phone.Scenes.All<MicrophoneView>().Single().State;
        }));
        Assert.Empty(table.Errors);
    }
}
