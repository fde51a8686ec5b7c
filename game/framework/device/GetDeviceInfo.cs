using System.Globalization;
using System.Net.NetworkInformation;

namespace Tarnwick.Framework;

/// <summary>The device's data for the backend. They contain the device id and must never be logged.</summary>
public static class GetDeviceInfo
{
    public static CustomStringDataHandler GetDeviceInformation()
    {
        var device = GameProcess.Current.The<Device>();
        return new([
            new("Device Model", device.Model),
            new("Device Name", device.Name),
            new("Device Type", "Desktop"),
            new("Device unique identifier", device.Id),
            // The game draws without a graphics card.
            new("Whether texture copying is supported", "None"),
            new("Video Card ID", "0"),
            new("Graphic Card Name", "Software"),
            new("Graphic Card Type", "Software"),
            new("Video Card Vendor", ""),
            new("Video Card Vendor ID", "0"),
            new("Video card version number", ""),
            new("Video memory size (unit: MB)", "0"),
            new("Do you support multithreaded rendering", "False"),
            new("Number of supported render targets", "1"),
            new("System memory size (unit: MB)", device.MemoryInMegabytes.ToString(CultureInfo.InvariantCulture)),
            new("Operating system", device.SystemName),
            new("Mac Address", GetMacAddress()),
            new("DeviceIMEI", "NotFound"),
        ]);
    }

    /// <summary>Address of the first network card that has one, as twelve digits; "Null" without any.</summary>
    public static string GetMacAddress()
    {
        try
        {
            // On some systems the loopback card has an address of zeros, which would be the same for every player.
            return NetworkInterface.GetAllNetworkInterfaces()
                .Select(static card => card.GetPhysicalAddress().ToString())
                .FirstOrDefault(static address => address.Any(static digit => digit != '0')) ?? "Null";
        }
        catch (NetworkInformationException) { return "Null"; }
    }
}
