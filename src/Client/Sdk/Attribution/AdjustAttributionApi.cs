using System;
using System.Linq;

namespace Halvane;

public class AdjustAttributionApi : IAttributionInternalApi
{
    const string SceneObjectName = "Adjust";

    readonly AdjustAttributionConfig? _config;
    readonly Adjust _library;
    bool _isInitialized;
    string? _appVersion;
    string? _userId;
    string? _deviceToken;
    Action<int>? _onConversionValueChanged;

    public AdjustAttributionApi(AdjustAttributionConfig? config)
    {
        _config = config;
        var library = Scenes.FindAny<Adjust>();
        if (library == null)
        {
            library = new SceneObject(SceneObjectName).AddComponent<Adjust>();
            library.SceneObject.KeepAcrossScenes();
        }

        _library = library;
    }

    public void SetAppVersion(string appVersion) => _appVersion = appVersion;

    public void SetDeviceToken(string deviceToken)
    {
        if (!ProceedWithTracking() || string.IsNullOrEmpty(deviceToken) || deviceToken == _deviceToken)
            return;

        _deviceToken = deviceToken;
        Track(_config!.SetPropertiesToken);
    }

    public void SetUserId(string? userId)
    {
        if (!ProceedWithTracking() || string.IsNullOrEmpty(userId) || userId == _userId)
            return;

        _userId = userId;
        Track(_config!.SetUserIdToken);
    }

    public void SetPushToken(string pushToken) => _library.SetPushToken(pushToken);
    public void SetOnConversionValueChanged(Action<int> action) => _onConversionValueChanged = action;
    public void SetContextInstall(string contextInstall) => _library.AddSessionCallbackParameter("context_install", contextInstall);
    public void SetDataSharingConsent(bool isConsentGranted) => _library.TrackThirdPartySharing(isConsentGranted);

    public void StartInternalApi()
    {
        if (_config == null)
            return;

        if (_isInitialized)
        {
            ZRLogger.LogWarning("Attribution Tracking already initialized (AdjustInternalInitialize)");
            return;
        }

        _library.StartLibrary(
            _config.AppToken, _config.IsProductionMode ? AdjustEnvironment.Production : AdjustEnvironment.Sandbox, value => _onConversionValueChanged?.Invoke(value));
        _isInitialized = true;
    }

    bool ProceedWithTracking()
    {
        var obstacle = _config == null ? "Attribution _config is null"
            : !_config.IsValid ? "Attribution _config is not valid"
            : !_isInitialized ? "Attribution Tracking not initialized"
            : null;
        if (obstacle != null)
            ZRLogger.LogWarning(obstacle);
        return obstacle == null;
    }

    void Track(string eventToken)
    {
        (string Key, string? Value)[] facts =
        [
            ("sandbox", _config!.IsProductionMode ? "False" : "True"),
            ("os", NativeInfo.GetOSName(true)),
            ("device_brand", NativeInfo.GetDeviceBrand(true)),
            ("device_model", NativeInfo.GetDeviceModel(true)),
            ("package_name", NativeInfo.GetPackageName(true)),
            ("mac_address", NativeInfo.GetMacAddress(false)),
            ("app_version", string.IsNullOrEmpty(_appVersion) ? NativeInfo.GetAppVersion(true) : NativeInfo.Escape(_appVersion, true)),
            ("user_id", NativeInfo.Escape(_userId, true)),
            ("device_token", NativeInfo.Escape(_deviceToken, true)),
            ("device_carrier", NativeInfo.GetDeviceCarrier(true))
        ];
        _library.TrackEvent(eventToken, facts.Where(static fact => !string.IsNullOrEmpty(fact.Value)).ToDictionary(static fact => fact.Key, static fact => fact.Value!));
    }
}
