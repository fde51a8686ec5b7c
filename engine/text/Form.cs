namespace Tarnwick.Engine;

/// <summary>Texts that stand together on a view, and the button that they are written for: keys lead from one to the next.</summary>
static class Form
{
    /// <summary>Gives the focus to the text behind this one, or before it; after the last comes the first.</summary>
    public static void GoOn(TextInput from, bool back)
    {
        var texts = Texts(from);
        Focus(texts[(texts.IndexOf(from) + (back ? texts.Count - 1 : 1)) % texts.Count]);
    }

    /// <summary>Goes on to the next text. Behind the last one, the form is done.</summary>
    public static void Enter(TextInput from)
    {
        var texts = Texts(from);
        if (texts.IndexOf(from) + 1 is var next && next < texts.Count)
        {
            Focus(texts[next]);
            return;
        }
        var main = Views(from).Select(static view => view.Below<Button>().Where(static button => button.Style.IsMain).ToArray())
            .FirstOrDefault(static buttons => buttons.Length > 0);
        // Among several, such as those of a list, none is meant.
        if (main is [{ Interactable: true } button]) button.Press();
    }

    static List<TextInput> Texts(TextInput one) => [.. Views(one)[0].Below<TextInput>().Where(text => text.IsWritable || text == one)];

    /// <summary>The views that hold it, from the nearest on; the whole canvas where there is none.</summary>
    static List<SceneObject> Views(TextInput text)
    {
        var views = new List<SceneObject>();
        for (var at = text.Parent; at is not null; at = at.Parent)
            if (at is View || (at is Canvas && views.Count == 0)) views.Add(at);
        return views;
    }

    static void Focus(TextInput text)
    {
        text.Focus();
        for (var at = text.Parent; at is not null; at = at.Parent)
            if (at is ScrollView list) list.BringIntoView(text);
    }
}
