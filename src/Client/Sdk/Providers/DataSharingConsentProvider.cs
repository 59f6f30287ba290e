using System;

namespace Halvane;

public class DataSharingConsentProvider(IGameTime gameTime, IPrivacyBackendApi privacyBackendApi) : IInternalDataSharingConsentProvider, INotifier
{
    public const string DataSharingConsentPrefKey = "Jorumi.PlayerProfile.DataSharingConsent";

    const int DataSharingConsentPrefDefaultValue = 1;
    const string ConsentTypeValue = "share_data";

    /// <summary>How long the server's older answer must not undo what the player has chosen.</summary>
    const float RefreshPeriodInSeconds = 300;

    bool _isInitialValue = true;
    float _lastConsentGrantedChangeTime = float.MinValue;

    public event Action<bool>? OnConsentGrantedChangedLocally;
    public event Action<bool>? OnIsConsentGrantedChanged;

    public bool IsConsentGranted { get; private set; } = Preferences.GetInt(DataSharingConsentPrefKey, DataSharingConsentPrefDefaultValue) != 0;
    public string ConsentType => ConsentTypeValue;

    public void TryTriggerRefresh()
    {
        if (gameTime.Now() - _lastConsentGrantedChangeTime > RefreshPeriodInSeconds)
            privacyBackendApi.RefreshDataSharingConsent(this);
    }

    public void SetConsentGranted(bool isConsentGranted)
    {
        _lastConsentGrantedChangeTime = gameTime.Now();
        OnConsentGrantedChangedLocally?.Raise(isConsentGranted);
        NotifyDataSharingConsentValue(isConsentGranted);
    }

    /// <summary>The first value of each start is told even when it is the old one.</summary>
    public void NotifyDataSharingConsentValue(bool isGranted)
    {
        if (isGranted == IsConsentGranted && !_isInitialValue)
            return;

        _isInitialValue = false;
        IsConsentGranted = isGranted;
        Preferences.SetInt(DataSharingConsentPrefKey, isGranted ? 1 : 0);
        // A "no" must outlive a crash.
        Preferences.Save();
        OnIsConsentGrantedChanged?.Raise(isGranted);
    }
}
