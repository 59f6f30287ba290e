using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>One ship of a fleet in space. Only its components travel with it; the rest comes from the tables of its fleet.</summary>
public partial class DeployedShip
{
    public DeployedShip(long id, long hullId, int tier, int level, float levelPercentage,
        IDictionary<int, float>? attributes, IDictionary<int, float>? stats, long[]? components) : this()
    {
        Id = id;
        HullId = hullId;
        Tier = tier;
        Level = level;
        LevelPercentage = levelPercentage;
        Attributes = attributes;
        Stats = stats;
        if (components != null)
            ComponentIds.Add(components);
    }

    public long Id { get; set; }
    public long HullId { get; set; }
    public int Tier { get; set; }
    public int Level { get; set; }
    public float LevelPercentage { get; set; }
    public IDictionary<int, float>? Attributes { get; set; }
    public IDictionary<int, float>? Stats { get; set; }
}
