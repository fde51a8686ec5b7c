using Tarnwick.Lobby;

namespace Tarnwick.Tests.Lobby;

public sealed class FilterTests
{
    const string Half = "\u200C";

    readonly GameProcess process = new("phone");
    readonly HandClock clock = new();

    public FilterTests()
    {
        clock.Add(process);
        process.Do(() =>
        {
            MasterJobManager.Init();
            MasterJobManager.SubscriptJob(this, (VellGetFiltersDataJob _) => new VellGetFiltersDataJobCallback(new("1", [new("Text", ["Bad", "very rude"])])));
            process.Scenes.Kept.Add(new SceneObject("Filter") { Components = [new MasterWorkerFilter()] });
            process.Scenes.Find<MasterWorkerFilter>()!.ActiveMasterWorker().Detach("test");
        });
    }

    [Theory]
    [InlineData("a bad.thing", "a ***.thing")]
    [InlineData("BAD", "***")]
    [InlineData("badly", null)]
    [InlineData("badly bad", "***ly ***")]
    [InlineData("so very-rude!", null)]
    [InlineData("so very_rude", "so ****_****")]
    [InlineData("very  rude", null)]
    [InlineData("", null)]
    public void BadWordsAreMaskedInAnySpelling(string said, string? masked)
    {
        var judged = (TextFilterCallback)clock.Ask(process, new MasterJobFilter(FilterType.Text, new TextFilterArgs(said))).Result!;
        Assert.Equal((masked is not null, masked ?? said), (judged.Filtered, judged.FilteredStatement));
    }

    [Theory]
    [InlineData("مهسا", NameFilterValidationCallbackEnum.Valid)]
    [InlineData("مه", NameFilterValidationCallbackEnum.NotEnoughCharacter)]
    [InlineData(" مهسا", NameFilterValidationCallbackEnum.StartEndSpace)]
    [InlineData("   ", NameFilterValidationCallbackEnum.StartEndSpace)]
    [InlineData("مه  سا", NameFilterValidationCallbackEnum.TwoOrMoreSpace)]
    [InlineData("مه" + Half + Half + "سا", NameFilterValidationCallbackEnum.TwoOrMoreHalfSpace)]
    [InlineData("مه" + Half + "سا", NameFilterValidationCallbackEnum.HasSpecialChars)]
    [InlineData("مهسا!", NameFilterValidationCallbackEnum.HasSpecialChars)]
    [InlineData("مه\nسا", NameFilterValidationCallbackEnum.HasSpecialChars)]
    [InlineData("the  bad", NameFilterValidationCallbackEnum.HasBadWords)]
    public void ANameIsRefusedForItsFirstFault(string name, NameFilterValidationCallbackEnum fault) =>
        Assert.Equal(fault, clock.Ask(process, new MasterJobFilterValidateName(name, 3)).Result);

    [Fact]
    public void AnEmptyNameBreaksNothing() =>
        Assert.Equal(NameFilterValidationCallbackEnum.HasSpecialChars, clock.Ask(process, new MasterJobFilterValidateName("", 0)).Result);

    [Fact]
    public void TheTenthFieldOfATemplateIsNotReadAsTheFirst()
    {
        string[] fields = [.. Enumerable.Range(1, 10).Select(number => $"<{number}>")];
        Assert.Equal("<1><2><3><4><5><6><7><8><9><10>", FilterExtension.FillTemplateString("$1$2$3$4$5$6$7$8$9$10", fields));
        Assert.Equal("", FilterExtension.FillTemplateString("$1 and $2", ["one"]));
    }
}
