/*
 * Has the effects manager show a copy of the chosen template at one of the attack's transforms or
 * ships, for a set lifetime and after a set delay.
 */
namespace Vantro.Client.VFX;

/// <summary>Shows a copy of any template at a place of the attack.</summary>
public class ClonePrefabAction : CombatEffectAction
{
    public enum Place
    {
        HitPoint = 0,
        AttackPoint = 1,
        TargetShip = 2,
        AttackShip = 3
    }

    [Stored] float _lifeTimeSeconds = 1;
    [Stored] float _creationDelay;
    [Stored] string _normalAssetPath = "";
    [Stored] Place _positionChoosen;

    bool _isPooled;

    protected override void Show(AttackData attack, VFXManager effects)
    {
        if (_normalAssetPath == "" || _lifeTimeSeconds <= 0)
        {
            Debug.LogError("AttackVFXCondition::Asset has not been picked, of lifeTime needs review");
            return;
        }

        // The pool is filled on this task's first run with valid settings and not again, even if
        // that run finds no anchor.
        if (!_isPooled)
            effects.PreFillPool(_normalAssetPath, Copies, static _ => { });
        _isPooled = true;
        var anchor = _positionChoosen switch
        {
            Place.HitPoint => attack.HitTransform,
            Place.AttackPoint => attack.AttackTransform,
            Place.TargetShip => attack.TargetedShip?.ShipObject.Transform,
            Place.AttackShip => attack.AttackingShip?.ShipObject.Transform,
            _ => null
        };
        // A missing ship or transform ends up here as null, and then nothing is shown.
        if (anchor != null)
            effects.InstantiatePrefab(_normalAssetPath, anchor, _lifeTimeSeconds, _creationDelay);
    }
}
