/*
 * Shows one toggle item and reports its index when it is switched on. Binding a context refreshes
 * it, which fills in the label, the toggle group and the change handler; releasing the context
 * takes the handler off again.
 */
#nullable disable
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.GeneratedEvents;

namespace Vantro.Client.UI;

/// <summary>An item of a <see cref="VantroDropdown"/>: a toggle with a label.</summary>
public class DropdownItemWidget : Widget<DropdownItemContext>
{
    [Stored(Optional = true)] TextLocalizer _label;
    [Stored(Optional = true)] Toggle _toggle;

    /// <summary>There while the item is on.</summary>
    [Stored(Optional = true)] SceneObject[] _objectsToToggleWithValue = [];

    /// <summary>Between this item and the next.</summary>
    [Stored(Optional = true)] SceneObject _dividingObject;

    /// <summary>
    /// Null while no context is bound.
    /// </summary>
    public string LabelKey => m_context?.LabelKeyIdentifier;

    public void SetDividingLine(bool enabled)
    {
        if (_dividingObject != null)
            _dividingObject.SetActive(enabled);
    }

    protected override void OnDidBindContext() => RefreshAppearance();

    protected override void OnAboutToReleaseContext()
    {
        if (_toggle != null)
            _toggle.Changed.Remove(OnToggled);
    }

    protected override void SetWidgetData()
    {
        SceneObject.SetActive(true);
        if (_label != null)
            _label.Identifier = LabelKey;
        if (_toggle == null)
            return;

        // Without a group in the context the toggle keeps the one it has.
        if (m_context.ToggleGroup != null)
            _toggle.Group = m_context.ToggleGroup;
        // This runs on each refresh, so the handler is removed before it is added; otherwise one
        // switch would be reported several times.
        _toggle.Changed.Remove(OnToggled);
        _toggle.Changed.Add(OnToggled);
    }

    void OnToggled(bool on)
    {
        foreach (var part in _objectsToToggleWithValue)
            part.SetActive(on);
        // The parts above follow both states, but only switching on is a choice. An item that goes
        // off because another was chosen reports nothing.
        if (!on)
            return;

        m_context.OnValueChanged?.Invoke(m_context.Index);
        Hub.Events.EventMessenger.PostEvent(GeneratedGameEvents.GameEvents.UI_DROPDOWN_ITEM_SELECTED, null);
    }
}
