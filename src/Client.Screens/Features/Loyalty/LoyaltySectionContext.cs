using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Loyalty;

/// <summary>What the loyalty screen shows. All of its tiers tell their changes together.</summary>
public class LoyaltySectionContext
{
    readonly List<LoyaltyTierWidgetContext> _loyaltyTierWidgetContexts = [];
    LoyaltyBundles? _loyaltyBundles;

    public LoyaltySectionContext()
    {
        if (!LoyaltyManager.Initialized || !SpecManager.Initialized)
        {
            Debug.LogErrorFormat("{0}::LoyaltySectionContext() - Required managers not initialized!", nameof(LoyaltySectionContext));
            return;
        }

        _loyaltyTierWidgetContexts.AddRange((SpecManager.Instance.GetLoyaltyTiers() ?? []).Select(tier => new LoyaltyTierWidgetContext(tier, DirtyFlagsObservable)));
        CurrentTier = LoyaltyManager.Instance.GetCurrentTierNumber();
        ResourceData = PlayerResourcesManager.Instance.GetMainHardCurrency();
        UpdateLoyaltyBundles();
    }

    public static class DirtyFlagIds
    {
        public const int BundleStateChanged = 1;
        public const int TierStateChanged = 2;
        public const int RewardClaimingEnabled = 4;
        public const int RewardClaimingDisabled = 8;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public IReadOnlyList<LoyaltyTierWidgetContext> LoyaltyTierWidgetContexts => _loyaltyTierWidgetContexts;
    public Bundle? DailyPointsBundle => _loyaltyBundles?.DailyPointsBundle;

    /// <summary>The way to the next tier, from 0 to 1.</summary>
    public ProgressData TierProgressData { get; } = new(0, 0, 1);

    /// <summary>The tier when the screen was opened.</summary>
    public int CurrentTier { get; }
    public ResourceData? ResourceData { get; }
    public DailyBundleState CurrentDailyBundleState { get; private set; } = DailyBundleState.NotAvailable;

    public void UpdateLoyaltyBundles()
    {
        _loyaltyBundles = LoyaltyManager.Instance.GetLoyaltyBundles();
        _loyaltyTierWidgetContexts.ForEach(tier => (tier.TierBundle, tier.Gift) = (null, _loyaltyBundles.GiftOf(tier.LoyaltyTier.Tier)));
        foreach (var bundle in _loyaltyBundles.TierBundles)
        {
            if (bundle.LoyaltyRequirement is { } requirement)
                _loyaltyTierWidgetContexts.Find(tier => tier.LoyaltyTier.Tier == requirement.Tier)?.TierBundle = bundle;
            else
                Debug.LogErrorFormat("{0}::UpdateTierBundleContexts() - Invalid bundle {1}, no tier data.", nameof(LoyaltySectionContext), bundle.Id);
        }

        CurrentDailyBundleState = DailyPointsBundle is not { } daily ? DailyBundleState.NotAvailable
            : daily.CooldownTimerData is { } timer && timer.RemainingTime > TimeSpan.Zero ? DailyBundleState.CooldownTimerActive : DailyBundleState.ReadyToCollect;
    }
}
