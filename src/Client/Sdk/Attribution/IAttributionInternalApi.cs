using System;

namespace Halvane;

/// <summary>A company that finds out which advertisement led to an installation.</summary>
public interface IAttributionInternalApi : IAttributionApi
{
    void SetAppVersion(string appVersion);

    /// <param name="deviceToken">Under which the collector of analytics knows this device.</param>
    void SetDeviceToken(string deviceToken);

    void SetPushToken(string pushToken);
    void SetUserId(string? userId);

    /// <summary>Replaces an earlier action.</summary>
    void SetOnConversionValueChanged(Action<int> action);

    void SetContextInstall(string contextInstall);
    void StartInternalApi();
    void SetDataSharingConsent(bool isConsentGranted);
}
