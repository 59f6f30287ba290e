using System;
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
    /// <summary>What was found last. To look takes long, so the system tells when it is worth it.</summary>
    private static NetworkReachability? known;

    static Network()
    {
        NetworkChange.NetworkAddressChanged += static (_, _) => known = null;
        NetworkChange.NetworkAvailabilityChanged += static (_, _) => known = null;
    }

    /// <summary>Set to play "no network"; null asks the machine.</summary>
    public static NetworkReachability? Forced { get; set; }

    public static NetworkReachability Reachability => Forced ?? (known ??= Look());

    /// <summary>Loopback counts: a game can be played on one machine, and then it is all that there is.</summary>
    private static NetworkReachability Look() =>
        Array.Exists(NetworkInterface.GetAllNetworkInterfaces(), static adapter => adapter.OperationalStatus is OperationalStatus.Up or OperationalStatus.Unknown)
            ? NetworkReachability.ReachableViaLocalAreaNetwork
            : NetworkReachability.NotReachable;
}
