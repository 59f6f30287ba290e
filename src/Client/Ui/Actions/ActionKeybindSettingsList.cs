/*
 * Holds the key settings for viewing, managing and recalling, and finds the one for an action
 * type.
 */
using System;

namespace Vantro.Orvex.Actions;

/// <summary>The keys of one domain's actions.</summary>
public class ActionKeybindSettingsList : SettingsAsset
{
    [Stored] ActionKeybindSetting _manage = null!;
    [Stored] ActionKeybindSetting _view = null!;
    [Stored] ActionKeybindSetting _recall = null!;

    /// <summary>
    /// Invalid, or another type with an index of 0 or more, has no key here and gives null.
    /// Anything else throws.
    /// </summary>
    public ActionKeybindSetting? GetSettingsForType(ActionType type) => type.Value switch
    {
        ActionType.Values.View => _view,
        ActionType.Values.Manage => _manage,
        ActionType.Values.Recall => _recall,
        _ when type.Value == ActionType.Values.Invalid || type.Index >= 0 => null,
        _ => throw new ArgumentOutOfRangeException(nameof(type), $"Missing value for {type}")
    };

    public bool TryGetSettingsForType(ActionType type, ref ActionKeybindSetting? result) => (result = GetSettingsForType(type)) != null;
}
