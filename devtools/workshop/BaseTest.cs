using System.Reflection;

namespace Tarnwick.Devtools;

/// <summary>A check that can be made while the program runs. All subclasses are found and listed.</summary>
abstract class BaseTest(string name)
{
    /// <summary>All checks.</summary>
    public static IEnumerable<BaseTest> All =>
        Assembly.GetExecutingAssembly().GetTypes().Where(static type => !type.IsAbstract && type.IsAssignableTo(typeof(BaseTest)))
            .Select(static type => (BaseTest)Activator.CreateInstance(type)!);

    public string GetName() => name;

    /// <summary>Name of the check, its result, and the expected result.</summary>
    public abstract IEnumerable<(string What, string Is, string ShouldBe)> Check();
}

/// <summary>Calculations that cross the limits of days and months.</summary>
sealed class DateTest() : BaseTest("تاریخ")
{
    public override IEnumerable<(string, string, string)> Check() =>
        from check in new[]
        {
            ("2021-12-1 16:45:00", 8, "2021/12/2 0:45:0"), ("2021-11-30 22:00:00", 4, "2021/12/1 2:0:0"),
            ("2021-12-01 06:00:00", -8, "2021/11/30 22:0:0"), ("2021-11-30 01:00:00", 792, "2022/1/2 1:0:0"),
        }
        select ($"{check.Item1} {check.Item2:+0;-0}", $"{Date.Read(check.Item1).AddHour(check.Item2)}", check.Item3);
}

/// <summary>Checks that a folder of the content is complete.</summary>
abstract class ContentTest<T>(string name, string folder) : BaseTest(name) where T : class
{
    public override IEnumerable<(string, string, string)> Check() =>
        DataFile.ReadFolder<T>(folder).SelectMany(file => Faults(file.Value).Select(fault => ($"{folder}/{file.Key}", fault, "")))
            .DefaultIfEmpty((folder, "", ""));

    protected abstract IEnumerable<string> Faults(T file);
}

sealed class PopupTest() : ContentTest<Dictionary<string, PopupMessage>>("پیام‌ها", "popups")
{
    protected override IEnumerable<string> Faults(Dictionary<string, PopupMessage> file) =>
        // Code that shows a popup can add texts, but not those of its buttons.
        file.Where(static message => message.Value.buttons.Any(static text => text.GetText().Length == 0)).Select(static message => $"{message.Key} Not Exist");
}

sealed class ItemTest() : ContentTest<ItemObject>("اجناس", "items")
{
    protected override IEnumerable<string> Faults(ItemObject item)
    {
        if (item.Icon is { } icon && Content.Find("pictures", icon.Path, ".svg", ".png") is null) yield return icon.Path;
    }
}
