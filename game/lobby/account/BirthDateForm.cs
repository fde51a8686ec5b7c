using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>Three lists from which the player chooses his birthday in the Solar Hijri calendar.</summary>
public sealed class BirthDateForm : Column
{
    const int Years = 90;

    static readonly Option[] months =
        ["فروردین", "اردیبهشت", "خرداد", "تیر", "مرداد", "شهریور", "مهر", "آبان", "آذر", "دی", "بهمن", "اسفند"];

    int newest;

    public BirthDateForm()
    {
        Spacing = 24;
        Day.Options = ["روز", .. Enumerable.Range(1, 31).Select(static day => new Option(Text(day)))];
        Month.Options = ["ماه", .. months];
        Children =
        [
            new Label("کِی به دنیا آمدی؟") { Style = Styles.Heading, Side = TextSide.Centre },
            new Label("تا سر میز هم‌سن‌هایت بنشینی. بین خودمان می‌ماند.") { Style = Styles.Body with { Colour = Palette.CreamMuted }, Side = TextSide.Centre },
            new Row { Spacing = 16, Across = Across.Stretch, Children = [Day, Month, Year] },
            textError,
            buttonConfirm,
        ];
    }

    /// <summary>The first entry of each list means "not chosen".</summary>
    public DropDown Day { get; } = new() { Name = "Day", Grow = 1 };
    public DropDown Month { get; } = new() { Name = "Month", Grow = 1.4f };

    /// <summary>Its list begins with children, and opens at players between twenty and thirty.</summary>
    public DropDown Year { get; } = new() { Name = "Year", Grow = 1.2f, Likely = 21 };

    public Label textError { get; } = new() { Style = Styles.Small with { Colour = Palette.PomegranateLight }, Side = TextSide.Centre, Active = false };
    public Button buttonConfirm { get; } = new("ثبت کن") { Name = "Confirm birthday", Style = Buttons.Primary, Interactable = false };

    /// <summary>Marks the chosen day as one that the month doesn't have.</summary>
    public bool IsDayWrong
    {
        set
        {
            textError.Active = value;
            Day.Style = value ? Month.Style with { Border = new(Palette.PomegranateLight, 5) } : Month.Style;
        }
    }

    /// <summary>The latest year of birth in the list.</summary>
    public int Newest
    {
        set
        {
            newest = value;
            Year.Options = ["سال", .. Enumerable.Range(0, Years).Select(older => new Option(Text(newest - older)))];
        }
    }

    /// <summary>The chosen date; -1 for parts that aren't chosen.</summary>
    public (int Year, int Month, int Day) Chosen =>
        (Year.Value > 0 ? newest - Year.Value + 1 : -1, Month.Value > 0 ? Month.Value : -1, Day.Value > 0 ? Day.Value : -1);

    public string MonthName => Month.Options[Month.Value].Text;

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
