namespace Vantro.Orvex.Stats;

/// <summary>A thing before and after a change.</summary>
public class StatComparisonData
{
    public IStatData? BeforeData;
    public IStatData? AfterData;
}
