using System;
using System.Collections.Generic;
using System.Globalization;

namespace Halvane;

// What the system tells, and what it is asked for.
public partial class HalvanePlatform
{
    readonly List<Uri?> pendingDeepLinkRequests = [];
    bool _readyForDeepLinks;

    /// <summary>A link that led the player here; null for one that can't be read.</summary>
    public event Action<Uri?>? OnDeepLinkRequested;

    internal IReadOnlyList<Uri?> WaitingLinks => pendingDeepLinkRequests;

    /// <summary>Keeps links from now on, although others than the game may still listen.</summary>
    internal void HoldDeepLinks() => _readyForDeepLinks = false;

    /// <summary>Lets links be delivered, those first that waited.</summary>
    public void SetReadyForDeepLinks()
    {
        _readyForDeepLinks = true;
        if (OnDeepLinkRequested == null)
            return;

        // A link that a handler fails on must not come back with each of the next ones.
        while (pendingDeepLinkRequests.Count > 0)
        {
            var link = pendingDeepLinkRequests[0];
            pendingDeepLinkRequests.RemoveAt(0);
            OnDeepLinkRequested.Raise(link);
        }
    }

    public void HandleNativeOpenUrl(string uriString)
    {
        if (!Uri.TryCreate(uriString, UriKind.Absolute, out var link))
            ZRLogger.LogWarning($"Failed to parse deep link uri [{uriString}]");
        if (_readyForDeepLinks && OnDeepLinkRequested != null)
            OnDeepLinkRequested.Raise(link);
        else
            pendingDeepLinkRequests.Add(link);
    }

    public void HandleNativeAndroidTrimMemory(string level) =>
        OnMemoryWarning?.Raise(int.TryParse(level, NumberStyles.Integer, CultureInfo.InvariantCulture, out var pressure) ? pressure : 0);

    public void HandleNativeiOSMemoryWarning(string val) => OnMemoryWarning?.Raise(0);

    public bool CheckPermission(DangerousAndroidPermission permission) => AndroidManifestPermission.IsPermitted(permission);

    public void RequestPermission(DangerousAndroidPermission permission, Action<string>? permitted, Action<string>? notPermittedShowRationale, Action<string>? notPermitted)
    {
        if (CheckPermission(permission))
            permitted?.Invoke(permission.ToString());
        else
            _androidManifestPermission.RequestPermission(permission, permitted, notPermittedShowRationale, notPermitted);
    }

    public void ShowAppInfo() => AndroidManifestPermission.ShowAppInfo();

    public void OnPermissionGranted(string permission) => _androidManifestPermission.OnPermissionGranted(permission);
    public void OnPermissionDenied(string permission) => _androidManifestPermission.OnPermissionDenied(permission);
    public void OnPermissionDeniedShowRationale(string permission) => _androidManifestPermission.OnPermissionDeniedShowRationale(permission);
}
