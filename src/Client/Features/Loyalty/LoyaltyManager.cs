/*
 * Follows the player's loyalty points and works out the current tier, the next one and the way
 * between them. OnResourcesChanged takes in a new balance, compares it with the next tier and sets
 * flags, which OnUpdate turns into events. Tier questions rest on _previousLoyaltyPoints and go
 * through TryGetCurrentLoyaltyTier, which asks the loyalty service, while the list of tiers comes
 * from the specs. That list is expected in rising order, numbered from 1 without gaps;
 * ValidateLoyaltyTiers reports departures but corrects nothing.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.Loyalty;

/// <summary>
/// How loyal the player is, and what it brings. The points are one of the resources, and lead from tier to tier. News of one frame are told in the next one, each kind once.
/// </summary>
public partial class LoyaltyManager : MonoSingleton<LoyaltyManager>
{
    /// <summary>
    /// Raised by OnUpdate after a fetch has brought bundles or a loyalty purchase was completed.
    /// </summary>
    public static HubEvent LoyaltyTierBundlesUpdatedEvent;

    /// <summary>Raised with the new tier.</summary>
    public static HubEvent<int> LoyaltyTieredUpEvent;
    public static HubEvent LoyaltyPointsUpdatedEvent;
    /// <summary>
    /// Raised once the shop has accepted the order for a gift, before the outcome is known.
    /// </summary>
    public static HubEvent LoyaltyPurchaseStartedEvent;

    /// <summary>Raised whether the gift came or not.</summary>
    public static HubEvent LoyaltyPurchaseFinishedEvent;

    CachedService<LoyaltyService> _loyaltyService;
    /// <summary>
    /// The balance that tiers and progress are reckoned from. Only OnResourcesChanged writes it,
    /// and it is 0 until then.
    /// </summary>
    long _previousLoyaltyPoints;
    /// <summary>
    /// This flag and the next two gather news until OnUpdate, so several changes before it runs
    /// raise one event of each kind.
    /// </summary>
    bool _shouldTriggerTierUpEvent;
    bool _shouldTriggerLoyaltyPointsChangedEvent;
    bool _shouldTriggerBundlesChangedEvent;
    /// <summary>
    /// Keeps the check of the specs to a single run, so its errors don't fill the log at each
    /// question about tiers.
    /// </summary>
    bool _hasValidatedLoyaltyTiers;

    /// <summary>The level of the player from which on there is loyalty.</summary>
    public int MinPlayerLevel
    {
        get
        {
            if (Specs.GetLoyaltyConfig() is { } config)
                return config.MinPlayerLevel;
            // A missing config gives 0 and a log entry, not an exception, so the result alone
            // doesn't tell it from a configured 0.
            Debug.LogErrorFormat("{0}::MinPlayerLevel - GetLoyaltyConfig returned null!", nameof(LoyaltyManager));
            return 0;
        }
    }

    /// <summary>
    /// 0 as long as there is no loyalty service.
    /// </summary>
    public long LoyaltyResourceId => _loyaltyService.Service?.LoyaltyResourceId ?? 0;
    static SpecManager Specs => SpecManager.Instance;
    static ShopSceneManager Shop => Hub.ShopSceneManager;

    protected override void OnUpdate()
    {
        if (_shouldTriggerTierUpEvent)
        {
            // Each flag is lowered before its event is raised, so that a listener who causes new
            // news has it told in a later update and not wiped out.
            _shouldTriggerTierUpEvent = false;
            // The tier is looked up now and not when the flag was set, so a jump over two tiers is
            // told once, with the tier finally reached.
            if (GetCurrentTierNumber() is var tier and > 0)
                TriggerLoyaltyTieredUpEvent(tier);
            else
                Debug.LogErrorFormat("{0}::OnUpdate() - A loyalty tier was reached, but the player is at tier 0.", nameof(LoyaltyManager));
        }

        if (_shouldTriggerLoyaltyPointsChangedEvent)
        {
            _shouldTriggerLoyaltyPointsChangedEvent = false;
            TriggerLoyaltyPointsUpdatedEvent();
        }

        if (_shouldTriggerBundlesChangedEvent)
        {
            _shouldTriggerBundlesChangedEvent = false;
            TriggerLoyaltyBundlesUpdatedEvent();
        }
    }

    protected override void OnQuit()
    {
        base.OnQuit();
        // A claim may still be open, and its handlers would otherwise stay on the shop's events
        // after this object has quit.
        StopClaiming();
    }

    public static void TriggerLoyaltyBundlesUpdatedEvent() => LoyaltyTierBundlesUpdatedEvent.Raise();
    public static void TriggerLoyaltyPointsUpdatedEvent() => LoyaltyPointsUpdatedEvent.Raise();
    public static void TriggerLoyaltyPurchaseEventStarted() => LoyaltyPurchaseStartedEvent.Raise();
    public static void TriggerLoyaltyPurchaseFinishedEvent() => LoyaltyPurchaseFinishedEvent.Raise();

    public static void TriggerLoyaltyTieredUpEvent(int tier)
    {
        LoyaltyTieredUpEvent.Raise(tier);
        LoyaltyEvents.TriggerLoyaltyTieredUpEvent();
    }

    /// <summary>Logs what is wrong with the tiers.</summary>
    public static void ValidateLoyaltyTiers()
    {
        if (Specs.GetLoyaltyTiers() is not { Count: > 0 } tiers)
        {
            Debug.LogErrorFormat("{0}::ValidateLoyaltySpecs() - Missing loyalty specs!", nameof(LoyaltyManager));
            return;
        }

        for (var i = 0; i < tiers.Count; i++)
        {
            var tier = tiers[i];
            // After relies on this numbering: the tier at index 0 must be 1, the one at index 1
            // must be 2.
            if (tier.Tier != i + 1)
                Debug.LogErrorFormat("{0}::ValidateLoyaltySpecs() - Invalid Tier, expected {1}, actual {2}", nameof(LoyaltyManager), i + 1, tier.Tier);
            if (tier.MinPoints > tier.MaxPoints && tier.MinPoints >= 0)
                Debug.LogErrorFormat("{0}::ValidateLoyaltySpecs() - Invalid min/max points for tier {1}, min {2}, max {3}", nameof(LoyaltyManager), tier.Tier, tier.MinPoints, tier.MaxPoints);
            // Ranges include both ends and must join: if a tier ends at 99, the next has to begin
            // at 100. An overlap is reported as well as a gap.
            if (i > 0 && tiers[i - 1] is var last && tier.MinPoints != last.MaxPoints + 1)
                Debug.LogErrorFormat("{0}::ValidateLoyaltySpecs() - Point Gap between tiers, tier {1} upper bound is {2} and tier {3} lower bound is {4}",
                    nameof(LoyaltyManager), last.Tier, last.MaxPoints, tier.Tier, tier.MinPoints);
        }
    }

    /// <summary>0 below the first.</summary>
    public int GetCurrentTierNumber() => TryGetCurrentLoyaltyTier(out var tier) ? tier.Tier : 0;

    /// <summary>
    /// False below the first tier, and also without a service, so callers can't tell the two apart.
    /// </summary>
    public bool TryGetCurrentLoyaltyTier([NotNullWhen(true)] out LoyaltyTier? loyaltyTier)
    {
        if (!_hasValidatedLoyaltyTiers)
        {
            _hasValidatedLoyaltyTiers = true;
            ValidateLoyaltyTiers();
        }

        // Set beforehand because the call is skipped when there is no service.
        loyaltyTier = null;
        return _loyaltyService.Service?.TryGetTierForLoyaltyPoints(_previousLoyaltyPoints, out loyaltyTier) == true && loyaltyTier != null;
    }

    /// <summary>False at the top.</summary>
    public bool TryGetNextLoyaltyTier([NotNullWhen(true)] out LoyaltyTier? loyaltyTier)
    {
        loyaltyTier = null;
        if (Specs.GetLoyaltyTiers() is not { Count: > 0 } tiers)
        {
            Debug.LogErrorFormat("{0}::TryGetNextLoyaltyTier() - Loyalty specs are invalid!", nameof(LoyaltyManager));
            return false;
        }

        // Without a current tier the first one is next. At the last tier nothing is assigned, so
        // the result is null and the method returns false.
        if (!TryGetCurrentLoyaltyTier(out var current))
            loyaltyTier = tiers[0];
        else if (tiers[^1].Tier != current.Tier)
            loyaltyTier = After(tiers, current.Tier);
        return loyaltyTier != null;
    }

    public bool TryGetLoyaltyPointsToNextTier(out long points)
    {
        points = 0;
        if (Specs.GetLoyaltyTiers() is not { Count: > 0 })
        {
            Debug.LogErrorFormat("{0}::TryGetLoyaltyPointsToNextTier() - Invalid loyalty specs!", nameof(LoyaltyManager));
            return false;
        }

        // At the top there is no next tier: points stays 0 and the answer is false, which differs
        // from having 0 points left to go.
        if (!TryGetNextLoyaltyTier(out var next))
            return false;
        points = next.MinPoints - _previousLoyaltyPoints;
        return true;
    }

    /// <summary>How much of the way to the next tier is done, from 0 to 1.</summary>
    public bool TryGetCurrentTierProgressTValue(out float progress)
    {
        progress = 0;
        if (Specs.GetLoyaltyTiers() is not { Count: > 0 })
        {
            Debug.LogErrorFormat("{0}::TryGetCurrentTierProgressTValue() - Invalid loyalty specs!", nameof(LoyaltyManager));
            return false;
        }

        if (!TryGetLoyaltyPointsToNextTier(out var left))
            return false;
        // Without a tier the way is measured from 0 points. Done and left together span the way
        // from the current tier's lower bound to the next one's: with bounds 100 and 300 and 150
        // points, 50 are done and 150 are left, which gives 0.25.
        var done = _previousLoyaltyPoints - (TryGetCurrentLoyaltyTier(out var current) ? current.MinPoints : 0);
        // An empty span would divide by zero. The cast comes before the division because whole
        // numbers would drop the fraction.
        progress = done + left == 0 ? 0 : (float)done / (done + left);
        return true;
    }

    /// <summary>
    /// Indexes start at 0 and tiers at 1, so the index of the current tier's number holds the next
    /// one: after tier 2 comes tiers[2], which is tier 3. If the numbering is broken, it logs and
    /// takes the first higher tier in list order, or null if there is none.
    /// </summary>
    static LoyaltyTier? After(IList<LoyaltyTier> tiers, int current)
    {
        if (current < tiers.Count && tiers[current].Tier == current + 1)
            return tiers[current];
        Debug.LogErrorFormat("{0}::TryGetNextLoyaltyTier() - check specs, loyalty tiers are not formatted as expected", nameof(LoyaltyManager));
        return tiers.FirstOrDefault(tier => tier.Tier > current);
    }

    protected override void Listen() => ResourcesEvents.ResourcesChangedEvent += OnResourcesChanged;

    void OnResourcesChanged(PlayerResources resources)
    {
        // Changes to other resources end here, as the event covers them all.
        if (!resources.Resources.TryGetValue(LoyaltyResourceId, out var points) || points == _previousLoyaltyPoints)
            return;

        _shouldTriggerLoyaltyPointsChangedEvent = true;
        // The next tier must be found while the old balance is still stored. With 90 points
        // before, a next tier from 100 and 120 points now, the tier is reached; had 120 been
        // stored first, the search would already start from the new tier.
        if (TryGetNextLoyaltyTier(out var next) && points >= next.MinPoints)
        {
            _shouldTriggerTierUpEvent = true;
            // Reaching a tier can open new gifts, so the shop is asked even if an earlier answer
            // was good.
            RequestLatestLoyaltyBundles();
        }

        _previousLoyaltyPoints = points;
    }
}
