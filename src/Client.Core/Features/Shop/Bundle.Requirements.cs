/*
 * Decides which state an offer is in and keeps the requirements that lead to it.
 * CheckForShopRequirements starts the list afresh from the offer's own details, the Parse methods
 * add what depends on services, and EvaluateState stores the outcome that CurrentState and
 * CanBePurchased read. Since the fresh start drops faction and service entries, the Parse methods
 * have to run again after it, and EvaluateState after them.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Whether the player can have an offer, and what is missing for it.</summary>
public partial class Bundle
{
    /// <summary>
    /// Order is priority: faction first, then time, stock and services. An offer that is both sold
    /// out and of an unknown faction is therefore Hidden.
    /// </summary>
    readonly List<ShopRequirement> _requirementList = [];

    StateContainer<BundleState> _stateContainer;

    /// <summary>The first one that isn't met decides what the offer is.</summary>
    public IReadOnlyList<ShopRequirement> ShopRequirements => _requirementList;

    /// <summary>0 for an offer of no faction.</summary>
    public long FactionsID { get; private set; }

    /// <summary>
    /// Null both without a faction and with one that wasn't found; FactionsID is 0 only in the
    /// first case.
    /// </summary>
    public FactionTierRequirement? TierRequirement { get; private set; }

    /// <summary>Doesn't change what the offer is: whoever shows or sells it looks here too.</summary>
    public LoyaltyRequirement? LoyaltyRequirement { get; private set; }

    public TerritoryServiceActiveRequirement? ServiceActiveRequirement => _requirementList.OfType<TerritoryServiceActiveRequirement>().FirstOrDefault();
    public TerritoryServiceInactiveRequirement? ServiceInactiveRequirement => _requirementList.OfType<TerritoryServiceInactiveRequirement>().FirstOrDefault();
    public BundleState CurrentState => _stateContainer.CurrentState;

    /// <summary>Whether the offer belongs to a faction that the player's standings don't name yet.</summary>
    public bool IsFactionUnknown => _requirementList is [UnknownFactionRequirement, ..];

    public void ParseFactionRequirements(FactionsService? factionsService)
    {
        // Its own earlier entries go first, so that it can be called again when the standings
        // change without piling up duplicates.
        _requirementList.RemoveAll(static requirement => requirement is FactionTierRequirement or UnknownFactionRequirement);
        (FactionsID, TierRequirement) = (0, null);
        // With several entries the last one wins. The ID is set even when the faction isn't found,
        // which is how the check below tells unknown from none.
        foreach (var (id, entry) in EntriesOf(FactionTierRequirement.FactionRequirementType, "[FACTIONS BUNDLE DATA] Failed to parse faction ID: "))
        {
            FactionsID = id;
            TierRequirement = factionsService?.TryGetFaction(id, out var faction) == true ? new FactionTierRequirement((long)entry.AmountUlong, faction) : null;
        }

        // IsFactionUnknown looks at the first element alone, so this has to stay an insert at 0.
        if (FactionsID != 0)
            _requirementList.Insert(0, TierRequirement ?? (ShopRequirement)new UnknownFactionRequirement());
    }

    public void ParseLoyaltyRequirements(SpecService? specService, ResourcesService? resourcesService)
    {
        LoyaltyRequirement = null;
        foreach (var (tier, _) in EntriesOf(LoyaltyRequirement.RequirementType, "[LOYALTY BUNDLE DATA] Failed to parse loyalty tier: "))
        {
            // An entry with tier -1 is passed over; of the others the last one counts.
            if (tier != -1)
                LoyaltyRequirement = new LoyaltyRequirement((int)tier, CurrentTier());
        }

        int CurrentTier()
        {
            if (specService?.GetLoyaltyTiers() is { } tiers && resourcesService?.TryGetResourceByID(specService.GetLoyaltyConfig()?.ResourceId ?? 0, out var points) == true)
                return tiers.LastOrDefault(tier => tier.MinPoints <= points.Amount)?.Tier ?? 0;
            Debug.LogErrorFormat("{0}::ParseLoyaltyRequirements() - Invalid specs", nameof(Bundle));
            return 0;
        }
    }

    public void ParseServiceRequirements(TerritoryCaptureService? tcService) => ParseServices<TerritoryServiceActiveRequirement>(
        TerritoryServiceActiveRequirement.TerritoryServiceActiveRequirementType, (id, unmet) => new TerritoryServiceActiveRequirement(id, unmet, tcService));

    public void ParseServiceNegativeRequirements(TerritoryCaptureService? tcService) => ParseServices<TerritoryServiceInactiveRequirement>(
        TerritoryServiceInactiveRequirement.TerritoryServiceInactiveRequirementType, (id, unmet) => new TerritoryServiceInactiveRequirement(id, unmet, tcService));

    /// <summary>Looks at the requirements and the time anew.</summary>
    /// <returns>True when the offer is something else now.</returns>
    public bool EvaluateState(DateTime now)
    {
        TickTimer(0);
        // The due moment itself already counts as over. Expiry outranks the whole list, even an
        // unmet faction.
        var isOver = _expiryTimerData != null && _expiryTimerData.DueTime <= now;
        var state = isOver ? BundleState.Expired : _requirementList.Find(static requirement => !requirement.IsMet)?.StateIfNotMet ?? BundleState.Ready;
        // The flag is set only on a real change, so evaluating often causes no needless refreshes.
        if (!_stateContainer.ChangeState(state))
            return false;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.STATE);
        return true;
    }

    /// <summary>Answers what the last evaluation found.</summary>
    public bool CanBePurchased() => CurrentState == BundleState.Ready && !(_cooldownTimerData?.RemainingTime > TimeSpan.Zero) && Tokens is not { CanAfford: false };

    /// <summary>What follows from the offer's own details. The others are asked for by whoever knows the services.</summary>
    void CheckForShopRequirements()
    {
        _requirementList.Clear();
        // An offer with both dates gets just the requirement for its start; its end is still
        // noticed through the expiry timer in EvaluateState.
        if (OfferDetails.ValidFrom != default)
            _requirementList.Add(new BeforeTimerShopRequirement(this));
        else if (OfferDetails.ValidUntil != default)
            _requirementList.Add(new AfterTimerShopRequirement(this));
        _requirementList.Add(new NoItemsShopRequirement(this));
    }

    void ParseServices<T>(string type, Func<long, int, T> create) where T : ShopRequirement
    {
        _requirementList.RemoveAll(static requirement => requirement is T);
        foreach (var (id, entry) in EntriesOf(type, "[TC SERVICE BUNDLE DATA] Failed to parse service ID: "))
        {
            // Keeps one requirement of each kind: entries 5 and 9 leave only 9. The removal before
            // the loop is still needed for when no entries are left.
            _requirementList.RemoveAll(static requirement => requirement is T);
            _requirementList.Add(create(id, entry.UnavailableDisplayMode));
        }
    }

    /// <summary>
    /// Runs while the caller loops, so Requirements mustn't change meanwhile. An ID that isn't a
    /// number is logged and skipped, and the rest still count.
    /// </summary>
    IEnumerable<(long Id, Resource Entry)> EntriesOf(string type, string fault)
    {
        foreach (var entry in Requirements.Where(entry => entry.Type == type))
        {
            if (long.TryParse(entry.Id, out var id))
                yield return (id, entry);
            else
                Debug.LogException(fault + entry.Id);
        }
    }

    /// <summary>
    /// Never met, so the offer stays Hidden, unless expired, until ParseFactionRequirements runs
    /// again and finds the faction.
    /// </summary>
    sealed class UnknownFactionRequirement : ShopRequirement
    {
        public override string RequirementType => "";
        public override string RequirementLocaleIdentifier => "";
        public override BundleState StateIfNotMet => BundleState.Hidden;

        protected override bool CheckIsMet() => false;
    }
}
