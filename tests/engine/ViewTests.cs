namespace Tarnwick.Tests.Engine;

public class ViewTests
{
    readonly Stage stage = new();
    readonly List<string> told = [];

    sealed class Witness(List<string> told) : Component
    {
        protected override void OnEnabled() => told.Add("on");
        protected override void OnDisabled() => told.Add("off");
    }

    View Make(bool visible = false) => stage.Show(() => new View { IsVisible = visible, Components = [new Witness(told)] });

    [Fact]
    public void AViewIsShownAndHidden()
    {
        var view = Make();
        void Is(ViewState state, bool visible, bool active) =>
            Assert.Equal((state, visible, !visible, active), (view.State, view.IsVisible, view.IsHidden, view.Active));

        Is(ViewState.Hidden, false, false);
        stage.Run(view.Hide);
        Is(ViewState.Hidden, false, false);
        stage.Run(view.Show);
        Is(ViewState.Showing, true, true);
        stage.Clock.Run(.5);
        Is(ViewState.Visible, true, true);
        stage.Run(view.Show);
        Is(ViewState.Visible, true, true);
        stage.Run(view.Hide);
        Is(ViewState.Hiding, false, true);
        stage.Clock.Run(.5);
        Is(ViewState.Hidden, false, false);
        stage.Run(() => view.Active = true);
        Is(ViewState.Hidden, false, true);
        Assert.Equal(["on", "off", "on"], told);
    }

    /// <summary>S shows, H hides, N hides at once; P and p switch the parent on and off, X the object off; a dot waits for a few frames.</summary>
    [Theory]
    [InlineData("S.H", ViewState.Hidden, "on off")]
    [InlineData("SHS", ViewState.Visible, "on off on")]
    [InlineData("S.H.S", ViewState.Visible, "on off on")]
    [InlineData("S.H.S.H", ViewState.Hidden, "on off on off")]
    [InlineData("S.N", ViewState.Hidden, "on off")]
    [InlineData("S.HNS", ViewState.Visible, "on off on")]
    [InlineData("S.Pp", ViewState.Visible, "on off on")]
    [InlineData("S.H.Pp", ViewState.Hidden, "on off")]
    [InlineData("PSp", ViewState.Visible, "on")]
    [InlineData("S.XS", ViewState.Visible, "on off on")]
    public void QuickTogglesEndInTheLastState(string toggles, ViewState end, string switched)
    {
        var view = Make();
        foreach (var toggle in toggles)
            if (toggle == '.') stage.Clock.Run(.06);
            else
                stage.Run(toggle switch
                {
                    'S' => view.Show,
                    'H' => view.Hide,
                    'N' => view.HideNow,
                    'X' => () => view.Active = false,
                    _ => () => stage.Canvas.Active = toggle == 'p',
                });
        stage.Clock.Run(.5);
        Assert.Equal((end, end is ViewState.Visible), (view.State, view.Active));
        Assert.Equal(switched, string.Join(' ', told));
    }

    [Fact]
    public void AwaitingAHideEndsBeforeTheNextShow()
    {
        var view = Make(visible: true);
        async Task Close()
        {
            view.Hide();
            await view.Settled;
            told.Add($"{view.State}");
        }
        stage.Run(() => Close().Detach("test"));
        stage.Clock.Run(.05);
        stage.Run(view.Show);
        Assert.Equal(["on", "off", "Hidden", "on"], told);
        Assert.Equal(ViewState.Showing, view.State);
    }

    /// <summary>Like a popup, which is closed by a touch beside it.</summary>
    sealed class Background : Component, IClicked
    {
        public void OnClick(Pointer pointer) { }
    }

    /// <summary>A double click on what lies below counts as soon as the view has gone.</summary>
    [Fact]
    public void AHidingViewBlocksTouchesWithoutReacting()
    {
        View view = null!;
        Button under = null!, over = null!;
        stage.Show(() => under = new Button { Size = new(400), Pressed = () => told.Add("under") });
        stage.Show(() => view = new View
        {
            IsVisible = true, Components = [new Background()], Children = [over = new Button { Size = new(400), Pressed = () => told.Add("over") }],
        });
        stage.Tap(under);
        stage.Clock.Run(.5);
        stage.Run(view.Hide);
        stage.Tap(under);
        stage.Clock.Run(.2);
        stage.Tap(under);
        Assert.Equal(["over", "under"], told);
    }

    [Fact]
    public void AViewDestroyedDuringItsTransitionLeavesNothing()
    {
        var view = Make();
        stage.Run(view.Show);
        stage.Clock.Run(.05);
        stage.Run(view.DestroyNow);
        stage.Clock.Run(.5);
        Assert.Equal(["on", "off"], told);
    }
}
