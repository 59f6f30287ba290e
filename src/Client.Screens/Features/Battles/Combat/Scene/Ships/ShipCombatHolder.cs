using System;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Where a ship fires from, and where it is hit. What its model doesn't name is read from its hull.</summary>
public class ShipCombatHolder : Behaviour
{
    [Stored(Optional = true)] Transform[] _projectileWeaponSlots = [];
    [Stored(Optional = true)] Transform[] _energyWeaponSlots = [];
    [Stored(Optional = true)] Transform[] _getHitSlots = [];

    public Transform GetRandomProjectileLocation() => Any(_projectileWeaponSlots);
    public Transform GetRandomEnergyLocation() => Any(_energyWeaponSlots);
    public Transform GetRandomHitLocation() => Any(_getHitSlots);

    protected override void OnCreated()
    {
        if (GetComponentInChildren<HullModel>(true) is not { Hull: { } hull })
            return;

        Fill(ref _projectileWeaponSlots, hull.FindGuns());
        Fill(ref _getHitSlots, hull.FindSkin());
        if (_energyWeaponSlots.Length == 0)
            _energyWeaponSlots = _projectileWeaponSlots;
    }

    void Fill(ref Transform[] slots, Vector3[] places)
    {
        if (slots.Length == 0)
            slots = Array.ConvertAll(places, place =>
            {
                var slot = new SceneObject("slot").Transform;
                slot.SetParent(Transform, false);
                slot.LocalPosition = place;
                return slot;
            });
    }

    /// <summary>The ship's own middle where it has no slots.</summary>
    Transform Any(Transform[] slots) => slots.Length == 0 ? Transform : slots[SharedDice.Range(0, slots.Length)];
}
