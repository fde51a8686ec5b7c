namespace Tarnwick.Engine;

/// <summary>The text inputs of a view and its main button. Keys lead from one to the next.</summary>
static class Form
{
    /// <summary>Moves the focus to the next or previous text input, and from the last to the first.</summary>
    public static void FocusNext(TextInput from, bool back)
    {
        var texts = Texts(from);
        Focus(texts[(texts.IndexOf(from) + (back ? texts.Count - 1 : 1)) % texts.Count]);
    }

    /// <summary>Goes to the next text input. After the last one, presses the form's button.</summary>
    public static void Enter(TextInput from)
    {
        var texts = Texts(from);
        if (texts.IndexOf(from) + 1 is var next && next < texts.Count)
        {
            Focus(texts[next]);
            return;
        }
        Press(Views(from).Select(MainButtons).FirstOrDefault(static buttons => buttons.Length > 0));
    }

    /// <summary>
    /// Presses the main button of a view in which no text has the focus. A view without buttons is closed, as is one whose only button says that it closes it.
    /// </summary>
    public static void Enter(View view)
    {
        if (view.IsUnread) return;
        Button[] buttons = [.. view.Below<Button>()];
        if (buttons is [] || (buttons is [{ Text.Length: > 0 } only] && only == view.ClosedBy)) view.Escaped?.Invoke();
        else Press(MainButtons(view));
    }

    static Button[] MainButtons(SceneObject view) => [.. view.Below<Button>().Where(static button => button.Style.IsMain)];

    /// <summary>With several main buttons, as in a list, none is pressed.</summary>
    static void Press(Button[]? main)
    {
        if (main is [{ Interactable: true } button]) button.Press();
    }

    static List<TextInput> Texts(TextInput one) => [.. Views(one)[0].Below<TextInput>().Where(text => text.IsWritable || text == one)];

    /// <summary>The views that contain the input, from the innermost; the canvas if there is none.</summary>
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
