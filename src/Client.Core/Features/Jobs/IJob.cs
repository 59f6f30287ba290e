namespace Vantro.OrvexServer.Models;

/// <summary>Something that takes its time on the server.</summary>
public interface IJob : IProgressData, ITimerData
{
    /// <summary>The uuid's hash.</summary>
    int Id { get; }
    string Uuid { get; }
    JobType Type { get; }
    JobState State { get; }

    /// <summary>What it makes, or works on.</summary>
    long TargetId { get; }
    bool IsAllianceJob { get; }
    bool IsHelpAllowed { get; }
    bool IsHelpRequested { get; }
    IMutableProgressData? HelpProgress { get; }

    /// <summary>Whether the job was finished early.</summary>
    bool Skipped { get; set; }
    bool CanSpeedupJob { get; set; }
    int Tier { get; }

    ResourceCostData? GetInstantCost();
    bool CanDoInstantAction();
    void MarkDueForDisposal();
}

public enum JobState
{
    Unknown = -1, Inactive, Active, Complete, Collected
}
