/*
 * Polls the kind of network in a coroutine that the constructor starts, and looks up the
 * platform's host name whenever that kind has changed. Callers read the properties or hear the
 * events, which follow the lookup. Ready turns true after the first full pass, and
 * InternetAvailable is false until then.
 */
using System;
using System.Collections;
using System.Net;

namespace Vantro.Client.Core;

/// <summary>Follows the device's network, and looks after each change whether the platform's name is known there.</summary>
public class WifiChecker
{
    /// <summary>Seconds between two checks.</summary>
    const float WaitingTime = 2;

    readonly string _endPointUrl;
    bool _connectionAvailable;

    public WifiChecker(string platformUrl, ICoroutine host)
    {
        // Only a host name can be looked up, so scheme, port and path are dropped.
        _endPointUrl = Uri.TryCreate(platformUrl, UriKind.Absolute, out var address) ? address.Host : string.Empty;
        host.StartCoroutine(Check());
    }

    public event Action? WifiEnabled;
    public event Action? WiFiDisabled;

    public bool IsWifiConnected { get; private set; }
    public bool IsDataCarrierConnected { get; private set; }
    public bool Ready { get; private set; }
    public bool InternetAvailable => Ready && (IsWifiConnected || IsDataCarrierConnected) && _connectionAvailable;

    IEnumerator Check()
    {
        // Null differs from every status, so the first pass does a lookup too.
        NetworkReachability? previous = null;
        while (true)
        {
            var reachability = InternetReachability.Status;
            IsWifiConnected = reachability == NetworkReachability.ReachableViaLocalAreaNetwork;
            IsDataCarrierConnected = reachability == NetworkReachability.ReachableViaCarrierDataNetwork;
            if (reachability != previous)
            {
                previous = reachability;
                var lookup = Activity.Track("the name of the platform", Dns.GetHostAddressesAsync(_endPointUrl), isSeen: false);
                while (!lookup.IsCompleted)
                    yield return null;

                // A failed lookup gives false here and doesn't end the loop. The event below is
                // about Wi-Fi alone: a switch to mobile data raises WiFiDisabled although
                // InternetAvailable can be true.
                _connectionAvailable = lookup.IsCompletedSuccessfully;
                (IsWifiConnected && _connectionAvailable ? WifiEnabled : WiFiDisabled)?.Invoke();
            }

            Ready = true;
            yield return WaitingTime;
        }
    }
}
