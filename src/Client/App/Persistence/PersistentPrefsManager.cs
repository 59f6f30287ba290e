using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;

namespace Vantro.Client.Core;

/// <summary>
/// Preferences that follow the player from device to device, in the cloud save. This device has a copy of them, which counts
/// until that is loaded, and afterwards where the cloud has no value or not yet the last one.
/// </summary>
public class PersistentPrefsManager : CloudSectionManager<PersistentPrefsManager>
{
    const string UnsavedKey = "unsaved_preferences";
    const string ReplacedKey = "replaced_preferences";

    PersistentPrefsData _savedData = new();
    bool _isCloudFileLoaded;
    bool _isLoading;
    bool _shouldTriggerInitialisedEvent;

    /// <summary>Right after sessions of an older version, which kept no list of what the cloud hadn't got yet.</summary>
    bool _isNewestHere;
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

    /// <summary>What the player has changed here and the cloud hasn't got yet. It outlasts the game.</summary>
    static PersistentPrefsData Unsaved
    {
        get => Read(UnsavedKey);
        set
        {
            UserPrefs.SetString(UnsavedKey, value.ToByteString().ToBase64(), addUserKey: true);
            // What the cloud has in their place tells the next session whether another device has changed it.
            if (Cloud.GetFileStatus(CloudFileType.Startup) == DataStatus.Unknown)
                return;
            PersistentPrefsData cloud = PersistentPrefsData.Parser.ParseFrom(Cloud.OnServer(CloudFileType.Startup, CloudSectionType.PlayerPreferences));
            var replaced = new PersistentPrefsData { Preferences = { cloud.Preferences.Where(known => value.DataOf(known.Key) != null) } };
            UserPrefs.SetString(ReplacedKey, replaced.ToByteString().ToBase64(), addUserKey: true);
        }
    }

    protected override bool HasUnsavedChanges => IsLoaded && _savedData.IsDirty;

    /// <param name="shouldAddKey">Only counts where a value is set. A default that was read, here or by the methods below, would else replace what another device has set meanwhile.</param>
    public bool GetBool(string key, bool defaultValue, bool shouldAddKey) => GetInt(key, defaultValue ? 1 : 0, shouldAddKey) != 0;

    public int GetInt(string key, int defaultValue, bool shouldAddKey)
    {
        if (!IsLoaded)
            return UserPrefs.HasUserKey ? UserPrefs.GetInt(key, defaultValue, addUserKey: true) : defaultValue;
        MatchInt(key);
        return _savedData.GetInt(key, defaultValue, false);
    }

    public float GetFloat(string key, float defaultValue, bool shouldAddKey)
    {
        if (!IsLoaded)
            return UserPrefs.HasUserKey ? UserPrefs.GetFloat(key, defaultValue, addUserKey: true) : defaultValue;
        MatchFloat(key);
        return _savedData.GetFloat(key, defaultValue, false);
    }

    public string GetString(string key, string defaultValue, bool shouldAddKey)
    {
        if (!IsLoaded)
            return UserPrefs.HasUserKey ? UserPrefs.GetString(key, defaultValue, addUserKey: true) : defaultValue;
        MatchString(key);
        return _savedData.GetString(key, defaultValue, false);
    }

    public List<string> GetStringList(string key, bool shouldAddKey)
    {
        if (!IsLoaded)
            return (UserPrefs.HasUserKey && UserPrefs.HasKey(key, true) ? UserPrefs.GetStringList(key, addUserKey: true) : null) ?? new List<string>();
        MatchStringList(key);
        return _savedData.GetStringList(key, false);
    }

    public void SetBool(string key, bool value, bool shouldAddKey) => SetInt(key, value ? 1 : 0, shouldAddKey);

    public void SetInt(string key, int value, bool shouldAddKey)
    {
        ForgetOtherPlayers();
        MatchInt(key);
        if (UserPrefs.HasUserKey)
            UserPrefs.SetInt(key, value, addUserKey: true);
        if (_savedData.SetInt(key, value, shouldAddKey))
            KeepUntilSaved(key);
    }

    public void SetFloat(string key, float value, bool shouldAddKey)
    {
        ForgetOtherPlayers();
        MatchFloat(key);
        if (UserPrefs.HasUserKey)
            UserPrefs.SetFloat(key, value, addUserKey: true);
        if (_savedData.SetFloat(key, value, shouldAddKey))
            KeepUntilSaved(key);
    }

    public void SetString(string key, string value, bool shouldAddKey)
    {
        ForgetOtherPlayers();
        MatchString(key);
        if (UserPrefs.HasUserKey)
            UserPrefs.SetString(key, value ?? "", addUserKey: true);
        if (_savedData.SetString(key, value, shouldAddKey))
            KeepUntilSaved(key);
    }

    public void SetStringList(string key, List<string> value, bool shouldAddKey)
    {
        ForgetOtherPlayers();
        MatchStringList(key);
        if (UserPrefs.HasUserKey)
            UserPrefs.SaveStringList(key, value, addUserKey: true);
        if (_savedData.SetStringList(key, value, shouldAddKey))
            KeepUntilSaved(key);
    }

    public bool HasKey(string key) => _savedData.HasKey(key);

    /// <summary>Here, on this device and on all others.</summary>
    public void DeleteKey(string key)
    {
        ForgetOtherPlayers();
        while (OwnKey(key) is { } ownKey)
            Preferences.Delete(ownKey);
        if (_savedData.DeleteKey(key))
            KeepUntilSaved(key);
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
        _savedData.IsDirty = false;
        PersistentPrefsData sent = _savedData.Clone();
        string player = _owner;
        Cloud.Save(CloudFileType.Startup, CloudSectionType.PlayerPreferences, sent.ToByteArray(), new CallbackContainer<int>(
            _ =>
            {
                if (_isCloudFileLoaded && _owner == player)
                    Unsaved = new() { Preferences = { Unsaved.Preferences.Except(sent.Preferences) } };
                successCallback?.Invoke();
            },
            _ =>
            {
                // The next interval tries again, also when newer data has come meanwhile.
                if (_isCloudFileLoaded && _owner == player)
                    _savedData.Adopt(Unsaved.Preferences);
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
        _isLoading = true;
        Cloud.Load(CloudFileType.Startup, CloudSectionType.PlayerPreferences, new CallbackContainer<byte[]>(Take, error =>
        {
            Debug.LogErrorFormat("PersistentPrefsManager: LoadPersistentPrefsFromCloud - Failed loading with error {0}", error?.Message);
            Forget();
        }));
    }

    void Take(byte[] bytes)
    {
        ForgetOtherPlayers();
        try
        {
            _savedData = PersistentPrefsData.Parser.ParseFrom(bytes ?? []);
            if (!_isCloudFileLoaded)
            {
                _isNewestHere = !UserPrefs.HasKey(UnsavedKey, true);
                DropWhatWasChangedElsewhere();
            }
            _savedData.Adopt(Unsaved.Preferences);
        }
        catch (InvalidProtocolBufferException exception)
        {
            Debug.LogErrorFormat("PersistentPrefsManager: LoadPersistentPrefsFromCloud - Failed loading with error {0}", exception.Message);
            Forget();
            return;
        }
        _isNewestHere &= Cloud.IsAsLeftHere;
        _owner = Cloud.Owner;
        _isLoading = false;
        _isCloudFileLoaded = _shouldTriggerInitialisedEvent = true;
    }

    /// <summary>What the last session here couldn't save any more is older than what was chosen on another device since.</summary>
    void DropWhatWasChangedElsewhere()
    {
        PersistentPrefsData replaced = Read(ReplacedKey);
        PersistentPrefsData unsaved = Unsaved;
        IEnumerable<PersistentPref> older = unsaved.Preferences.Where(own => _savedData.DataOf(own.Key) is var now && now != own.Data
            // Nobody knows what it has replaced while the cloud was out of reach.
            && (replaced.DataOf(own.Key) is { } before ? now != before : now != null && !Cloud.IsAsLeftHere));
        // Also without any: the next session sees that there is a list.
        Unsaved = new() { Preferences = { unsaved.Preferences.Except(older) } };
    }

    /// <summary>The values of one who signed out must not reach the file of the next.</summary>
    void ForgetOtherPlayers()
    {
        if (_isCloudFileLoaded && Cloud.Owner != _owner)
            Forget();
    }

    void Forget()
    {
        _isLoading = _isCloudFileLoaded = false;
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

    static PersistentPrefsData Read(string key) =>
        PersistentPrefsData.Parser.ParseFrom(ByteString.FromBase64(UserPrefs.HasUserKey ? UserPrefs.GetString(key, addUserKey: true) : ""));

    void KeepUntilSaved(string key)
    {
        if (UserPrefs.HasUserKey && _savedData.TryGetPreference(key, out PersistentPref? preference))
        {
            PersistentPrefsData unsaved = Unsaved;
            unsaved.Adopt([preference]);
            Unsaved = unsaved;
        }
    }

    /// <summary>Whether the device has only a copy, which is to follow the cloud's value.</summary>
    bool IsInCloud(string key) => _isCloudFileLoaded && !_isNewestHere && _savedData.TryGetPreference(key, out _);

    void MatchInt(string key)
    {
        if (OwnKey(key) is not { } ownKey)
            return;
        if (IsInCloud(key))
            Preferences.SetInt(ownKey, _savedData.GetInt(key, 0, false));
        else
            _savedData.SetInt(key, Preferences.GetInt(ownKey), true);
    }

    void MatchFloat(string key)
    {
        if (OwnKey(key) is not { } ownKey)
            return;
        if (IsInCloud(key))
            Preferences.SetFloat(ownKey, _savedData.GetFloat(key, 0, false));
        else
            _savedData.SetFloat(key, Preferences.GetFloat(ownKey), true);
    }

    void MatchString(string key)
    {
        if (OwnKey(key) is not { } ownKey)
            return;
        if (IsInCloud(key))
            Preferences.SetText(ownKey, _savedData.GetString(key, "", false));
        else
            _savedData.SetString(key, Preferences.GetText(ownKey), true);
    }

    void MatchStringList(string key)
    {
        if (OwnKey(key) is not { } ownKey)
            return;
        if (IsInCloud(key))
            UserPrefs.SaveStringList(ownKey, _savedData.GetStringList(key, false), addUserKey: false);
        else if (UserPrefs.GetStringList(ownKey, addUserKey: false) is { } parts)
            _savedData.SetStringList(key, parts, true);
    }
}
