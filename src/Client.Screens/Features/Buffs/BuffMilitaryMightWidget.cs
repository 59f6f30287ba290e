namespace Vantro.Orvex.Buffs;

/// <summary>A level of something with effects, and the power that it gives.</summary>
public class BuffMilitaryMightWidget : BuffUpgradeWidget
{
    [Stored] TextLocalizer _militaryMightCurrentValueLabel;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (m_context.MilitaryMightUpgradeData is not { } might)
            return;

        // Without a rank of its own it shows what comes after the present level.
        var level = m_context.VisualRank < 0 ? Buff.Rank : System.Math.Max(0, m_context.VisualRank - 1);
        _militaryMightCurrentValueLabel.SetContext(_numberSettings.GetContext(NumberPresentationStyle.FlatValue, true));
        _militaryMightCurrentValueLabel.SetTextParameters(might.GetMilitaryMightAtLevel(level));
    }
}
