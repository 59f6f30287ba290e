using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>Tells the map whose station stands where.</summary>
public class AllianceContainerManager : MonoSingleton<AllianceContainerManager>
{
    CachedService<AllianceContainerService> _allianceContainerServiceCache;

    /// <summary>-1 for nobody's.</summary>
    public long GetAllianceIdForContainer(long nodeId) => _allianceContainerServiceCache.Service?.GetAllianceStarbaseForContainerId(nodeId) ?? -1;

    public IEnumerable<AllianceStarbaseData> StationsIn(long system)
    {
        foreach (var alliance in _allianceContainerServiceCache.Service?.Containers.Values ?? Enumerable.Empty<long>())
        {
            if (TryGetAllianceStarbaseData(alliance, out var station) && station.Address.System == system)
                yield return station;
        }
    }

    public bool TryGetAllianceStarbaseData(long targetAllianceId, [NotNullWhen(true)] out AllianceStarbaseData? station)
    {
        station = null;
        return _allianceContainerServiceCache.Service?.TryGetAllianceStarbaseData(targetAllianceId, out station) == true;
    }
}
