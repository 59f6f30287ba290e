using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public interface IMission
{
    MissionMetaData Metadata { get; }
    MissionType Type { get; }
    IMissionObjective ActiveObjective { get; }

    /// <summary>By the player.</summary>
    bool IsArchived { get; }
}
