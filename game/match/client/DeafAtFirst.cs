namespace Tarnwick.Match.Client;

/// <summary>Lets a button take no touch in its first seconds: that may have been meant for what stood there before.</summary>
sealed class DeafAtFirst(double seconds) : Component
{
    protected override void OnEnabled()
    {
        var button = (Button)Object;
        button.Interactable = false;
        Run(async me =>
        {
            await me.Seconds(seconds);
            button.Interactable = true;
        });
    }
}
