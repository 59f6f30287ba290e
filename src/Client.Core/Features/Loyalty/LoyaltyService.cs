using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Services;

/// <summary>Which resource counts how loyal the player is, and which tier it reaches.</summary>
public class LoyaltyService(ServerContext ctx) : GSService(ctx)
{
    SpecService? SpecService => field ??= Services.GetService<SpecService>();

    /// <summary>0 when the game has no loyalty points.</summary>
    public long LoyaltyResourceId
    {
        get
        {
            if (SpecService?.GetLoyaltyConfig() is { } config)
                return config.ResourceId;
            Debug.LogErrorFormat("{0}::LoyaltyResourceId - GetLoyaltyConfig returned null!", nameof(LoyaltyService));
            return 0;
        }
    }

    /// <summary>The last tier whose least points are reached. The first one may ask for some.</summary>
    public bool TryGetTierForLoyaltyPoints(long loyaltyPointsTotal, [NotNullWhen(true)] out LoyaltyTier? loyaltyTier)
    {
        loyaltyTier = null;
        if (SpecService?.GetLoyaltyTiers() is not { Count: > 0 } tiers)
        {
            Debug.LogErrorFormat("{0}::GetTierForLoyaltyPoints() - Invalid loyalty spec!", nameof(LoyaltyService));
            return false;
        }

        loyaltyTier = TierAt(tiers, loyaltyPointsTotal);
        return loyaltyTier != null;
    }

    /// <summary>0 below the first.</summary>
    public int GetTierNumberForLoyaltyPoints(long points)
    {
        if (TryGetTierForLoyaltyPoints(points, out var tier))
            return tier.Tier;
        Debug.LogErrorFormat("{0}::GetTierNumberForLoyaltyPoints() - Failed to get tier for {1} points. Will return tier 0.", nameof(LoyaltyService), points);
        return 0;
    }

    /// <param name="tiers">In the order of their points.</param>
    static LoyaltyTier? TierAt(IList<LoyaltyTier> tiers, long points)
    {
        var (low, high) = (0, tiers.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (tiers[middle].MinPoints <= points)
                low = middle + 1;
            else
                high = middle;
        }

        return low == 0 ? null : tiers[low - 1];
    }
}
