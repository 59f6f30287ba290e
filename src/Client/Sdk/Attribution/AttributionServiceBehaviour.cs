namespace Halvane;

public class AttributionServiceBehaviour : AbstractServiceBehaviour
{
    const string ConversionValueKey = "Halvane.Attribution.SkanConversionValue";
    const string ClientIdKey = "Halvane.Analytics.ClientGeneratedKey";

    readonly DeviceTokenProvider _deviceTokenProvider;
    readonly IDataSharingConsentProvider _dataSharingConsentProvider;
    int _conversionValue = Preferences.GetInt(ConversionValueKey);
    string? _cachedDeviceToken;

    public AttributionServiceBehaviour(
        IEngineFacade engineFacade, DeviceTokenProvider deviceTokenProvider, IUserIdProvider userIdProvider,
        IDataSharingConsentProvider dataSharingConsentProvider, INotificationApi? notificationApi) : base(engineFacade)
    {
        (_deviceTokenProvider, _dataSharingConsentProvider) = (deviceTokenProvider, dataSharingConsentProvider);
        _cachedDeviceToken = deviceTokenProvider.DeviceToken;
        userIdProvider.OnUserIdChanged += SetUserId;
        notificationApi?.SetOnPushTokenReceived(SetPushToken);
    }

    public override int Priority() => 10000;

    public override void Start()
    {
        AttributionInternalApiRepository.InitializeInternalApis();
        foreach (var provider in AttributionInternalApiRepository.Values())
        {
            provider.SetAppVersion(EngineFacade.AppVersion());
            provider.SetOnConversionValueChanged(TakeConversionValue);
            if (Preferences.GetText(ClientIdKey) is { Length: > 0 } installation)
                provider.SetContextInstall(installation);
            provider.SetDataSharingConsent(_dataSharingConsentProvider.IsConsentGranted);
            _dataSharingConsentProvider.OnIsConsentGrantedChanged += provider.SetDataSharingConsent;
            provider.StartInternalApi();
        }

        PassDeviceToken(_deviceTokenProvider.DeviceToken);
        _deviceTokenProvider.OnDeviceTokenChanged += PassDeviceToken;
    }

    public void SetUserId(string? userId)
    {
        foreach (var provider in AttributionInternalApiRepository.Values())
            provider.SetUserId(userId);
    }

    public void SetPushToken(string token)
    {
        foreach (var provider in AttributionInternalApiRepository.Values())
            provider.SetPushToken(token);
    }

    /// <summary>A token that was known before this start was passed on then.</summary>
    void PassDeviceToken(string? token)
    {
        if (string.IsNullOrEmpty(token) || token == _cachedDeviceToken)
            return;

        _cachedDeviceToken = token;
        foreach (var provider in AttributionInternalApiRepository.Values())
            provider.SetDeviceToken(token);
    }

    void TakeConversionValue(int value)
    {
        if (value == _conversionValue)
            return;

        AnalyticsPackage.AnalyticsEventApi?.TrackCustomEvent("sys.skan_conversion_value", new() { ["value"] = value }, EventPriority.High);
        _conversionValue = value;
        Preferences.SetInt(ConversionValueKey, value);
        Preferences.Save();
    }
}
