using System.Linq;

namespace Vantro.Client.Sorting;

/// <summary>A drop-down with the orders of a list, and a switch that turns the chosen one round. Whoever owns the comparer tells its listeners of the choice.</summary>
public class SortWidgetReborn : Widget<SortComparer>, IDataContextProvider
{
    /// <summary>What the buttons of the options are made from.</summary>
    [Stored] GenericButtonContext _option = new();
    [Stored] GenericButtonContext _auxiliaryOption = new();
    [Stored] LocaleTextContext _dropdownTitle = new("shared_order_by", "shared_common") { OverrideBaseIdentifier = true };
    [Stored] Dropdown _dropdown;
    [Stored(Optional = true)] SortWidgetDirectionalToggle? _directionalButton;

    public Dropdown Dropdown => _dropdown;

    public bool IsOpen
    {
        get => _dropdown.Open;
        set
        {
            _dropdown.Open = value;
        }
    }

    protected override void OnDidBindContext()
    {
        Hear(ref m_context.OnUpdatedEvent, OnUpdated);
        ListenToDirection();
        _dropdown.SetTitle(_dropdownTitle);
        _dropdown.SetOptions(m_context.ListProcessingOptions.Select(ButtonFor).ToList(), m_context.SelectedSortingOptionIndex);
        Hear(ref _dropdown.OnSelectedOptionChangeEvent, OnSelected);
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_directionalButton == null)
            return;

        _directionalButton.Uninitialise();
        _directionalButton.OnValueChanged = null;
    }

    void ListenToDirection()
    {
        if (_directionalButton == null)
            return;

        // Set before the toggle is listened to: this is no choice of the player's.
        _directionalButton.IsOn = m_context.SelectedSortDirection == SortDirection.Ascending;
        _directionalButton.ToggleAnim(_directionalButton.IsOn);
        _directionalButton.OnValueChanged = DirectionChanged;
        _directionalButton.Initialise();
    }

    void DirectionChanged(bool ascending) => m_context.SelectedSortDirection = ascending ? SortDirection.Ascending : SortDirection.Descending;

    GenericButtonContext ButtonFor(SortComparer.ProcessingOption option)
    {
        var button = new GenericButtonContext(option.UseAuxiliaryOption ? _auxiliaryOption : _option);
        if (button.MainTextContext != null)
            button.MainTextContext.IdentifierParameters = [option.DisplayKey];
        button.OverrideIconConfiguration = !string.IsNullOrEmpty(option.IconKey);
        button.ActionIconIdentifier = button.OverrideIconConfiguration ? string.Format(button.ActionIconIdentifier ?? "", option.IconKey) : "";
        return button;
    }

    void OnSelected(int index, int previous) => m_context.SelectedSortingOptionIndex = index;

    void OnUpdated(int dirtyFlags) => RefreshAppearance();
}
