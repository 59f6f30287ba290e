using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Actions;

/// <summary>What a thing offers now, in the order of the action types: each action takes the first free place that may show one.</summary>
public class DynamicActionGroupWidget : Widget<IActionData>
{
    [Stored] Widget?[] _widgets = [];

    /// <summary>Says for each place what it may show.</summary>
    [Stored] ActionTypeMask[] _allowedActions = [];
    [Stored] ActionLocaleSettingsList _localeSettings;
    [Stored] ActionKeybindSettingsList _keybindSettings;
    [Stored] ActionTypeMask _visibleActionTypes;

    readonly List<ActionType> _desiredActions = new(ActionType.Length);

    // None until the first action is looked for.
    ActionTypeMask? _targeActionTypes;

    protected override void OnDidBindContext()
    {
        _targeActionTypes = null;
        ShowActions();
    }

    protected override void OnAboutToReleaseContext()
    {
        _targeActionTypes = null;
        _desiredActions.Clear();
        foreach (var widget in _widgets)
        {
            if (widget != null)
                widget.ReleaseDataContext();
        }
    }

    protected override void SetWidgetData()
    {
        foreach (var widget in _widgets)
        {
            if (widget != null)
                widget.RefreshAppearance();
        }
    }

    protected override void HandleReactiveInt(int dirtyFlags) => ShowActions();

    void ShowActions()
    {
        var wanted = m_context.EnabledActions & _visibleActionTypes;
        if (_targeActionTypes is { } shown && shown == wanted)
            return;

        _targeActionTypes = wanted;
        _desiredActions.Clear();
        for (var i = 0; i < ActionType.Length; i++)
        {
            var type = new ActionType { Index = i };
            if (wanted.Contains(type))
                _desiredActions.Add(type);
        }

        var free = Enumerable.Range(0, _widgets.Length).ToList();
        foreach (var type in _desiredActions)
        {
            ActionLocaleSetting? settings = null;
            if (!_localeSettings.TryGetSettingsForType(type, m_context.GetActionJob(type), ref settings))
                continue;

            var place = free.FindIndex(i => i < _allowedActions.Length && _allowedActions[i].Contains(type));
            if (place < 0)
                continue;

            Show(free[place], type, settings);
            free.RemoveAt(place);
        }

        // What the thing no longer offers.
        foreach (var i in free)
        {
            if (_widgets[i] != null)
                _widgets[i]!.ReleaseDataContext();
        }
    }

    void Show(int place, ActionType type, ActionLocaleSetting? settings)
    {
        var widget = _widgets[place];
        if (widget == null)
        {
            Debug.LogError($"{SceneObject.Name} has no IDataContextReceiver on it", this);
            return;
        }

        if (widget is IMutableSettingHolder<ActionLocaleSetting> words)
            words.Settings = settings;
        if (widget is IMutableSettingHolder<ActionKeybindSetting> keys)
            keys.Settings = _keybindSettings.GetSettingsForType(type);
        widget.BindDataContext(DataProvider, m_context);
        widget.RefreshAppearance();
    }
}
