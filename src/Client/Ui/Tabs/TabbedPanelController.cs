using System;

namespace Vantro.Client.UI;

/// <summary>Panels of which one is there.</summary>
public class TabbedPanelController : Behaviour
{
    /// <summary>Code has opened another panel. The player's own clicks aren't told.</summary>
    public event Action<TabbedPanel, int>? OnTabChange;

    [Stored] TabbedPanel[] _panels = [];
    [Stored(Optional = true)] ToggleGroup? _group;
    [Stored] int _initialSelectedIndex;

    /// <summary>Stays within the panels; -1 when none is open.</summary>
    public int SelectedIndex
    {
        get => Array.FindIndex(_panels, static panel => panel.IsOn);
        set
        {
            if (_panels.Length == 0)
                return;

            // The new one first: the group never lets go of the last.
            var index = Math.Clamp(value, 0, _panels.Length - 1);
            _panels[index].IsOn = true;
            for (var i = 0; i < _panels.Length; i++)
                _panels[i].IsOn = i == index;
            OnTabChange?.Raise(_panels[index], index);
        }
    }

    protected override void OnCreated()
    {
        if (_group == null)
            _group = SceneObject.GetComponentInChildren<ToggleGroup>();
        if (_group != null)
            _group.AllowNone = false;
        foreach (var panel in _panels)
        {
            if (panel.Button != null)
                panel.Button.Group = _group;
            panel.RegisterToggleHandler();
        }
    }

    protected override void OnStarted() => SelectedIndex = _initialSelectedIndex;

    protected override void OnDestroyed() => Array.ForEach(_panels, static panel => panel.UnregisterToggleHandler());
}
