namespace Tarnwick.Devtools;

/// <summary>A tutorial that leads through three pages of the workshop.</summary>
sealed class Tour
{
    const string Start = nameof(Start);

    readonly TutorialManager manager;
    readonly VisitStep[] steps =
    [
        .. new[] { "Tailor", "Tests", "Yard" }.Select(static page => new VisitStep { stepName = page, conditions = [new PageIsOpen(page)] }),
    ];

    public Tour()
    {
        var (words, sign) = (new Label { Style = Styles.Body, Side = TextSide.Centre }, new Image("icons/down") { Size = new(64) });
        var bubble = new Panel("Bubble")
        {
            Anchor = Anchor.BottomCentre, Offset = new(0, -240), Style = Panels.Toast,
            Children = [new Column { Spacing = 12, Across = Across.Centre, Children = [words, sign] }],
        };
        View = new("Tour") { Anchor = Anchor.Fill, TouchPasses = true, Children = [bubble] };
        manager = new(new(new HintTarget("Guide", bubble, words, sign)), new());
        Keep(Start);
        foreach (var (page, text, x, colour) in new[]
        {
            ("Tailor", "خیاط آدم‌ها را می‌سازد.", 200f, Palette.TurquoiseLight), ("Tests", "این‌جا می‌شود همه چیز را امتحان کرد.", -200f, Palette.SaffronLight),
            ("Yard", "و در حیاط می‌شود قدم زد.", 200f, Palette.PomegranateLight),
        })
        {
            (words.Text, bubble.Offset, sign.Tint) = (text, bubble.Offset with { X = x }, colour);
            Keep(page);
        }
        manager.LoadStep(Start);
        foreach (var step in steps) step.StepEnded += (_, place) => Go(place + 1);

        void Keep(string step) => manager.database.AddHints(manager.hintController.SerializeHints(), step);
    }

    public View View { get; }

    public void Begin()
    {
        View.Show();
        Go(0);
    }

    void Go(int place)
    {
        if (place < steps.Length) Visit(steps[place], place).Detach(View);
        else
        {
            manager.LoadStep(Start);
            View.Hide();
        }
    }

    async Task Visit(VisitStep step, int place)
    {
        step.ActiveStep(manager, place);
        step.ShowStep(manager);
        while (!await step.StepConditions())
        {
            await Wait.NextFrame();
            if (View.IsDestroyed) return;
        }
        step.EndStep();
    }

    sealed class VisitStep : BaseTutorialStep
    {
        public override void InactiveStep() { }
    }

    sealed class PageIsOpen(string page) : ICondition
    {
        public string Name => page;

        public Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler) =>
            Task.FromResult(GameProcess.Current.Scenes.All<View>().Any(view => view.Name == page && view.IsVisible));
    }
}
