using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Scripting;

/// <summary>The words of scripts that run on phones.</summary>
public class HudWordsTests
{
    [Theory]
    [InlineData("B", "C", "BCDA")]
    [InlineData("C", "B", "CBAD")]
    [InlineData("D", "A", "DABC")]
    [InlineData("A", "D", "ADCB")]
    [InlineData("A", "nobody", "")]
    public void TheSpeakingOrderGoesTheShortWayToTheNeighbour(string first, string second, string expected) =>
        Assert.Equal(expected, string.Concat(InstructionVisualizeSpeakDirection.Round(["A", "B", "C", "D"], first, second)));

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
