/*
 * Hands an attack and the stored flight settings to the MissileManager on the agent, which creates
 * and flies the shot. With no asset path it logs an error and launches nothing.
 */
namespace Vantro.Client.VFX;

public class FireWeaponAction : CombatEffectAction
{
    [Stored] bool _addRecoilForce = true;
    [Stored] bool _addImpactForce = true;
    [Stored] MissileManager.MissileInterpolationTypes _pathType;
    [Stored] MissileManager.MissileAccelerationTypes _acceleration;
    [Stored] float _creationDelay;
    [Stored] string _resourcePath = "";

    MissileManager? _missileManager;

    protected override void Show(AttackData attack, VFXManager effects)
    {
        if (_resourcePath == "")
        {
            Debug.LogError("Asset has not been picked");
            return;
        }

        // The component is looked up at the first shot and kept, so later shots of this action
        // skip the search.
        if (_missileManager == null)
            _missileManager = Agent.GetComponent<MissileManager>()!;
        _missileManager.ManageMissile(new MissileManager.MissileData
        {
            assetPath = _resourcePath, attackData = attack, pathType = _pathType, acceleration = _acceleration, addImpactForce = _addImpactForce,
            addRecoilForce = _addRecoilForce, creationDelay = _creationDelay
        });
    }
}
