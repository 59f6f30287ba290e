/*
 * Wraps a ProgressData that runs from 0 to the last step and replaces its normalised value by one
 * that gives each step the same width. Setting CurrentValue marks the inner data as changed, which
 * leads to Measure, and that stores the new figure for NormalizedValue. The tier methods compute
 * afresh from the current value.
 */
using System.Runtime.CompilerServices;
using CoreStatModifier = Vantro.OrvexServer.Models.HullSpec.Types.CoreStatModifier;

namespace Vantro.Orvex.Officers;

/// <summary>A crew's total as a bar of equal segments, one for each step that gains the fleet a bonus.</summary>
public class SegmentedOfficerStatData : IProgressData
{
    readonly OfficerCoreStatThresholdsSpec? _threshold;
    readonly CoreStatModifier? _modifier;
    readonly ProgressData _progressData;
    float _normalisedValueCached;

    public SegmentedOfficerStatData(OfficerCoreStatThresholdsSpec? thresholdSpec, CoreStatModifier? modifier)
    {
        // Without steps or a modifier the bar stays at zero, nothing is subscribed, and the tier
        // is -1.
        if (thresholdSpec is not { Thresholds.Count: > 0 } || modifier == null)
        {
            _progressData = new ProgressData(ProgressData.Zero);
            return;
        }

        (_threshold, _modifier) = (thresholdSpec, modifier);
        _progressData = new ProgressData(0, thresholdSpec.StepAt(thresholdSpec.Thresholds.Count - 1, modifier));
        _progressData.DirtyFlagsObservable.Subscribe(Measure, ProgressDataReactiveFlags.CurrentValue | ProgressDataReactiveFlags.NormalizedValue);
        // Lets a new value reach Measure at once, so that the cached figure doesn't lag behind.
        _progressData.DirtyFlagsObservable.EnableImmediateMode = true;
    }

    public DirtyFlagsObservable DirtyFlagsObservable => _progressData.DirtyFlagsObservable;
    public double CurrentValue { get => _progressData.CurrentValue; set => _progressData.CurrentValue = value; }
    public double MinValue => _progressData.MinValue;
    public double MaxValue => _progressData.MaxValue;
    public double NormalizedValue => _normalisedValueCached;
    public ProgressDataDisplayType Display => _progressData.Display;

    /// <summary>The last step that is reached; -1 before the first.</summary>
    public int CurrentTier => GetTierWithChange(0);

    /// <summary>
    /// The cast picks the override that also compares the types; without it the looser
    /// IProgressData overload would be chosen.
    /// </summary>
    public static bool operator ==(SegmentedOfficerStatData left, SegmentedOfficerStatData right) => left is null ? right is null : left.Equals((object)right);
    public static bool operator !=(SegmentedOfficerStatData left, SegmentedOfficerStatData right) => !(left == right);

    public int GetTierWithChange(float amountToAdd) =>
        _threshold != null && _modifier != null ? _threshold.GetIndexOfLastThreshold((float)CurrentValue + amountToAdd, _modifier) : -1;

    /// <summary>
    /// With steps at 100 and 200 and a value of 150, adding 50 gives true and 49 false. Once the
    /// last step is reached it is false.
    /// </summary>
    public bool WillChangeBreakNextThreshold(float amountToAdd) =>
        _threshold != null && _modifier != null && CurrentTier + 1 < _threshold.Thresholds.Count && (float)CurrentValue + amountToAdd >= _threshold.StepAt(CurrentTier + 1, _modifier);

    public bool Equals(IProgressData? other) => ProgressValues.AreEqual(this, other);
    public override bool Equals(object? obj) => obj?.GetType() == GetType() && Equals((IProgressData)obj);
    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    void Measure(int changes)
    {
        if (_threshold == null || _modifier == null)
            return;
        var value = (float)CurrentValue;
        var (reached, towardsNext) = (_threshold.GetIndexOfLastThreshold(value, _modifier), _threshold.GetNormalisedValueForNextThreshold(value, _modifier));
        // With steps at 100, 200 and 400, a value of 150 has reached index 0 and is halfway to the
        // next: (0 + 1 + 0.5) / 3 = 0.5, where a plain ratio would give 0.375.
        _normalisedValueCached = (reached + 1 + towardsNext) / _threshold.Thresholds.Count;
    }
}
