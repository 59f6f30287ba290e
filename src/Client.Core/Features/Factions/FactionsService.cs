using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>All factions, with what each thinks of the player. The server names the player's tier; the points are among the resources.</summary>
public class FactionsService(ServerContext ctx) : GSService(ctx)
{
    const int FactionDataCacheCapacity = 50;
    const int LogGroup = (int)OrvexLogGroups.Factions;

    readonly List<FactionsData> _factionDataCache = new(FactionDataCacheCapacity);
    readonly List<FactionsData> _primaryFactionDataCache = new(FactionDataCacheCapacity);
    readonly FactionsEventContainer _eventContainer = new(FactionDataCacheCapacity);

    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    ResourcesService ResourcesService => field ??= Services.GetRequiredService<ResourcesService>();
    MissionsService? MissionsService => field ??= Services.GetService<MissionsService>();

    /// <summary>The factions stand in the order in which the server named them.</summary>
    public IReadOnlyList<FactionsData> AllFactionsData => _factionDataCache;
    public IReadOnlyList<FactionsData> PrimaryFactionsData => _primaryFactionDataCache;
    public bool IsFactionBundleDataSet => _factionDataCache.Exists(static faction => faction.ShopItems is { Count: > 0 });

    public static FactionsData GetDummyFactionsObject(ListItemType type) => new(type);

    public bool TryGetFaction(long factionId, [NotNullWhen(true)] out FactionsData? faction) => (faction = _factionDataCache.Find(known => known.ID == factionId)) != null;

    public bool TryGetFactionsDataForFactionPoints(ResourceData? factionPoints, [NotNullWhen(true)] out FactionsData? faction) =>
        (faction = factionPoints is null ? null : _factionDataCache.Find(known => known.Points?.ID == factionPoints.ID)) != null;

    /// <summary>Each faction gets its own offers.</summary>
    public void AddShopData(IList<IFactionBundle> bundles)
    {
        if (bundles is { Count: > 0 })
            _factionDataCache.ForEach(faction => faction.UpdateShopData(bundles.Where(bundle => bundle?.FactionsID == faction.ID).ToList()));
    }

    public void ClearShopData() => _factionDataCache.ForEach(static faction => faction.UpdateShopData(null));

    protected override void RegisterEvents(ServerContext ctx)
    {
        Models.RegisterModelListener<FactionsStanding>(HandleFactionStandingReceived);
        Hear(ref ResourcesEvents.ResourcesChangedEvent, HandlePlayerResourcesUpdate);
    }

    protected override void UnregisterEvents(ServerContext ctx) => Models.UnregisterModelListener<FactionsStanding>(HandleFactionStandingReceived);

    protected override void Tick() => _eventContainer.FireEvents();

    void HandleFactionStandingReceived(GSModel model)
    {
        foreach (var (id, standing) in ((FactionsStanding)model).FactionTiers)
        {
            if (!SpecService.TryGetFactionsSpec(id, out var spec))
            {
                Debug.LogErrorFormat(LogGroup, "FactionsService:HandleFactionStandingReceived() No Factions Spec found for Faction ID {0}", id);
                continue;
            }

            FactionSpec? parent = null;
            if (spec.ParentFactionId >= 0 && !SpecService.TryGetFactionsSpec(spec.ParentFactionId, out parent))
            {
                Debug.LogErrorFormat(LogGroup, "FactionsService:HandleFactionStandingReceived() No Parent Factions Spec found for Faction ID {0}", id);
                continue;
            }

            ResourcesService.TryGetResourceByID(spec.ResourceId, out var points);
            if (!TryGetFaction(id, out var faction))
                Add(new FactionsData(spec, parent, standing, points));
            else if (points is not null && (faction.Points?.Amount != points.Amount || faction.CurrentTierIndex != standing.CurrentStanding || faction.Discovered != standing.IsDiscovered))
                Update(faction, points, standing);
        }

        RefreshShopBundlesState();
        MissionsService?.FactionsUpdated();
    }

    void Add(FactionsData faction)
    {
        _factionDataCache.Add(faction);
        if (faction.IsPrimary)
            _primaryFactionDataCache.Add(faction);
    }

    void Update(FactionsData faction, ResourceData points, FactionStanding standing)
    {
        var before = faction.CurrentTierIndex;
        faction.UpdatePointsAndStanding(points, standing);
        if (faction.CurrentTierIndex == before)
            return;
        if (faction.PreviousLevelChangeStatus == LevelChangeStatus.Up)
            _eventContainer.AddLevelUp(faction);
        else if (faction.PreviousLevelChangeStatus == LevelChangeStatus.Down)
            _eventContainer.AddLevelDown(faction);
    }

    void HandlePlayerResourcesUpdate(PlayerResources resources)
    {
        foreach (var faction in _factionDataCache)
        {
            if (faction.Spec is { } spec && ResourcesService.TryGetResourceByID(spec.ResourceId, out var points))
                faction.UpdatePoints(points);
            else
                Debug.LogErrorFormat(LogGroup, "FactionsService:HandlePlayerResourcesUpdate() Could not find Faction Points Resource for Faction {0} (Res ID {1})",
                    faction.ID, faction.Spec?.ResourceId);
        }

        RefreshShopBundlesState();
    }

    /// <summary>What a faction sells depends on what it thinks of the player.</summary>
    void RefreshShopBundlesState()
    {
        if (_factionDataCache.Count > 0 && Services.HasService<ShopService>())
            Services.GetRequiredService<ShopService>().EvaluateCachedBundles(ShopCategory.Factions);
    }
}
