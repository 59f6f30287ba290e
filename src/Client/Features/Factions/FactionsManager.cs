using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Vantro.Client.UI;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Factions;

/// <summary>Every feature's way to the factions. The service keeps them.</summary>
public class FactionsManager : MonoSingleton<FactionsManager>
{
    CachedService<FactionsService> _factions;

    /// <summary>Factions that rule stars, in the order in which the server named them.</summary>
    public IReadOnlyList<FactionsData> PrimaryFactionsData => _factions.Required.PrimaryFactionsData;

    /// <summary>Some faction knows what it sells.</summary>
    public bool IsFactionBundleDataSet => _factions.Required.IsFactionBundleDataSet;

    /// <summary>An entry of a list that is no faction.</summary>
    public static FactionsData GetDummyFactionsObject(ListItemType type) => FactionsService.GetDummyFactionsObject(type);

    public bool TryGetFaction(long factionId, [NotNullWhen(true)] out FactionsData? faction) => _factions.Required.TryGetFaction(factionId, out faction);

    public void AddShopData(List<Bundle> bundles) => _factions.Required.AddShopData(bundles.ToList<IFactionBundle>());

    public void ClearShopData() => _factions.Required.ClearShopData();
}
