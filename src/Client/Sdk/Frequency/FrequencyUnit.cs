namespace Halvane.FrequencyCapping;

/// <summary>What a cap counts. The numbers are stored.</summary>
public enum FrequencyUnit
{
    TOTAL,

    /// <summary>One run of the game.</summary>
    SESSION,
    MINUTE,
    DAY,
    WEEK,
    MONTH
}
