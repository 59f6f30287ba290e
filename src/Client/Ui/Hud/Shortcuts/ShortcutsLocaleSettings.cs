using System;
using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>What shortcuts and keys are called. A key without a name of its own is called as it is labelled.</summary>
public class ShortcutsLocaleSettings : LocaleSettings
{
    public const string KeybindingsCategory = "keybindings";
    public const string InputActionNameFormat = "input_action_name_{0}";

    [Serializable]
    public class LocaleInfoEntry
    {
        [Stored] public string Key = "";
        [Stored] public LocaleTextContext Value = new();
    }

    [Stored] List<LocaleInfoEntry> _actions = [];
    [Stored] List<LocaleInfoEntry> _controls = [];

    /// <summary>Gets the key's label.</summary>
    [Stored] LocaleTextContext _displayNameFallbackContext = new("key_name", KeybindingsCategory);

    /// <summary>Gets the button's number.</summary>
    [Stored] LocaleTextContext _mouseButtonContext = new("mouse_button", KeybindingsCategory);

    readonly Dictionary<string, LocaleTextContext> _actionsMap = new();
    readonly Dictionary<string, LocaleTextContext> _controlsMap = new();

    public static string GetKeyForAction(InputAction action, int bindingIndex)
    {
        var name = action.Name.ToLowerInvariant();
        if (bindingIndex < 0 || bindingIndex >= action.Bindings.Count)
        {
            Debug.LogError($"Invalid binding index '{bindingIndex}' in InputAction '{action.Name}'");
            return name;
        }

        var binding = action.Bindings[bindingIndex];
        if (binding.IsComposite)
            Debug.LogError($"Unsupported composite InputBinding '{binding.Name}' in InputAction '{action.Name}'");
        return binding.IsPartOfComposite ? $"{name}_{binding.Name.ToLowerInvariant()}" : name;
    }

    /// <summary>"keyboard_f1" for the path of F1.</summary>
    public static string GetKeyForControlPath(string path, string interaction)
    {
        var key = string.IsNullOrEmpty(interaction) ? path : $"{path}_{interaction}";
        return key.Replace("/", "_").Replace("<", "").Replace(">", "").TrimStart('_').ToLowerInvariant();
    }

    public void GenerateMaps()
    {
        _actionsMap.Clear();
        _controlsMap.Clear();
        OneByOne.Do(_actions, "when its name was read", entry => _actionsMap.Add(entry.Key, entry.Value));
        OneByOne.Do(_controls, "when its name was read", entry => _controlsMap.Add(entry.Key, entry.Value));
    }

    public LocaleTextContext GetLocaleTextContextForAction(InputAction action, int bindingIndex)
    {
        var key = GetKeyForAction(action, bindingIndex);
        if (!_actionsMap.TryGetValue(key, out var text))
            _actionsMap[key] = text = new LocaleTextContext(string.Format(InputActionNameFormat, key), KeybindingsCategory);
        return text;
    }

    public LocaleTextContext GetLocaleTextContextForBinding(InputBinding binding)
    {
        var path = binding.EffectivePath;
        var words = path.StartsWith("<Mouse>/", StringComparison.Ordinal) ? _mouseButtonContext : _displayNameFallbackContext;
        return _controlsMap.GetValueOrDefault(GetKeyForControlPath(path, binding.EffectiveInteractions))
            ?? new LocaleTextContext(words) { TextParameters = [path.Length == 0 ? "–" : ControlPath.DisplayName(path)] };
    }
}
