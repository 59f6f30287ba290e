using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using SectionUtils = Vantro.Client.Sections.Utils;

namespace Vantro.Orvex.HUD;

/// <summary>
/// The keys that lead to places, choose fleets and give them orders. The player's own choice is kept on the device. What each one does stands
/// in ShortcutsManager.Handlers.cs, which keys they begin with in ShortcutsManager.master.xml.
/// </summary>
public partial class ShortcutsManager : MonoSingleton<ShortcutsManager>
{
    public const string KeybindingsPrefKey = "keybindings";

    /// <summary>In this order a key is looked for.</summary>
    [Stored] List<InputActionSettings> _actionSettings = [];
    [Stored(Optional = true)] ShortcutsLocaleSettings? _shortcutsLocaleSettings;
    [Stored] GenericLoadAndShowUI _inputBindingModificationPopup;

    readonly Dictionary<Guid, InputAction> _supportedActions = new();
    readonly Dictionary<(InputAction Action, int Binding), SafeAction> _keybindOverrideEvents = new();
    InputActions? _actions;
    bool _showKeybindings;
    bool _areActionsInitialized;
    bool _bindingsDirty;

    public HubEvent<bool> KeybindShowVisibilityChanged;

    /// <summary>Not while something else wants the keyboard or an answer.</summary>
    public static bool CanUseShortcuts => !SectionUtils.IsAppInitSection(SectionManager.Current) && !TutorialManager.IsBlockingInput && !DialogueSystem.IsDialogueActive()
        && !MessageBox.IsMessageBoxVisible && !ScreenManager.IsDialogShowing && !ScreenManager.IsBlocked && !Gestures.IsBlocked && !TextInput.IsActive && !ScreenManager.IsInputFocused && !UIManager.Instance.IsPopupVisible
        && !Keyboard.Ctrl && !Keyboard.Alt && !IsChoosingKey;

    public ShortcutsLocaleSettings ShortcutsLocale => _shortcutsLocaleSettings != null ? _shortcutsLocaleSettings : _shortcutsLocaleSettings = SettingsAsset.Create<ShortcutsLocaleSettings>();
    public IReadOnlyList<InputActionSettings> ActionSettings => _actionSettings;

    public bool ShowKeybindings
    {
        get => _showKeybindings;
        set
        {
            if (_showKeybindings == value)
                return;
            _showKeybindings = value;
            KeybindShowVisibilityChanged.Raise(value);
        }
    }

    /// <summary>The popup that asks for a key is open.</summary>
    static bool IsChoosingKey => Instance._inputBindingModificationPopup.IsShownOrShowing;
    static FleetsManager Fleets => FleetsManager.Instance;
    static HUDManager Hud => Hub.HudManager;

    protected override void Initialize()
    {
        _actions = SettingsAsset.Create<InputActions>();
        foreach (var settings in _actionSettings)
        {
            settings.InputAction = new InputAction
            {
                Name = settings.Name,
                Bindings = settings.Key.Split(' ').Select(static key => new InputBinding { Path = key.Length == 0 ? "" : $"<Keyboard>/{key}" }).ToList()
            };
            if (settings.Enabled)
                _supportedActions[settings.InputAction.Id] = settings.InputAction;
        }

        _actions.Set(_actionSettings.Select(static settings => settings.InputAction!).ToList());
        ShortcutsLocale.GenerateMaps();
        LoadBindings();
        InitializeActions();
        ActivateShortcuts([.. _supportedActions.Values]);
    }

    protected override void OnDestroyed()
    {
        DeactivateAllShortcuts();
        UninitializeActions();
        _keybindOverrideEvents.Clear();
    }

    protected override void OnLateUpdate()
    {
        if (!_bindingsDirty)
            return;
        SaveBindings();
        _bindingsDirty = false;
    }

    public void InitializeActions()
    {
        if (_areActionsInitialized)
            return;
        _areActionsInitialized = true;
        _actionSettings.ForEach(settings => settings.InputAction!.Performed += Perform);
    }

    public void UninitializeActions()
    {
        _areActionsInitialized = false;
        _actionSettings.ForEach(settings =>
        {
            if (settings.InputAction != null)
                settings.InputAction.Performed -= Perform;
        });
    }

    public void LoadBindings()
    {
        if (Preferences.GetText(KeybindingsPrefKey, "") is not { Length: > 0 } saved)
            return;

        try
        {
            _actions!.LoadOverrides(saved);
        }
        catch (JsonException exception)
        {
            Debug.LogException(exception);
        }
    }

    public void SaveBindings() => Preferences.SetText(KeybindingsPrefKey, _actions!.SaveOverrides());

    public bool IsSupported(InputAction? action) => action != null && IsSupported(action.Id);
    public bool IsSupported(Guid action) => _supportedActions.ContainsKey(action);

    /// <summary>Takes those of the section that the player has come to. One without settings allows everything.</summary>
    public void SetSettings(ShortcutsSettings? settings)
    {
        var allowed = settings == null ? [.. _supportedActions.Values] : settings.AllowedShortcuts;
        // The key that has led here may still be down, so what stays allowed isn't touched.
        foreach (var action in _supportedActions.Values.Except(allowed))
            action.Disable();
        ActivateShortcuts(allowed);
    }

    public void ActivateShortcuts(IReadOnlyList<InputAction> allowedShortcuts)
    {
        foreach (var action in allowedShortcuts.Where(IsSupported))
            action.Enable();
    }

    public void DeactivateAllShortcuts()
    {
        foreach (var action in _supportedActions.Values)
            action.Disable();
    }

    /// <summary>The player has chosen keys.</summary>
    public bool HasChosenKeys => _actionSettings.Exists(static shortcut => shortcut.InputAction?.Bindings.Any(static binding => binding.OverridePath != null) == true);

    public void ResetToDefaults()
    {
        _actions!.RemoveOverrides();
        _bindingsDirty = true;
        foreach (var changed in _keybindOverrideEvents.Values.ToList())
            changed.Trigger();
    }

    /// <summary>Finds it by its name in ShortcutsManager.master.xml.</summary>
    public InputAction? Find(string shortcut) => _actionSettings.Find(settings => settings.Name == shortcut)?.InputAction;

    public InputAction? GetInputAction(InputAction? reference) =>
        reference == null ? null : _actionSettings.Find(settings => settings.InputAction?.Id == reference.Id)?.InputAction;

    public void SubscribeToBindingOverrideChange(InputAction action, int bindingIndex, Action callback)
    {
        if (!_keybindOverrideEvents.TryGetValue((action, bindingIndex), out var changed))
            _keybindOverrideEvents[(action, bindingIndex)] = changed = new SafeAction();
        changed.Callback = callback;
    }

    public void UnsubscribeToBindingOverrideChange(InputAction action, int bindingIndex, Action callback) =>
        _keybindOverrideEvents.GetValueOrDefault((action, bindingIndex))?.RemoveCallback(callback);

    /// <param name="path">Empty for no key.</param>
    public void ApplyBindingOverride(InputAction action, int bindingIndex, string path) => Override(action, bindingIndex, path);

    public void RemoveBindingOverride(InputAction action, int bindingIndex) => Override(action, bindingIndex, null);

    public void TriggerKeybindOverrideChange(InputAction action, int bindingIndex) => _keybindOverrideEvents.GetValueOrDefault((action, bindingIndex))?.Trigger();

    /// <summary>Who else has the key.</summary>
    public bool TryGetKeybinding(InputBinding binding, InputAction ignoreAction, out InputAction? action, out int bindingIndex, out bool isOverridable)
    {
        foreach (var settings in _actionSettings)
        {
            if (settings.InputAction == ignoreAction)
                continue;
            var index = settings.InputAction!.Bindings.FindIndex(other => other.EffectivePath == binding.EffectivePath);
            if (index < 0)
                continue;
            (action, bindingIndex, isOverridable) = (settings.InputAction, index, settings.IsOverridable);
            return true;
        }

        (action, bindingIndex, isOverridable) = (null, -1, false);
        return false;
    }

    public void ShowBindingModificationPopup(InputAction action, int bindingIndex)
    {
        _inputBindingModificationPopup.LoadAndShowWithContext(new InputBindingModificationPopupContext(action, bindingIndex));
    }

    void Override(InputAction action, int bindingIndex, string? path)
    {
        action.Bindings[bindingIndex].OverridePath = path;
        _bindingsDirty = true;
        TriggerKeybindOverrideChange(action, bindingIndex);
    }

    void Perform(InputAction action) => Hub.SectionManager.WhenThere(() =>
    {
        if (CanUseShortcuts)
            _actionSettings.Find(settings => settings.InputAction == action)?.ActionEvent.Invoke();
    }, action);
}
