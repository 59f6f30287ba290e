using System.Numerics;
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public interface IMissionObjective
{
    long Id { get; }
    ObjectiveType Type { get; }
    MissionObjective.Types.MissionAttributes Attributes { get; }

    bool TryGetTargetAddress(out NodeAddress address);
    bool TryGetTargetPosition(NodeDepth depth, out Vector3 position);
}
