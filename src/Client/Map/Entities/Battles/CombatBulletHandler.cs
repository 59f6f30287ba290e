using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Carries a plain bullet. The system that placed it moves it.</summary>
public class CombatBulletHandler : CombatSpawnableHandler
{
    public Vector3 SourcePosition { get; set; }

    /// <summary>Where it will meet its target.</summary>
    public Vector3 Predicted { get; set; }
    public float Distance { get; set; }
    public float DistanceTravelled { get; set; }
    public WeaponTier Spec { get; private set; } = null!;

    /// <summary>Whether the bullet has been aimed.</summary>
    public bool Init { get; set; }

    public override void ApplyConfig(WeaponTier spec, IBattleTarget source, IBattleTarget target) => (Spec, Init) = (spec, false);
}
