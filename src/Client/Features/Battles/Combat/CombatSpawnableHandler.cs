using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Sits on the unseen object that carries a shot: flies it, and tells when it has hit.</summary>
public abstract class CombatSpawnableHandler : Behaviour
{
    [Stored] protected ProjectileHitEvent _hitEvent;

    protected int _spawnerId;

    /// <param name="spawnerId">Of the <see cref="CombatVisualEntity"/> that it serves from now on.</param>
    public void Initialize(int spawnerId) => _spawnerId = spawnerId;

    public abstract void ApplyConfig(WeaponTier spec, IBattleTarget source, IBattleTarget target);

    /// <summary>What isn't a ship fires from its middle.</summary>
    public static Vector3 MuzzleOf(IBattleTarget source, WeaponType weapon, int shot) => source is NavigationFleetEntity ship ? ship.FindGun(weapon, shot) : source.Position;

    protected void RaiseHit(Vector3 position, Quaternion rotation) => _hitEvent.Raise(_spawnerId, position, rotation);
}
