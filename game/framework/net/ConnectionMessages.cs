namespace Tarnwick.Framework;

/// <summary>Introduces a phone to the load balancer as soon as it is connected.</summary>
[Message("_NetworkManager._MessageManager.BaseMessages.MessageConnectionData", Direction.ToServer)]
public sealed class MessageConnectionData : Message
{
    public string UniqId = "", DisplayName = "", DeviceId = "", PublicIp = "";
    public int Score, TotalMatch;
    public string[] BlackList = [];
    public CustomDynamicData[] Data = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref UniqId);
        wire.Text(ref DisplayName);
        wire.Text(ref DeviceId);
        wire.Text(ref PublicIp);
        wire.Int(ref Score);
        wire.Int(ref TotalMatch);
        wire.Texts(ref BlackList);
        wire.Data(ref Data);
    }
}

/// <summary>Has no content.</summary>
[Message("VellExtentions.Network._NetworkManager._MessageManager.BaseMessages.MessageConnectionCustomMatchData", Direction.ToServer)]
public sealed class MessageConnectionCustomMatchData : Message
{
    public override void Travel(Wire wire) { }
}
