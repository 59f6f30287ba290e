/*
 * Chooses one of three effect assets for a hit and has the VFXManager place it at the attack's hit
 * transform for a set time. The first call also requests a pool for each asset that is named.
 */
namespace Vantro.Client.VFX;

/// <summary>Shows a hit: a critical one, one that the shield takes, or any other.</summary>
public class PlayHitAction : CombatEffectAction
{
    [Stored] float _lifeTimeSeconds = 1;
    [Stored] float _creationDelay;
    [Stored] string _normalAssetPath = "";
    [Stored] string _sheildedAssetPath = "";
    [Stored] string _criticalAssetPath = "";

    bool _isPooled;

    protected override void Show(AttackData attack, VFXManager effects)
    {
        // InstantiatePrefab waits until the pool has a copy, so the filling has to be requested,
        // once per action.
        if (!_isPooled)
        {
            _isPooled = true;
            foreach (var asset in new[] { _normalAssetPath, _criticalAssetPath, _sheildedAssetPath })
                if (asset != "")
                    effects.PreFillPool(asset, Copies, static _ => { });
        }

        // This is the shield after the hit, so a hit that breaks it isn't shown as shielded. A
        // critical hit goes first, and an empty path falls through to the next choice.
        var isShielded = Blackboard.GetValue<bool>(BattleBehaviourTreeConsts.LastAttackTargetedShipShieldedAfter);
        var path = attack.CriticalHit && _criticalAssetPath != "" ? _criticalAssetPath : isShielded && _sheildedAssetPath != "" ? _sheildedAssetPath : _normalAssetPath;
        if (path == "" || _lifeTimeSeconds <= 0)
            Debug.LogError("AttackVFXCondition::Asset has not been picked, of lifeTime needs review");
        else if (attack.HitTransform != null)
            effects.InstantiatePrefab(path, attack.HitTransform, _lifeTimeSeconds, _creationDelay);
    }
}
