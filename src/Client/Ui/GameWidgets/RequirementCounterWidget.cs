/*
 * Adds the numbers of met and of all conditions to the status that the base class shows. They are
 * written at binding and at each refresh, and clearing sets both to 0.
 */
namespace Vantro.Client.UI;

/// <summary>How many of several conditions are met.</summary>
public class RequirementCounterWidget : RequirementWidget<RequirementList>
{
    [Stored(Optional = true)] TextLocalizer? _totalCount;
    [Stored(Optional = true)] TextLocalizer? _metCount;

    /// <summary>Shows both numbers in one text.</summary>
    [Stored] TextLocalizer _compoundCount;

    protected override void OnDidBindContext() => Show(m_context.MetCount, m_context.TotalCount);

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        Show(m_context.MetCount, m_context.TotalCount);
    }

    protected override void ClearWidgetData()
    {
        base.ClearWidgetData();
        Show(0, 0);
    }

    void Show(int met, int total)
    {
        if (_totalCount != null)
            _totalCount.SetTextParameters(total);
        if (_metCount != null)
            _metCount.SetTextParameters(met);
        // The order counts: with 2 of 3 conditions met, the text gets 2 as its first parameter and
        // 3 as its second.
        _compoundCount.SetTextParameters(met, total);
    }
}
