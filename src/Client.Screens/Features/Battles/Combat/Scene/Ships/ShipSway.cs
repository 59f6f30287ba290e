/*
 * Turns weapon hits into pushes on ShipPhysics, which does the swaying. OnStarted has to hand over
 * the settings first, since ApplyForce does nothing without them. While enabled, the component
 * hears of kinetic and energy hits through one handler, which drops those on other ships.
 */
namespace Vantro.Orvex.Combat;

/// <summary>Pushes a ship of a replayed battle where it is hit.</summary>
public class ShipSway : Behaviour
{
    [Stored] ShipPhysics _physics;
    [Stored] ShipPhysicsSettings _settings = new();

    // Impulses of a single hit.
    [Stored] float _torpedoPush = 110;
    [Stored] float _beamPush = 20;

    /// <summary>What a shield lets through of them.</summary>
    [Stored] float _shareThroughShield = 0.5f;

    protected override void OnStarted() => _physics.SetupPhysics(_settings);

    protected override void OnEnabled()
    {
        GameEvents.BATTLE_KINETIC_WEAPON_HIT.Subscribe(OnHit);
        GameEvents.BATTLE_ENERGY_WEAPON_HIT.Subscribe(OnHit);
    }

    protected override void OnDisabled()
    {
        GameEvents.BATTLE_KINETIC_WEAPON_HIT.Unsubscribe(OnHit);
        GameEvents.BATTLE_ENERGY_WEAPON_HIT.Unsubscribe(OnHit);
    }

    void OnHit(HashedGameEvent gameEvent, object? data)
    {
        // Without both the gun and the point of impact there is no direction to push in, so such a
        // hit is dropped.
        if (data is not AttackData { TargetedShip: { } ship, AttackTransform: var gun, HitTransform: var point } attack || ship.ShipObject != SceneObject || gun == null || point == null)
            return;
        // A kinetic hit on a shielded ship gives 110 * 0.5 = 55, which changes the speed of a ship
        // of mass 100 by 0.55. Weapons of other types count as beams.
        var push = (attack.WeaponType == WeaponSubType.Kinetic ? _torpedoPush : _beamPush) * (ship.ShipShields > 0 ? _shareThroughShield : 1);
        _physics.ApplyForce(Vectors.Unit(point.Position - gun.Position) * push, point.Position);
    }
}
