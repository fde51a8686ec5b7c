namespace Tarnwick.Match.Client;

/// <summary>Ignores touches on a button in its first seconds, because they may have been meant for whatever was there before.</summary>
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
