namespace Tarnwick.Backend;

// What a phone and the keeper of the lines say to each other. All that a phone asks for goes to the web API.

/// <summary>The web API has given the ticket to this player, and to nobody else.</summary>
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

/// <summary>Something has happened that concerns the player. The first news says nothing: the line is open.</summary>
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
