namespace Tarnwick.Framework;

public enum Enum_AddressType { Global, Local, Private }

/// <summary>Three addresses of the load balancer, and which one is used.</summary>
public sealed record VellSetting
{
    public Enum_AddressType addressType { get; init; }
    public string ip_Global { get; init; } = "";
    public int port_Global { get; init; }
    public string ip_Local { get; init; } = "";
    public int port_Local { get; init; }
    public string ip_Private { get; init; } = "";
    public int port_Private { get; init; }

    public static (string Ip, int Port) GetAddress()
    {
        var known = DataFile.Read<VellSetting>("VellLoadbalancer/VellSetting") ?? throw new FileNotFoundException("The load balancer's address isn't set.");
        return known.addressType switch
        {
            Enum_AddressType.Local => (known.ip_Local, known.port_Local),
            Enum_AddressType.Private => (known.ip_Private, known.port_Private),
            _ => (known.ip_Global, known.port_Global),
        };
    }
}
