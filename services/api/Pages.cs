using System.Net;

namespace Tarnwick.Services.Api;

/// <summary>The small pages that players see in their browsers. They can only lead back to the program that opened them.</summary>
static class Pages
{
    const string Frame = """
        <!doctype html><html lang="fa" dir="rtl"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>{0}</title>
        <style>
        body {{ background: #14172b; color: #f5ebdd; font: 1.2em sans-serif; text-align: center; padding: 20vh 1em }}
        button, input {{ font: inherit; margin: .4em; padding: .6em 1.2em; border: 0; border-radius: 1em }}
        button {{ background: #f2a541; color: #14172b }}
        </style>
        <h1>{0}</h1><p>{1}</p>{2}
        """;

    public static Reply MessagePage(string title, string text) => Reply.Page(string.Format(null, Frame, title, text, ""));

    /// <summary>A page with one question, answered by typing or choosing. The program's own fields are sent back with the answer.</summary>
    public static Reply Ask(Request from, string title, string text, (string Value, string Label)[] answers, (string Name, string Label)? input = null,
        params (string Name, string Value)[] kept)
    {
        (string Name, string Value)[] hidden = [.. kept, ("redirect_uri", from["redirect_uri"]), ("state", from["state"])];
        var fields = string.Concat(hidden.Select(static field =>
            $"""<input type="hidden" name="{field.Name}" value="{WebUtility.HtmlEncode(field.Value)}">"""));
        if (input is { } typed) fields += $"""<input name="{typed.Name}" placeholder="{typed.Label}" autofocus><br>""";
        fields += string.Concat(answers.Select(static answer => $"""<button name="choice" value="{answer.Value}">{answer.Label}</button>"""));
        return Reply.Page(string.Format(null, Frame, title, text, $"""<form method="post">{fields}</form>"""));
    }

    /// <summary>The token may reach only a program on the player's own machine.</summary>
    public static Reply GoBack(Request from, string query)
    {
        var isHere = Uri.TryCreate(from["redirect_uri"], UriKind.Absolute, out var back) && back is { Scheme: "http", IsLoopback: true };
        return isHere
            ? new([], Status: 302, Location: $"{back!.GetLeftPart(UriPartial.Path)}?{query}&state={Uri.EscapeDataString(from["state"])}")
            : MessagePage("تمام شد", "برگرد سر میز؛ این صفحه را می‌توانی ببندی.");
    }
}
