using Vantro.Engine;
using Vantro.Orvex.Ships;

namespace Vantro.Orvex.Combat;

/// <summary>Where a ship fires from, and where it is hit.</summary>
public class ShipCombatHolder : Behaviour
{
    [Stored] Transform[] _projectileWeaponSlots = [];
    [Stored] Transform[] _energyWeaponSlots = [];
    [Stored] Transform[] _getHitSlots = [];
    [Stored(Optional = true)] ShipLocatorsDefinition _locatorsDefinition;

    public ShipLocatorsDefinition LocatorsDefinition => _locatorsDefinition;

    public Transform GetRandomProjectileLocation() => Any(_projectileWeaponSlots);
    public Transform GetRandomEnergyLocation() => Any(_energyWeaponSlots);
    public Transform GetRandomHitLocation() => Any(_getHitSlots);

    /// <summary>The ship's own middle where it has no slots.</summary>
    Transform Any(Transform[] slots) => slots.Length == 0 ? Transform : slots[SharedDice.Range(0, slots.Length)];
}
