using System.Linq;

namespace Vantro.Client.Sorting;

/// <summary>
/// The switches that leave some out of a list. They lie over the screen, whose animator shows them, and count once the player
/// applies them.
/// </summary>
public class FilterPanel : Widget<IFilteredList>, IDataContextProvider
{
    static readonly int ShowFilters = NameHash.Of("ShowFilters"), HideFilters = NameHash.Of("HideFilters");

    [Stored] Animator _animator;
    [Stored] SortWidgetReborn _sortingWidget;
    [Stored] DynamicListContainer _filtersTogglesContainer;
    [Stored] GenericButtonWidget _applyFilterButton;
    [Stored] GenericButtonWidget _cancelFilterButton;
    [Stored] Button _filterButton;

    /// <summary>There while filters count, with their number.</summary>
    [Stored] TextLocalizer _filterAmount;

    bool _isOpen;

    protected override void OnDidBindContext()
    {
        OnClick(_applyFilterButton, ApplyFilterSelected);
        OnClick(_cancelFilterButton, () => CancelFilter());
        OnClick(_filterButton, OpenFilter);
    }

    protected override void OnAboutToReleaseContext()
    {
        CancelFilter();
        _filtersTogglesContainer.ClearContents();
    }

    protected override void SetWidgetData()
    {
        var amount = m_context.SelectedFiltersAmount;
        _filterAmount.Transform.Parent!.SceneObject.SetActive(amount > 0);
        _filterAmount.SetTextParameters(amount);
    }

    void OpenFilter()
    {
        _filtersTogglesContainer.ClearAndGenerateContents(this, m_context.OptionContext.Children.ToList());
        _animator.SetTriggerSafe(ShowFilters);
        _sortingWidget.IsOpen = false;
        _isOpen = true;
        Hear(ref ScreenManager.ClosingOnBack, CancelFilter);
    }

    void ApplyFilterSelected()
    {
        m_context.ApplyFilter();
        SetWidgetData();
        Close();
    }

    /// <returns>False when the box wasn't open.</returns>
    bool CancelFilter()
    {
        if (!_isOpen)
            return false;

        m_context.CancelFilter();
        Close();
        return true;
    }

    void Close()
    {
        _isOpen = false;
        _animator.SetTriggerSafe(HideFilters);
    }
}
