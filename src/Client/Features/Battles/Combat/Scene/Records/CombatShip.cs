namespace Vantro.Orvex.Combat;

/// <summary>A ship of a battle that is replayed.</summary>
public class CombatShip
{
    public required SceneObject ShipObject { get; set; }
    public Transform? PreviousParent { get; set; }
    public long ShipId { get; set; }
    public long HullId { get; set; }
    public long ShipArtId { get; set; }
    public long ShipLcoaleId { get; set; }
    public int ShipHealth { get; set; }
    public int ShipShields { get; set; }
    public int MaxShipHealth { get; set; }
    public int MaxShipShields { get; set; }
    public long Grade { get; set; }
    public Faction HullFaction { get; set; }
    public int Level { get; set; }

    /// <summary>The ship's level as a share of the highest, from 0 to 1.</summary>
    public float LevelPercentage { get; set; }
    public bool HasLevelUp { get; set; }
    public int Experience { get; set; }
    public bool IsEnemy { get; set; }

    public bool IsDestroyed => ShipHealth == 0;
}
