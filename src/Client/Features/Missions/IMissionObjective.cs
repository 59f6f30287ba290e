using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public interface IMissionObjective
{
    MissionObjective.Types.MissionAttributes Attributes { get; }
}
