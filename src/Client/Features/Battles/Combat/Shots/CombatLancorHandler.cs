namespace Vantro.Orvex.Combat;

/// <summary>Carries a beam, and tells when it has reached its target and when it is over.</summary>
public class CombatLancorHandler : CombatSpawnableHandler
{
    [Stored] LancorTracker _tracker;
    [Stored] ProjectileHitEvent _expiredEvent;

    IBattleTarget _source = null!;
    IBattleTarget _target = null!;

    public override void ApplyConfig(WeaponTier spec, IBattleTarget source, IBattleTarget target)
    {
        (_source, _target) = (source, target);
        (_tracker.LancorHitCallback, _tracker.LancorEndedCallback) = (OnBeamHit, OnBeamEnded);
        if (spec.Settings is WeaponTier.LancorSettings settings)
            _tracker.Initialize(target, settings);
    }

    public void SetLancorMaterialSettings(LancorMaterialSettings settings) => _tracker.SetSettings(settings);

    public void UpdateTransform() => (Transform.Position, Transform.Rotation) = (MuzzleOf(_source, WeaponType.Lancor, _spawnerId), _source.Rotation);

    void OnBeamHit()
    {
        if (_target.IsAlive)
            RaiseHit(_target.Position + Vectors.Unit(_source.Position - _target.Position) * _target.Radius, _tracker.Transform.Rotation);
    }

    void OnBeamEnded()
    {
        if (_target.IsAlive)
            _expiredEvent.Raise(_spawnerId, _target.Position, _tracker.Transform.Rotation);
    }
}
