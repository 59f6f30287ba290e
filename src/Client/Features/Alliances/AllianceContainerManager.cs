using Vantro.Client.Core;

namespace Vantro.Orvex.Alliances;

[NotBuilt]
public class AllianceContainerManager
{
    public static AllianceContainerManager Instance { get; } = new();

    public long GetAllianceIdForContainer(long nodeId) => -1;
}
