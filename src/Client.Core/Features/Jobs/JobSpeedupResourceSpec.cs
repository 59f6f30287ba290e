using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

public partial class JobSpeedupResourceSpec
{
    /// <summary>Null for a kind of job that can't be finished early.</summary>
    public Types.Cost? GetCostForEntity(EntityType entityType) => GetCostsForEntity(entityType).FirstOrDefault();

    /// <summary>Finds the costs of this kind of owner, or else those for everybody.</summary>
    public IList<Types.Cost> GetCostsForEntity(EntityType entityType) =>
        CostsByEntity.FirstOrDefault(entry => entry.EntityType == entityType && entry.Costs_.Count > 0)?.Costs_ ?? Costs;
}
