/*
 * Holds the advertising id with its tracking flag and permission status, and tells subscribers
 * when the id or the status changes. The constructor's handler comes first and stores the id, or
 * deletes the stored one when it is null or empty.
 */
using System;

namespace Halvane;

/// <summary>Knows by which id advertisers know this device, if the player lets them.</summary>
public class AdvertisingIdProvider
{
    const string adIdPrefkey = "AdId";

    IDFAPermissionStatus _adTrackingPermissionStatus = IDFAPermissionStatus.NotDetermined;

    public AdvertisingIdProvider() => OnAdvertisingIdChanged = adId => KeptText.Write(adIdPrefkey, adId);

    public event Action<string?> OnAdvertisingIdChanged;
    public event Action<string> OnAdvertisingIdFailure { add { } remove { } }

    public string? AdvertisingId { get; private set; }
    public bool AdTrackingEnabled { get; private set; }

    public void RequestAdvertisingId() => AdvertisingIdChanged(NativeInfo.GetAdId(true), NativeInfo.IsAdTrackingEnabled(), IDFAPermissionStatus.Invalid);

    public void AdvertisingIdChanged(string? adId, bool adTrackingEnabled, IDFAPermissionStatus adTrackingStatus)
    {
        // Compared before the assignment overwrites the old values. A change of the tracking flag
        // alone updates the property without raising the event.
        var changed = adId != AdvertisingId || adTrackingStatus != _adTrackingPermissionStatus;
        (AdTrackingEnabled, _adTrackingPermissionStatus, AdvertisingId) = (adTrackingEnabled, adTrackingStatus, adId);
        // Raised after the assignment, so handlers already read the new state here.
        if (changed)
            OnAdvertisingIdChanged.Raise(adId);
    }
}
