using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Consumables;

/// <summary>What boosts the player for a while.</summary>
[NotBuilt]
public class ConsumableManager
{
    public static ConsumableManager Instance { get; } = new();

    public bool TryGetConsumableCategoryConfig(long categoryId, out ConsumableCategoryConfig config)
    {
        config = null;
        return false;
    }

    public bool TryGetConsumableMultiCategoryConfig(EntityType entityType, out ConsumableCategoryConfig config)
    {
        config = null;
        return false;
    }
}
