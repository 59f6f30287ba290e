using Vantro.Client.UI;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Factions;

/// <summary>Every feature's way to the factions. The service keeps them.</summary>
public class FactionsManager : MonoSingleton<FactionsManager>
{
    CachedService<FactionsService> _factions;

    public bool TryGetFaction(long factionId, out FactionsData faction) => _factions.Service.TryGetFaction(factionId, out faction);
}
