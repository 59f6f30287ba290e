using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Factions;

/// <summary>Every feature's way to the factions. The service keeps them.</summary>
public class FactionsManager : MonoSingleton<FactionsManager>
{
    CachedService<FactionsService> _factions;

    public bool TryGetFaction(long factionId, out FactionsData faction) => _factions.Service.TryGetFaction(factionId, out faction);

    [NotBuilt] public IReadOnlyList<FactionsData> PrimaryFactionsData => [];
    [NotBuilt] public bool IsFactionBundleDataSet => false;
    [NotBuilt] public void AddShopData(List<Bundle> bundles) { }
    [NotBuilt] public void ClearShopData() { }
}
