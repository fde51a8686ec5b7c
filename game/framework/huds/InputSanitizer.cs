namespace Tarnwick.Framework;

/// <summary>Removes characters from a text input that could start a tag.</summary>
public sealed class InputSanitizer : Component
{
    public required TextInput inputField { get; init; }

    protected override void OnStart()
    {
        var told = inputField.TextChanged;
        inputField.TextChanged = text =>
        {
            SanitizeInput(text);
            told?.Invoke(inputField.Text);
        };
    }

    public void SanitizeInput(string input) => inputField.Text = input.Replace("<", "&-_&").Replace(">", "&-_&");
}
