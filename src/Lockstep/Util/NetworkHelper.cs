/*
 * Resolves the machine's own host name and takes the first IPv4 address; a failed lookup is logged
 * and gives the same empty string as one without results.
 */
using System.Net;
using System.Net.Sockets;
using Lockstep.Logging;

namespace Lockstep.Util;

public static class NetworkHelper
{
    /// <summary>This device's first IPv4 address; empty when there is none.</summary>
    public static string GetLocalIP()
    {
        try
        {
            IPAddress[] addresses = Dns.GetHostAddresses(Dns.GetHostName(), AddressFamily.InterNetwork);
            return addresses.FirstOrDefault()?.ToString() ?? "";
        }
        catch (SocketException e)
        {
            Debug.LogError(e);
            return "";
        }
    }
}
