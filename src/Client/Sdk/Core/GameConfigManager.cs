using System.Collections.Generic;

namespace Halvane;

/// <summary>Texts that the game sets for the SDK, and those that are kept on the device.</summary>
public class GameConfigManager
{
    static GameConfigManager? instance;

    readonly Dictionary<string, string> _cachedConfig = new();
    IConfigProvider? _configProvider;

    public static GameConfigManager Instance => instance ??= new GameConfigManager();

    public void SetConfigProvider(IConfigProvider configProvider) => _configProvider = configProvider;

    public string GetOrDefault(string key, string defaultValue) =>
        _configProvider?.GetConfigForKey(key) is { Length: > 0 } value ? value : defaultValue;

    public void PersistConfig(string key, string value)
    {
        _cachedConfig[key] = value;
        Preferences.SetText(key, value);
    }

    /// <summary>Null when it was never kept.</summary>
    public string? GetFromLocalCache(string key)
    {
        if (!_cachedConfig.ContainsKey(key) && Preferences.Has(key))
            _cachedConfig[key] = Preferences.GetText(key);
        return _cachedConfig.GetValueOrDefault(key);
    }

    public void OnApplicationFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            Flush();
    }

    public void Flush() => Preferences.Save();
}
