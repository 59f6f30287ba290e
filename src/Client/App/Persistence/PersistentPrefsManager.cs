using System;
using System.Collections.Generic;
using Google.Protobuf;

namespace Vantro.Client.Core;

/// <summary>
/// Preferences that follow the player from device to device, in the cloud save. Until that is loaded, and wherever this device
/// has a value of its own, the device's preferences count.
/// </summary>
public class PersistentPrefsManager : CloudSectionManager<PersistentPrefsManager>
{
    PersistentPrefsData _savedData = new();
    bool _isCloudFileLoaded;
    bool _isLoading;
    bool _isStale;
    bool _shouldTriggerInitialisedEvent;
    string _owner = "";

    /// <summary>The player's values are there, so what was read before may have changed.</summary>
    public static HubEvent InitialisedEvent;

    /// <summary>The player's values are there.</summary>
    public bool IsLoaded
    {
        get
        {
            ForgetOtherPlayers();
            return _isCloudFileLoaded;
        }
    }

    protected override bool HasUnsavedChanges => IsLoaded && _savedData.IsDirty;

    public bool GetBool(string key, bool defaultValue, bool shouldAddKey) => GetInt(key, defaultValue ? 1 : 0, shouldAddKey) != 0;

    public int GetInt(string key, int defaultValue, bool shouldAddKey)
    {
        if (!IsLoaded)
            return UserPrefs.HasUserKey ? UserPrefs.GetInt(key, defaultValue, addUserKey: true) : defaultValue;
        TakeOwnInt(key);
        return _savedData.GetInt(key, defaultValue, shouldAddKey);
    }

    public float GetFloat(string key, float defaultValue, bool shouldAddKey)
    {
        if (!IsLoaded)
            return UserPrefs.HasUserKey ? UserPrefs.GetFloat(key, defaultValue, addUserKey: true) : defaultValue;
        TakeOwnFloat(key);
        return _savedData.GetFloat(key, defaultValue, shouldAddKey);
    }

    public string GetString(string key, string defaultValue, bool shouldAddKey)
    {
        if (!IsLoaded)
            return UserPrefs.HasUserKey ? UserPrefs.GetString(key, defaultValue, addUserKey: true) : defaultValue;
        TakeOwnString(key);
        return _savedData.GetString(key, defaultValue, shouldAddKey);
    }

    public List<string> GetStringList(string key, bool shouldAddKey)
    {
        if (!IsLoaded)
            return (UserPrefs.HasUserKey && UserPrefs.HasKey(key, true) ? UserPrefs.GetStringList(key, addUserKey: true) : null) ?? new List<string>();
        TakeOwnStringList(key);
        return _savedData.GetStringList(key, shouldAddKey);
    }

    public void SetBool(string key, bool value, bool shouldAddKey) => SetInt(key, value ? 1 : 0, shouldAddKey);

    public void SetInt(string key, int value, bool shouldAddKey)
    {
        ForgetOtherPlayers();
        if (UserPrefs.HasUserKey)
            UserPrefs.SetInt(key, value, addUserKey: true);
        TakeOwnInt(key);
        _savedData.SetInt(key, value, shouldAddKey);
    }

    public void SetFloat(string key, float value, bool shouldAddKey)
    {
        ForgetOtherPlayers();
        if (UserPrefs.HasUserKey)
            UserPrefs.SetFloat(key, value, addUserKey: true);
        TakeOwnFloat(key);
        _savedData.SetFloat(key, value, shouldAddKey);
    }

    public void SetString(string key, string value, bool shouldAddKey)
    {
        ForgetOtherPlayers();
        if (UserPrefs.HasUserKey)
            UserPrefs.SetString(key, value ?? "", addUserKey: true);
        TakeOwnString(key);
        _savedData.SetString(key, value, shouldAddKey);
    }

    public void SetStringList(string key, List<string> value, bool shouldAddKey)
    {
        ForgetOtherPlayers();
        if (UserPrefs.HasUserKey)
            UserPrefs.SaveStringList(key, value, addUserKey: true);
        TakeOwnStringList(key);
        _savedData.SetStringList(key, value, shouldAddKey);
    }

    public bool HasKey(string key) => _savedData.HasKey(key);

    /// <summary>Here and on the device, or the next access would bring it back.</summary>
    public void DeleteKey(string key)
    {
        while (OwnKey(key) is { } ownKey)
            Preferences.Delete(ownKey);
        _savedData.DeleteKey(key);
    }

    public void SavePersistentPrefsToCloud(Action? successCallback = null, Action? failureCallback = null)
    {
        if (!Cloud.Ready)
        {
            Debug.LogError("PersistentPrefsManager: SavePersistentPrefsToCloud - Attempted to save before SaveSystem was ready");
            return;
        }
        if (!IsLoaded)
        {
            Debug.LogError("PersistentPrefsManager: SavePersistentPrefsToCloud - Attempted to save when cloud file has not been loaded");
            return;
        }
        PersistentPrefsData saved = _savedData;
        List<long> changes = saved.TakeChanges();
        string player = _owner;
        Cloud.Save(CloudFileType.Startup, CloudSectionType.PlayerPreferences, saved.ToByteArray(), new CallbackContainer<int>(
            _ => successCallback?.Invoke(),
            _ =>
            {
                // The next interval tries again, also when newer data has come meanwhile.
                if (_isCloudFileLoaded && _owner == player)
                    _savedData.Adopt(saved, changes);
                failureCallback?.Invoke();
            }), MergeFileStrategy.NoSaveBeforeLoad);
    }

    protected override float SaveInterval(FeaturesConfig features) => features.PrefsCloudSaveInterval;

    protected override void SaveToCloud() => SavePersistentPrefsToCloud();

    protected override void OnLifecycleUpdated()
    {
        if (_shouldTriggerInitialisedEvent)
        {
            _shouldTriggerInitialisedEvent = false;
            InitialisedEvent.Raise();
        }

        base.OnLifecycleUpdated();
    }

    protected override void LoadFromCloud()
    {
        if (!Cloud.Ready)
        {
            Debug.LogError("PersistentPrefsManager: LoadPersistentPrefsFromCloud - Attempted to load before SaveSystem is ready");
            return;
        }
        if (_isLoading)
        {
            Debug.LogError("PersistentPrefsManager: LoadPersistentPrefsFromCloud - Attempted to load while load in progress");
            return;
        }
        // The player's values are read once, unless that was an old copy.
        if (IsLoaded && !_isStale)
            return;
        _isLoading = true;
        Cloud.Load(CloudFileType.Startup, CloudSectionType.PlayerPreferences, new CallbackContainer<byte[]>(Take, error =>
        {
            Debug.LogErrorFormat("PersistentPrefsManager: LoadPersistentPrefsFromCloud - Failed loading with error {0}", error?.Message);
            Forget();
        }));
    }

    void Take(byte[] bytes)
    {
        try
        {
            PersistentPrefsData old = _savedData;
            _savedData = PersistentPrefsData.Parser.ParseFrom(bytes ?? []);
            if (_isStale)
                _savedData.Adopt(old, old.TakeChanges());
        }
        catch (InvalidProtocolBufferException exception)
        {
            Debug.LogErrorFormat("PersistentPrefsManager: LoadPersistentPrefsFromCloud - Failed loading with error {0}", exception.Message);
            Forget();
            return;
        }
        _owner = Cloud.Owner;
        _isStale = Cloud.GetFileStatus(CloudFileType.Startup) == DataStatus.Error;
        _isLoading = false;
        _isCloudFileLoaded = _shouldTriggerInitialisedEvent = true;
    }

    /// <summary>The values of one who signed out must not reach the file of the next.</summary>
    void ForgetOtherPlayers()
    {
        if (_isCloudFileLoaded && Cloud.Owner != _owner)
            Forget();
    }

    void Forget()
    {
        _isLoading = _isCloudFileLoaded = _isStale = false;
        _savedData = new PersistentPrefsData();
    }

    /// <summary>Where this device keeps a value under the key, plain or for this player; null when it has none.</summary>
    static string? OwnKey(string key)
    {
        if (string.IsNullOrEmpty(key))
            return null;
        if (Preferences.Has(key))
            return key;
        string? player = Hub.App.AccountSystem.Ready ? Hub.App.AccountSystem.Authentication.GetInstanceAccount()?.InstanceAccountId : null;
        string playerKey = $"{player}:{key}";
        return !string.IsNullOrEmpty(player) && Preferences.Has(playerKey) ? playerKey : null;
    }

    void TakeOwnInt(string key)
    {
        if (OwnKey(key) is { } ownKey)
            _savedData.SetInt(key, Preferences.GetInt(ownKey), true);
    }

    void TakeOwnFloat(string key)
    {
        if (OwnKey(key) is { } ownKey)
            _savedData.SetFloat(key, Preferences.GetFloat(ownKey), true);
    }

    void TakeOwnString(string key)
    {
        if (OwnKey(key) is { } ownKey)
            _savedData.SetString(key, Preferences.GetText(ownKey), true);
    }

    void TakeOwnStringList(string key)
    {
        if (OwnKey(key) is { } ownKey && UserPrefs.GetStringList(ownKey, addUserKey: false) is { } parts)
            _savedData.SetStringList(key, parts, true);
    }
}
