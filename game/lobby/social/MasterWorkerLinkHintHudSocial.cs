namespace Tarnwick.Lobby;

/// <summary>Lights the way to what friends and groups have left for the player, and puts each light out when its notice is gone.</summary>
/// <param name="place">The way's end, as the hints know it.</param>
public sealed class MasterWorkerLinkHintHudSocial(MasterWorkerSocialApi social, string place) : MasterWorkerLink<MasterWorkerHintHud>
{
    readonly HashSet<int> lit = [];

    protected override void OnSetup()
    {
        MasterBroadcast.SubscripBroadcast(this, (SocialChangedEvent _) => Light());
        MasterBroadcast.SubscripBroadcast(this, (SocialConnectedEvent _) => Light());
        Begin().Detach(this);
    }

    /// <summary>Lights the badges for what was known before the lobby opened.</summary>
    async Task Begin()
    {
        await Wait.NextFrame();
        Light();
    }

    void Light()
    {
        if (Worker.Controller.FindHintHud(place) is not { } way) return;
        foreach (var id in social.Notices.Keys.Except(lit).ToArray())
        {
            lit.Add(id);
            Worker.Controller.ActiveHint(way.directory);
        }
        foreach (var id in lit.Except(social.Notices.Keys).ToArray())
        {
            lit.Remove(id);
            Worker.Controller.ReachHint(way.directory);
        }
    }
}
