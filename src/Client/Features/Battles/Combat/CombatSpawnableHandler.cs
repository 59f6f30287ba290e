#nullable disable
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Combat;

/// <summary>On the unseen object that carries a shot: flies it, and tells when it has hit.</summary>
public abstract class CombatSpawnableHandler : Behaviour
{
    [Stored] protected ProjectileHitEvent _hitEvent;

    protected int _spawnerId;

    /// <param name="spawnerId">Of the <see cref="CombatVisualEntity"/> that it serves from now on.</param>
    public void Initialize(int spawnerId) => _spawnerId = spawnerId;

    public abstract void ApplyConfig(WeaponTier spec, IBattleTarget source, IBattleTarget target);

    protected void RaiseHit(Vector3 position, Quaternion rotation) => _hitEvent.Raise(_spawnerId, position, rotation);
}
