using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public interface IMission
{
    long Id { get; }
    long SpecId { get; }
    MissionMetaData Metadata { get; }
    MissionType Type { get; }
    IMissionObjective ActiveObjective { get; }

    /// <summary>By the player.</summary>
    bool IsArchived { get; }
    bool IsComplete { get; }

    /// <summary>Null when any fleet will do.</summary>
    FleetPlayerData AssignedFleet { get; }

    bool IsFavourite => false;
    bool IsClaimable => false;
    int Priority => 0;
}
