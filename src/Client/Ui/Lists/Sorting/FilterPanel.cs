using System.Linq;
using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Client.Sorting;

/// <summary>
/// The switches that leave some out of a list. They lie over the screen, whose animator shows them, and count once the player
/// applies them.
/// </summary>
public class FilterPanel : Widget<IFilteredList>, IDataContextProvider
{
    static readonly int ShowFilters = NameHash.Of("ShowFilters"), HideFilters = NameHash.Of("HideFilters");

    [Stored] Animator _animator = null!;
    [Stored] SortWidgetReborn _sortingWidget = null!;
    [Stored] DynamicListContainer _filtersTogglesContainer = null!;
    [Stored] GenericButtonWidget _applyFilterButton = null!;
    [Stored] GenericButtonWidget _cancelFilterButton = null!;
    [Stored] Button _filterButton = null!;

    /// <summary>There while filters count, with their number.</summary>
    [Stored] TextLocalizer _filterAmount = null!;

    protected override void OnDidBindContext()
    {
        OnClick(_applyFilterButton, ApplyFilterSelected);
        OnClick(_cancelFilterButton, CancelFilterSelected);
        OnClick(_filterButton, OpenFilter);
    }

    protected override void OnAboutToReleaseContext()
    {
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
    }

    void ApplyFilterSelected()
    {
        m_context.ApplyFilter();
        SetWidgetData();
        _animator.SetTriggerSafe(HideFilters);
    }

    void CancelFilterSelected()
    {
        m_context.CancelFilter();
        _animator.SetTriggerSafe(HideFilters);
    }
}
