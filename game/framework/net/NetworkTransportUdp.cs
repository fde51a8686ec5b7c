namespace Tarnwick.Framework;

/// <summary>Uses the network of its process: UDP, unless the process has another one.</summary>
public sealed class NetworkTransportUdp() : MessageTransport("127.0.0.1", 1337)
{
    const double LongestSilence = 10;

    /// <summary>
    /// Whether a connection outlasts some seconds in which a computer hangs. In a match the others wait for whoever is missing, so he must be noticed soon; he can
    /// return to his seat. At a table before its match he would lose it.
    /// </summary>
    public bool IsPatient { get; set; }

    protected override IEndpoint CreateEndpoint()
    {
        var endpoint = Process.Network().Open();
        if (IsPatient) endpoint.LongestSilence = LongestSilence;
        return endpoint;
    }
}
