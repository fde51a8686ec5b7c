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
        if (texts.IndexOf(from) + 1 is var next && next < texts.Count) Focus(texts[next]);
        else if (Views(from).Select(MainButton).FirstOrDefault(static button => button is not null) is { Interactable: true } button) button.Press();
    }

    static List<TextInput> Texts(TextInput one) => [.. Views(one).First().Below<TextInput>().Where(text => text.IsWritable || text == one)];

    static Button? MainButton(SceneObject view) => view.Below<Button>().FirstOrDefault(static button => button.Style.IsMain);

    /// <summary>The views that hold it, from the nearest on; the whole canvas where there is none.</summary>
    static IEnumerable<SceneObject> Views(TextInput text)
    {
        var found = false;
        for (SceneObject at = text; ; at = at.Parent)
        {
            if (at is View || (at.Parent is null && !found))
            {
                found = true;
                yield return at;
            }
            if (at.Parent is null) yield break;
        }
    }

    static void Focus(TextInput text)
    {
        text.Focus();
        for (var at = text.Parent; at is not null; at = at.Parent)
            if (at is ScrollView list) list.BringIntoView(text);
    }
}
