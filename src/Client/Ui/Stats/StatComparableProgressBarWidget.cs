/*
 * Writes the compared value minus the current one into a label, or an empty text while nothing is
 * compared. Comparing with data also binds the base bar to it; null returns before that rebinding.
 */
namespace Vantro.Client.UI;

/// <summary>Says also by how much the value would change.</summary>
public class StatComparableProgressBarWidget : ComparableProgressBarWidget
{
    [Stored] TextLocalizer _diffValueLabel;

    public override void Compare(IProgressData? data)
    {
        base.Compare(data);
        if (data == null)
            return;
        _baseProgressBar.BindDataContext(DataProvider, data);
        _baseProgressBar.RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _diffValueLabel.SetTextParameters(_comparisonValueData == null ? "" : _comparisonValueData.CurrentValue - m_context.CurrentValue);
    }
}
