namespace Tarnwick.Origin;

// Messages between a phone and the talk service.

[Message("Talk.Login", Direction.ToServer)]
public sealed class MessageTalkLogin : Message
{
    public string Account = "", Token = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref Account);
        wire.Text(ref Token);
    }
}

[Message("Talk.LoggedIn", Direction.ToPhone)]
public sealed class MessageTalkLoggedIn : Message
{
    public override void Travel(Wire wire) { }
}

/// <summary>Joins a channel and leaves the previous one; without a name, only leaves.</summary>
[Message("Talk.Join", Direction.ToServer)]
public sealed class MessageTalkJoin : Message
{
    public string Channel = "", Token = "";
    public bool Audio, Text;

    public override void Travel(Wire wire)
    {
        wire.Text(ref Channel);
        wire.Text(ref Token);
        wire.Bool(ref Audio);
        wire.Bool(ref Text);
    }
}

/// <summary>A participant has joined or is leaving; this can be the player himself. The count includes him.</summary>
[Message("Talk.Participant", Direction.ToPhone)]
public sealed class MessageTalkParticipant : Message
{
    public string Channel = "", Account = "";
    public int Speaker, Count;
    public bool Leaves;

    public override void Travel(Wire wire)
    {
        wire.Text(ref Channel);
        wire.Text(ref Account);
        wire.Int(ref Speaker);
        wire.Int(ref Count);
        wire.Bool(ref Leaves);
    }
}

[Message("Talk.Say", Direction.ToServer)]
public sealed class MessageTalkSay : Message
{
    public string Text = "";

    public override void Travel(Wire wire) => wire.Text(ref Text);
}

[Message("Talk.Said", Direction.ToPhone)]
public sealed class MessageTalkSaid : Message
{
    public string Account = "", DisplayName = "", Text = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref Account);
        wire.Text(ref DisplayName);
        wire.Text(ref Text);
    }
}
