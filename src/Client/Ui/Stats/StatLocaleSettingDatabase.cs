/*
 * Finds a stat's settings through a dictionary that the first lookup builds from the stored array.
 * Stats not listed there get the fallback, which may be null.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Stats;

/// <summary>The settings of all stats that a screen may show.</summary>
public class StatLocaleSettingDatabase : SettingsAsset
{
    public enum WarningLevel
    {
        None, EditorOnly, NoMatterWhat
    }

    [Stored] StatLocaleSetting[] _supportedStatLocaleSettings = [];
    [Stored(Optional = true)] StatLocaleSetting? _fallbackStatLocaleSetting;
    [Stored] WarningLevel _warningLevel = WarningLevel.EditorOnly;

    Dictionary<StatType, StatLocaleSetting>? _lookupDictionary;

    /// <summary>A stat without settings gets those of any.</summary>
    public StatLocaleSetting? GetLocaleSetting(StatType type)
    {
        if (_lookupDictionary == null)
        {
            // Built once, so later changes to the array are not seen. If two settings have the
            // same stat type, the later one wins.
            _lookupDictionary = new Dictionary<StatType, StatLocaleSetting>(_supportedStatLocaleSettings.Length);
            foreach (var setting in _supportedStatLocaleSettings)
                _lookupDictionary[setting.StatType] = setting;
        }

        return _lookupDictionary.TryGetValue(type, out var found) ? found : _fallbackStatLocaleSetting;
    }

    /// <summary>
    /// EditorOnly gives false here, just as None does.
    /// </summary>
    public bool CanLogWarning() => _warningLevel == WarningLevel.NoMatterWhat;
}
