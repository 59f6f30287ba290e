/*
 * Works out what scrapping a ship yields and how long it takes, sends the order, and shows the
 * rewards when the job is done. Rewards are summed by resource in one shared dictionary, then
 * turned into a sorted list of items. ScrapShip shows nothing itself: the rewards appear when a
 * finished job of the scrapping type comes in through OnJobFinished, and are worked out again from
 * the hull, level and parts stored in that job.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.ShipScrapping;

/// <summary>Has ships taken apart: what that yields, how long it takes, and what the player holds in the end.</summary>
public class ShipScrappingManager : MonoSingleton<ShipScrappingManager>
{
    const int ScrapRewardsDefaultCapacity = 20;

    /// <summary>What the player reads when the work is done.</summary>
    [Stored] GenericRewardContext _jobRewardContext;

    /// <summary>
    /// Amounts by resource id, scratch space for a single calculation. It is emptied at the start
    /// of each, so nothing may hold on to it between calls.
    /// </summary>
    readonly Dictionary<long, long> _scrapRewardsCache = new(ScrapRewardsDefaultCapacity);
    readonly LocaleTextContext _shipNameContext = new("ship_name_{0}", "ships") { OverrideBaseIdentifier = true };

    CachedService<SpecService> _specService;
    CachedService<InventoryService> _inventoryService;
    CachedService<BuffService> _buffService;
    CachedService<FleetService> _fleetService;

    protected override void Listen() => JobsManager.JobFinishedEvent += OnJobFinished;

    public List<InventoryItem>? GetScrappingRewards(IShip ship) => GetScrappingRewards(ship.HullId, ship.Level, ship.ComponentIds ?? []);

    /// <summary>Pays for the ship's level, its hull, and each part that is better than what the hull came with.</summary>
    /// <returns>Null for a ship that nobody can take apart.</returns>
    public List<InventoryItem>? GetScrappingRewards(long hullId, int level, IList<long> componentIds)
    {
        // The scrap spec for this hull and level decides first: without one the answer is null,
        // not an empty list.
        var specs = _specService.Required;
        if (specs.GetScrapSpecForLevel(hullId, level) is not { } scrap)
            return null;

        _scrapRewardsCache.Clear();
        var hull = specs.GetBlueprintSpecByOutputId(hullId);
        Add(hull?.ScrapEarnings);
        foreach (var part in componentIds)
        {
            // Empty slots and the hull's default parts pay nothing. For a hull without a blueprint
            // the comparison yields null, which is not true, so every filled slot counts as an
            // extra part.
            if (part != ComponentLayout.EmptySlot && hull?.Hull?.ComponentDefaults.Contains(part) != true)
                Add(specs.GetBlueprintSpecByOutputId(part)?.ScrapEarnings);
        }

        Add(scrap.Resources);
        var rewards = new List<InventoryItem>(ScrapRewardsDefaultCapacity);
        _inventoryService.Required.AppendResourcesToInventoryList(_scrapRewardsCache, rewards);
        rewards.SafeSort(ShopSceneManager.RevealSequenceSortingFunction);
        return rewards;
    }

    /// <summary>Seconds; the largest number for a ship that nobody can take apart.</summary>
    public int GetScrappingTime(Ship ship) => _specService.Required.GetScrapSpecForLevel(ship.HullId, ship.Level) is { } scrap
        ? (int)_buffService.Required.GetBuffedTime(scrap.ScrapTimeSeconds, ClientModifierType.ModShipScrapSpeed, ship)
        : int.MaxValue;

    /// <summary>
    /// Only passes the order on; the rewards come later, with the finished job.
    /// </summary>
    public void ScrapShip(long shipId) => _fleetService.Required.ScrapShip(shipId, null);

    public void ShowScrappingRewards(Job? job)
    {
        // Jobs from OnJobFinished already have the right type, so from there only missing
        // scrapyard parameters lead to the error.
        if (job is not { Type: JobType.ShipScrap, ScrapyardParams: { } scrap })
        {
            Debug.LogErrorFormat((int)OrvexLogGroups.Ships, "[ShipScrapManager] Unable to show rewards for job: {0}", job?.ToString() ?? "null");
            return;
        }

        if (GetScrappingRewards(scrap.HullId, scrap.Level, scrap.ComponentIds) is not { } rewards)
            return;

        rewards.ForEach(static reward => reward.IsRewardOrShopItem = true);
        // Fills the {0} of the ship's name identifier, with 0 where the hull or its text id is
        // missing. The name itself then goes into the description as a parameter.
        _shipNameContext.IdentifierParameters = [_specService.Required.GetHull(scrap.HullId)?.IdRefs?.LocaId ?? 0];
        _jobRewardContext.SetRewardItems(rewards);
        _jobRewardContext.IsCollected = true;
        _jobRewardContext.DescriptionContext.TextParameters = [_shipNameContext];
        UIManager.Instance.ShowAnimatedRewards(_jobRewardContext);
    }

    void Add(IDictionary<long, long>? resources)
    {
        // Sums instead of replacing: 100 of a resource from the hull and 50 from a part make 150.
        // Null adds nothing, so callers can pass on a missing spec.
        foreach (var (resource, amount) in resources ?? new Dictionary<long, long>())
            _scrapRewardsCache[resource] = _scrapRewardsCache.GetValueOrDefault(resource) + amount;
    }

    /// <summary>
    /// Hears of every finished job, and lets only scrapping ones through.
    /// </summary>
    void OnJobFinished(Job job)
    {
        if (job is { Type: JobType.ShipScrap })
            ShowScrappingRewards(job);
    }
}
