using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Consumables;

/// <summary>All kinds of boosts. Two stand for slots that take several kinds: the player's and the alliance's.</summary>
public class ConsumableCategoriesConfig : SettingsAsset
{
    [Stored] List<ConsumableCategoryConfig> _categoryConfigs = [];

    public List<ConsumableCategoryConfig> CategoryConfigs => _categoryConfigs;

    /// <summary>The first of the id.</summary>
    public bool TryGetCategoryConfig(long categoryId, [NotNullWhen(true)] out ConsumableCategoryConfig? categoryConfig) =>
        (categoryConfig = _categoryConfigs.Find(config => config.Id == categoryId)) != null;
}
