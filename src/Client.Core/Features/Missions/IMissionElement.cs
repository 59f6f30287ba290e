namespace Vantro.OrvexServer.Models;

public enum MissionElementTypes
{
    Unknown = -1, Requirement = 0, StandardObjective = 1, DailyObjective = 2
}

/// <summary>A step of a mission, or a condition for taking it: a row of its list.</summary>
public interface IMissionElement
{
    long Id { get; }
    MissionElementTypes ElementType { get; }

    /// <summary>A condition is met when it is complete.</summary>
    ObjectiveState State { get; }

    /// <summary>Null for what is only done or not done.</summary>
    IProgressData? Progress { get; }
    IdRefs IdRefs { get; }
}

/// <summary>The bits under which any <see cref="IMissionElement"/> tells of a change.</summary>
public class MissionElementDirtyFlags
{
    public const int PROGRESS_CurrentValue = 1;
    public const int PROGRESS_TargetValue = 2;
    public const int PROGRESS_Snap = 4;
    public const int PROGRESS = PROGRESS_CurrentValue | PROGRESS_TargetValue | PROGRESS_Snap;
    public const int OBJECTIVE_State = 8;
    public const int Everything = PROGRESS | OBJECTIVE_State;

    /// <param name="type">One of <see cref="ProgressDataReactiveFlags"/>.</param>
    internal static int OfProgress(int type) => type switch
    {
        ProgressDataReactiveFlags.CurrentValue or ProgressDataReactiveFlags.NormalizedValue => PROGRESS_CurrentValue,
        ProgressDataReactiveFlags.MinValue or ProgressDataReactiveFlags.MaxValue => PROGRESS_TargetValue,
        ProgressDataReactiveFlags.Snap => PROGRESS_Snap,
        _ => 0
    };
}
