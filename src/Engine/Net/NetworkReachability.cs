using System.Net.NetworkInformation;

namespace Vantro.Engine;

public enum NetworkReachability
{
    NotReachable = 0,
    ReachableViaCarrierDataNetwork = 1,
    ReachableViaLocalAreaNetwork = 2,
}

/// <summary>Whether this machine has a network at all.</summary>
public static class Network
{
    /// <summary>Set to play "no network"; null asks the machine.</summary>
    public static NetworkReachability? Forced { get; set; }

    /// <summary>Loopback counts: a game can be played on one machine, and then it is all that there is.</summary>
    public static NetworkReachability Reachability
    {
        get
        {
            if (Forced is { } forced)
            {
                return forced;
            }

            foreach (var adapter in NetworkInterface.GetAllNetworkInterfaces())
            {
                if (adapter.OperationalStatus is OperationalStatus.Up or OperationalStatus.Unknown)
                {
                    return NetworkReachability.ReachableViaLocalAreaNetwork;
                }
            }

            return NetworkReachability.NotReachable;
        }
    }
}
