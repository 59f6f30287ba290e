/*
 * Fills a dropdown from the bound context and passes the choice back. In simple mode the options
 * are the context's buttons and the choice goes to its callback; in sorting mode they are made
 * from the comparer's orders and the choice is stored there. Either way the drawer then hides.
 */
using System;
using System.Collections;
using System.Linq;
using static Vantro.Client.UI.DropdownDrawerDataContext;

namespace Vantro.Client.UI;

/// <summary>The shared screen of options. It goes after one choice.</summary>
public class DropdownDrawerViewController : ViewController<DropdownDrawerDataContext>
{
    const int None = -1;

    [Stored] Dropdown _dropdown;

    protected override void OnDidBindCanvasContext()
    {
        _dropdown.SetTitle(m_context.Title ?? new LocaleTextContext());
        _dropdown.SetOptions(MakeOptions(), SelectedIndex());
        // Subscribing comes after SetOptions, which selects the starting index and raises this
        // same event. Heard earlier, that would count as a choice and close the drawer at once.
        Hear(ref _dropdown.OnSelectedOptionChangeEvent, OnSelected);
    }

    protected override void AboutToShow() => _dropdown.Open = true;

    public void Hide() => Popups.HideDropdownDrawer();

    IList MakeOptions() => m_context.Mode switch
    {
        DropdownDrawerMode.Simple => m_context.Items,
        DropdownDrawerMode.Sorting when m_context.SortComparer != null => m_context.SortComparer.ListProcessingOptions.Select(ButtonFor).ToList(),
        _ => throw UnknownMode()
    };

    /// <summary>
    /// The context's own getter wins, then the comparer's index. With neither, -1 matches no option
    /// and the dropdown shows nothing as chosen.
    /// </summary>
    int SelectedIndex() =>
        m_context.GetSelectedItemIndex?.Invoke() ?? (m_context.SortComparer != null ? m_context.SortComparer.SelectedSortingOptionIndex : None);

    void OnSelected(int index, int previous)
    {
        switch (m_context.Mode)
        {
            case DropdownDrawerMode.Simple:
                m_context.OnItemSelected?.Invoke(index);
                break;
            case DropdownDrawerMode.Sorting when m_context.SortComparer != null:
                // The index fits the comparer because the buttons were made in the order of its
                // options. It is stored before the event, so that listeners read the new order.
                m_context.SortComparer.SelectedSortingOptionIndex = index;
                m_context.SortComparer.TriggerUpdatedStateEvent();
                break;
            default:
                throw UnknownMode();
        }

        Hide();
    }

    ArgumentOutOfRangeException UnknownMode() => new(nameof(m_context.Mode), m_context.Mode, null);

    /// <summary>The orders are called by texts of the shared category.</summary>
    static GenericButtonContext ButtonFor(SortComparer.ProcessingOption option) => new()
    {
        OverrideLabelConfiguration = true,
        MainTextContext = new LocaleTextContext(option.DisplayKey, "shared_common") { OverrideBaseIdentifier = true }
    };
}
