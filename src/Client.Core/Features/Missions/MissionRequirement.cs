using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// A condition for taking a mission. The server has the last word; here it is judged so that the player sees beforehand what is missing.
/// Two are equal when they ask for the same, whether that is met or not: look for a missing one with "is null".
/// </summary>
public partial class MissionRequirement : IMissionRequirement, IProgressData
{
    public class DirtyFlagsConsts : MissionElementDirtyFlags;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public long Id => 0;
    public MissionElementTypes ElementType => MissionElementTypes.Requirement;

    /// <summary>Has no value until it is judged for the first time.</summary>
    public ObjectiveState State { get; private set; }
    public bool IsMet => State == ObjectiveState.Complete;
    public ActionStatus StateIfNotMet => ActionStatus.Disabled_Requirement;
    public IProgressData? Progress => null;

    /// <summary>The requirement's words and icon go by its kind.</summary>
    public IdRefs IdRefs => field ??= new IdRefs { LocaId = (long)Type, ArtId = (long)Type };
    public bool Satisfied { get; set; }

    public double CurrentValue => 0;
    public double MinValue => 0;
    public double MaxValue => 1;
    public double NormalizedValue => 0;
    public ProgressDataDisplayType Display => ProgressDataDisplayType.Default;

    public static bool operator ==(MissionRequirement? left, IProgressData? right) => left is null ? right is null : left.Equals((object?)right);
    public static bool operator !=(MissionRequirement? left, IProgressData? right) => !(left == right);

    public bool TryGetRequirementParams<T>([NotNullWhen(true)] out T? result) where T : class => (result = params_ as T) != null;

    /// <returns>False when nothing has changed.</returns>
    public bool EvaluateState(MissionRequirementsValidator validator)
    {
        var state = validator.CheckRequirement(this) ? ObjectiveState.Complete : ObjectiveState.Failed;
        if (state == State)
            return false;
        State = state;
        DirtyFlagsObservable.SetFlag(MissionElementDirtyFlags.OBJECTIVE_State);
        return true;
    }

    public int RemapReactiveFlag(int type) => MissionElementDirtyFlags.OfProgress(type);

    public bool Equals(IProgressData? other) =>
        other is not null && (ReferenceEquals(other, this) || other.CurrentValue == CurrentValue && other.NormalizedValue == NormalizedValue);
}
