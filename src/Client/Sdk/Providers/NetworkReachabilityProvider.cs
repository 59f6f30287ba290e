/*
 * Keeps the last known reachability, read once at construction and then set by
 * NetworkReachabilityServiceBehaviour.
 */
using System;

namespace Halvane;

/// <summary>Whether, and how, the device can reach others.</summary>
public class NetworkReachabilityProvider(IEngineFacade engineFacade)
{
    public event Action<NetworkReachability>? OnNetworkReachabilityChanged;

    public NetworkReachability NetworkReachability { get; private set; } = engineFacade.InternetReachability();

    /// <summary>
    /// Raises the event even for an unchanged value; the polling behaviour does the comparing.
    /// </summary>
    public void NetworkReachabilityChanged(NetworkReachability connectivity)
    {
        NetworkReachability = connectivity;
        OnNetworkReachabilityChanged?.Raise(connectivity);
    }

    public bool IsNetworkReachable() => NetworkReachability != NetworkReachability.NotReachable;

    /// <summary>
    /// Describes the argument, not the stored state: 1 gives "cell", 3 gives "undefined".
    /// </summary>
    public string GetNetworkState(NetworkReachability networkReachability) => (int)networkReachability switch
    {
        0 => "none",
        1 => "cell",
        2 => "wifi",
        _ => "undefined"
    };
}
