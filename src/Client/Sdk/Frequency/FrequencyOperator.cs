namespace Halvane.FrequencyCapping;

/// <summary>Whether all caps must allow it, or any of them.</summary>
public enum FrequencyOperator
{
    AND,
    OR
}
