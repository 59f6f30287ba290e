namespace Vantro.Client.Tools;

/// <summary>A number that is watched, and how much of it is too much.</summary>
public class StatsWidgetConfig
{
    public AllStatsWidgetConfigs.StatsType StatsTypeID;
    public string MainLabel = "Topic";
    public string MaxPrefix = "^";
    public string CurrPrefix = ">";
    public float MaxBarDisplayValue = 100;
    public float MaxTolerableValue = 20;
}
