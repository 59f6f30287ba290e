#nullable disable
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Client.Sorting;

/// <summary>Lets the player choose an order and its direction.</summary>
public class SortWidget : Widget<SortWidgetDataContext>, IDataContextProvider
{
    [Stored(Optional = true)] VantroDropdown _dropdownList;
    [Stored(Optional = true)] SortWidgetDirectionalToggle _directionalButton;
    [Stored(Optional = true)] ToggleGroup _toggleGroup;
    [Stored] bool _closeOnSelection = true;

    public bool IsOpen { get => _dropdownList.IsOpen; set => _dropdownList.IsOpen = value; }

    protected override void OnDidBindContext()
    {
        FillDropdown();
        if (_directionalButton != null)
        {
            // Before the toggle is listened to: this is no choice of the player's.
            _directionalButton.IsOn = m_context.Ascending;
            _directionalButton.OnValueChanged = _directionalButton.OnValueChanged - DirectionChanged + DirectionChanged;
            _directionalButton.Initialise();
        }

        if (_dropdownList != null)
            OnValueChanged(_dropdownList.Index);
        if (GetComponentInParent<CanvasController>() is { } canvas)
            canvas.RefreshAppearance();
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_dropdownList != null)
            _dropdownList.OnValueChanged -= OnValueChanged;
        if (_directionalButton == null)
            return;

        _directionalButton.Uninitialise();
        _directionalButton.OnValueChanged -= DirectionChanged;
    }

    void FillDropdown()
    {
        if (_dropdownList == null)
            return;

        _dropdownList.OnValueChanged = _dropdownList.OnValueChanged - OnValueChanged + OnValueChanged;
        _dropdownList.ClearAndGenerateContents(this, m_context.SortingOptions.Select(ItemFor).ToList());
        _dropdownList.Index = m_context.ActiveIndex;
        _dropdownList.ResetToggle();
    }

    DropdownItemContext ItemFor(SortFunction order, int index) => new()
    {
        LabelKeyIdentifier = order.DisplayKey, Index = index, ToggleGroup = _toggleGroup, OnValueChanged = _dropdownList.OnValueChanged
    };

    void OnValueChanged(int newVal)
    {
        m_context.ActiveIndex = newVal;
        if (_closeOnSelection)
        {
            IsOpen = false;
            _dropdownList.ResetToggle();
        }

        m_context.SortPredicateChanged?.Invoke(m_context.Ascending, newVal);
    }

    void DirectionChanged(bool ascending)
    {
        Hub.Events.EventMessenger.PostEvent(ascending ? GameEvents.UI_SORT_DIRECTION_CHANGED_UP : GameEvents.UI_SORT_DIRECTION_CHANGED_DOWN, null);
        m_context.SortPredicateChanged?.Invoke(ascending, _dropdownList != null ? _dropdownList.Index : m_context.ActiveIndex);
    }
}
