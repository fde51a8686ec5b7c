using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Scripting;

/// <summary>Script instructions that run on phones.</summary>
public class HudWordsTests
{
    [Theory]
    [InlineData("B", "C", "BCDA")]
    [InlineData("C", "B", "CBAD")]
    [InlineData("D", "A", "DABC")]
    [InlineData("A", "D", "ADCB")]
    [InlineData("A", "nobody", "")]
    public void TheFirstTwoSpeakersSetTheDirection(string first, string second, string expected) =>
        Assert.Equal(expected, string.Concat(InstructionVisualizeSpeakDirection.Round(["A", "B", "C", "D"], first, second)));

    [Theory]
    [InlineData(12, 11)]
    [InlineData(12.5, 14)]
    [InlineData(13, 12)]
    public void TheCameraShowsMoreOfALargerTable(double seats, float width)
    {
        var (clock, process, camera, canvas) = (new HandClock(), new GameProcess("camera"), new Camera(), new Canvas());
        clock.Add(process);
        process.Do(() =>
        {
            var owner = new Actions();
            process.Scenes.Kept.Add(new SceneObject("script") { Components = [owner] });
            new InstructionList { new InstructionAdjustCameraSize { m_Value = seats, m_Camera = camera, m_Canvas = canvas } }.Start(new(), owner);
        });
        clock.Run(.1);
        Assert.NotEqual(width, camera.View.X, .1f);
        clock.Run(5);
        Assert.Equal(camera.View.X * 100, canvas.Least.X, .1f);
        Assert.Equal(width * 19.2f / 10.8f, camera.View.Y, .1f);
    }

    [Theory]
    [InlineData("امتیاز => 5", "امتیاز تو 5 است")]
    [InlineData("امتیاز => 5 => 6", "امتیاز => 5 => 6")]
    public void ALabelShowsATermWithItsValue(string text, string expected)
    {
        var process = new GameProcess("texts");
        process.Use(new LanguageSource(new Dictionary<string, Dictionary<string, string>>
        {
            ["Persian"] = new() { ["امتیاز"] = "امتیاز تو {STRING_DYNAMIC} است" }, ["English"] = [],
        }));
        var label = new Label();
        process.Do(() =>
        {
            var owner = new Actions();
            process.Scenes.Kept.Add(new SceneObject("script") { Components = [owner] });
            new InstructionList
            {
                new InstructionSetTermAndValueParameterWithUniqueTypeString { m_Localize = label, m_Text = text },
                new InstructionChangeLanguageLocalize(false),
            }.Start(new(), owner);
            Assert.Equal(1, new GetPropertyGetNumberLanguageIndex().Get(new()));
            new InstructionList { new InstructionChangeLanguageLocalize(true) }.Start(new(), owner);
            Assert.Equal("Persian", new GetPropertyGetStringLanguageName().Get(new()));
        });
        Assert.Equal(expected, label.Text);
    }
}
