using System.Collections.Generic;

namespace Vantro.Orvex.Loyalty;

/// <summary>The gifts for loyal players: one for each tier that was reached, and one that comes back every day.</summary>
public class LoyaltyBundles
{
    readonly List<Bundle> _tierBundles = [];
    readonly Dictionary<int, Bundle> _all = [];

    /// <param name="bundles">Null when nobody has asked for them yet.</param>
    public LoyaltyBundles(IEnumerable<Bundle?>? bundles)
    {
        foreach (var bundle in bundles ?? [])
            Assign(bundle);
    }

    /// <summary>The gifts that the player can claim.</summary>
    public IReadOnlyList<Bundle> TierBundles => _tierBundles;
    public Bundle? DailyPointsBundle { get; private set; }

    /// <summary>What a tier brings, also when the player hasn't reached it yet or has claimed it. Null when the shop doesn't know it any more.</summary>
    public Bundle? GiftOf(int tier) => _all.GetValueOrDefault(tier);

    void Assign(Bundle? bundle)
    {
        if (bundle?.LoyaltyRequirement is { } requirement)
            _all[requirement.Tier] = bundle;
        switch (bundle)
        {
            case null:
                Debug.LogErrorFormat("{0}::AssignBundles() - Null bundle!", nameof(LoyaltyBundles));
                break;
            case { LoyaltyRequirement: null } when DailyPointsBundle == null:
                DailyPointsBundle = bundle;
                break;
            case { LoyaltyRequirement: null }:
                Debug.LogErrorFormat("{0}::AssignBundles() - Multiple loyalty points bundles, invalid segmentation?", nameof(LoyaltyBundles));
                break;
            case { LoyaltyRequirement.IsMet: true, Amount: 1 }:
                _tierBundles.Add(bundle);
                break;
            // A gift that was claimed is gone.
            case { LoyaltyRequirement.IsMet: true, Amount: not 0 }:
                Debug.LogErrorFormat("{0}::AssignBundles() - Invalid loyalty bundle with id {1}, tier {2} and amount {3}", nameof(LoyaltyBundles), bundle.Id,
                    bundle.LoyaltyRequirement.Tier, bundle.Amount);
                break;
        }
    }
}
