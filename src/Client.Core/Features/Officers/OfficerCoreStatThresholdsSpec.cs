using CoreStatModifier = Vantro.OrvexServer.Models.HullSpec.Types.CoreStatModifier;

namespace Vantro.OrvexServer.Models;

/// <summary>The steps at which a crew's total gains the fleet a bonus. The hull makes them higher or lower.</summary>
public partial class OfficerCoreStatThresholdsSpec
{
    const int LogGroup = (int)OrvexLogGroups.Officers;

    /// <summary>The step that is reached; -1 below the first.</summary>
    public int GetIndexOfLastThreshold(float value, CoreStatModifier modifier)
    {
        if (Thresholds.Count == 0)
            Debug.LogErrorFormat(LogGroup, "OfficerCoreStatThresholdSpec::GetIndexOfThreshold – Cannot return as the thresholds list is null or empty!");

        for (var i = 0; i < Thresholds.Count; i++)
        {
            if (value < StepAt(i, modifier))
                return i - 1;
        }

        return Thresholds.Count - 1;
    }

    /// <summary>How far it is from the step that is reached to the next.</summary>
    public float GetNormalisedValueForNextThreshold(float value, CoreStatModifier modifier)
    {
        var reached = GetIndexOfLastThreshold(value, modifier);
        if (reached == Thresholds.Count - 1)
            return 1;

        var from = reached < 0 ? 0 : StepAt(reached, modifier);
        return (value - from) / (StepAt(reached + 1, modifier) - from);
    }

    public Types.Threshold? GetLastThresholdForValue(float value, CoreStatModifier modifier)
    {
        if (Thresholds.Count == 0)
        {
            Debug.LogErrorFormat(LogGroup, "OfficerCoreStatThresholdSpec::GetThresholdForValue – Cannot return as the thresholds list is null or empty!");
            return null;
        }

        var reached = GetIndexOfLastThreshold(value, modifier);
        return reached < 0 ? null : Thresholds[reached];
    }

    public float GetCurrentBonusForValue(float value, CoreStatModifier modifier) =>
        GetLastThresholdForValue(value, modifier) is { } threshold ? threshold.StatBonus * modifier.Bonus : 0;

    internal float StepAt(int index, CoreStatModifier modifier) => modifier.Threshold * Thresholds[index].StatTotal;
}
