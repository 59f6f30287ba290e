using System;

namespace Vantro.Orvex.UI;

/// <summary>A row of toggles of which one is on.</summary>
public class GenericToggleGroup : Widget<GenericButtonContext[]>, IDataContextProvider
{
    [Stored] GenericToggleWidget[] _toggleWidgets = [];

    /// <summary>The player's choice, also when it was on already, and its place.</summary>
    public HubEvent<GenericToggleWidget, int> ToggleElementStateChangedEvent;

    public GenericToggleWidget[] ToggleWidgets => _toggleWidgets;

    /// <summary>The number of toggles, or less than 0, turns all off.</summary>
    public void SetDefaultToggle(int index)
    {
        if (index > _toggleWidgets.Length)
            return;

        for (var i = 0; i < _toggleWidgets.Length; i++)
            _toggleWidgets[i].SetToggle(i == index);
    }

    protected override void OnDidBindContext()
    {
        for (var i = 0; i < _toggleWidgets.Length; i++)
        {
            _toggleWidgets[i].BindDataContext(this, m_context[i]);
            _toggleWidgets[i].ToggleStateChangedEvent += OnToggleStateChangedEvent;
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var toggle in _toggleWidgets)
        {
            toggle.ToggleStateChangedEvent -= OnToggleStateChangedEvent;
            toggle.ReleaseDataContext();
        }
    }

    void OnToggleStateChangedEvent(GenericToggleWidget source)
    {
        var position = Array.IndexOf(_toggleWidgets, source);
        SetDefaultToggle(position);
        ToggleElementStateChangedEvent.Raise(source, position);
    }
}
