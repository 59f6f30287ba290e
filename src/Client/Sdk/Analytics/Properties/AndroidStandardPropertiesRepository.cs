using System;
using System.Collections;
using System.Collections.Generic;

namespace Halvane;

/// <summary>Describes the device to the collector of analytics, which knows a desktop by the names that phones have for their properties.</summary>
public class AndroidStandardPropertiesRepository : StandardPropertiesRepository
{
    const float SecondsToWaitForIds = 10;

    readonly AdvertisingIdProvider _advertisingIdProvider;
    readonly VendorIdProvider _vendorIdProvider;
    readonly IGameTime _gameTime;
    readonly StoreProvider _storeProvider;
    readonly DistributionChannelProvider _distributionChannelProvider;

    public AndroidStandardPropertiesRepository(
        AdvertisingIdProvider advertisingIdProvider, VendorIdProvider vendorIdProvider, IGameTime gameTime, IClientIdProvider clientIdProvider,
        BuildType buildType, DevicePropertiesStorage deviceProperties, StoreProvider storeProvider, DistributionChannelProvider distributionChannelProvider)
        : base(clientIdProvider, buildType, deviceProperties)
    {
        (_advertisingIdProvider, _vendorIdProvider, _gameTime) = (advertisingIdProvider, vendorIdProvider, gameTime);
        (_storeProvider, _distributionChannelProvider) = (storeProvider, distributionChannelProvider);
        advertisingIdProvider.OnAdvertisingIdChanged += id => AddId("sys.google_advertising_id", id == "none" ? null : id);
        vendorIdProvider.OnAppSetIdChanged += id => AddId("sys.app_set_id", id);
    }

    public override IEnumerator PopulateRegisterStandardProperties(Action<Dictionary<string, object?>> callback)
    {
        var known = _registerStandardProperties;
        known["sys.client_generated_id"] = ClientIdProvider.ClientId;
        known["sys.ctx_install"] = ClientIdProvider.ClientId;
        known["sys.android_id"] = NativeInfo.GetAndroidID(false);
        known["sys.mac_address"] = NativeInfo.GetMacAddress(false);
        known["sys.platform"] = Platform.Android.Value;
        known["sys.store"] = _storeProvider.Store;
        known["sys.build_target"] = BuildTarget.Android.Value;
        known["sys.distribution_channel"] = _distributionChannelProvider.DistributionChannelValue;
        yield return new WaitUntilWithTimeout(
            _gameTime, () => !string.IsNullOrEmpty(_advertisingIdProvider.AdvertisingId) && !string.IsNullOrEmpty(_vendorIdProvider.AppSetId),
            SecondsToWaitForIds);
        callback(known);
    }

    void AddId(string key, string? id)
    {
        if (!string.IsNullOrEmpty(id))
            _registerStandardProperties[key] = id;
    }
}
