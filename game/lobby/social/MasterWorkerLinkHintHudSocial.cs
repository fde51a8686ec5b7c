namespace Tarnwick.Lobby;

/// <summary>Shows badges for news from friends and groups, and removes each with its notice.</summary>
/// <param name="place">The path's end in the tree of hints.</param>
public sealed class MasterWorkerLinkHintHudSocial(MasterWorkerSocialApi social, string place) : MasterWorkerLink<MasterWorkerHintHud>
{
    readonly HashSet<int> shown = [];

    protected override void OnSetup()
    {
        MasterBroadcast.SubscripBroadcast(this, (SocialChangedEvent _) => Light());
        MasterBroadcast.SubscripBroadcast(this, (SocialConnectedEvent _) => Light());
        Begin().Detach(this);
    }

    /// <summary>Adds badges for news that arrived before the lobby opened.</summary>
    async Task Begin()
    {
        await Wait.NextFrame();
        Light();
    }

    void Light()
    {
        if (Worker.Controller.FindHintHud(place) is not { } way) return;
        foreach (var id in social.Notices.Keys.Except(shown).ToArray())
        {
            shown.Add(id);
            Worker.Controller.ActiveHint(way.directory);
        }
        foreach (var id in shown.Except(social.Notices.Keys).ToArray())
        {
            shown.Remove(id);
            Worker.Controller.ReachHint(way.directory);
        }
    }
}
