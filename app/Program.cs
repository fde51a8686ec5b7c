using System.Numerics;
using Tarnwick.Engine;

var process = new GameProcess("phone");
process.Log.Written.Add(ConsoleLog.Print);
process.Use(DataFolder.Of("tarnwick"));
process.Scenes.Define("Gallery", () =>
[
    new Camera(),
    new Sprite { Picture = "lamp", Height = 8 , Position = new(0, 5, 0) },
    new Canvas
    {
        Children =
        [
            new Label("سلام! شب شد؛ مافیا بیدار شود. Player_7 هم هست") { Anchor = Anchor.Centre, Style = new(64, 700) },
            new Label("شهر در خواب است و فقط چراغ قهوه‌خانه روشن مانده. هر بازیکن ۳۰ ثانیه وقت دارد تا حرف بزند.") { Anchor = Anchor.AcrossBottom, Inset = new(60), Side = TextSide.Centre },
        ],
    },
]);
process.Run(() =>
{
    process.Use<Device>(new NativeDevice());
    process.Use<Microphone>(new NativeMicrophone());
    process.Scenes.Load("Gallery").Detach("app");
});
using var window = new Window(process, "Tarnwick", 450, 1000);
using var speaker = new Speaker(process);
return window.Run();
