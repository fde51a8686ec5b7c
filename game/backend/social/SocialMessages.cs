namespace Tarnwick.Backend;

// Messages between a phone and the social server. Requests go to the web API instead.

/// <summary>Shows the ticket that the web API gave to this player.</summary>
[Message("Social.Login", Direction.ToServer)]
public sealed class MessageSocialLogin : Message
{
    public string Ticket = "";

    public override void Travel(Wire wire) => wire.Text(ref Ticket);
}

/// <summary>Sets the status that friends see; without a word the player is hidden.</summary>
[Message("Social.Status", Direction.ToServer)]
public sealed class MessageSocialStatus : Message
{
    public string Status = "", Details = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref Status);
        wire.Text(ref Details);
    }
}

/// <summary>Tells the player some news. The first message is empty: it confirms the connection.</summary>
[Message("Social.News", Direction.ToPhone)]
public sealed class MessageSocialNews : Message
{
    public string Kind = "", About = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref Kind);
        wire.Text(ref About);
    }
}
