using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public partial class TraitCostsPerLevelSpec
{
    /// <summary>Has the prices beside what the player owns. Whoever has the trait fills it in.</summary>
    public Dictionary<int, List<ResourceCostData>> CostsDataPerLevel { get; set; }

    public int MaxLevel => CostsPerLevel.Count;
}
