namespace Vantro.Client.VFX;

/// <summary>Where in the battle a sound is heard.</summary>
public enum ParentForPlayLocation3D
{
    /// <summary>The sound comes from the task's own object, or from everywhere.</summary>
    CustomOrNull = 0,
    BattleAttackTransformPosition = 1,
    BattleHitTransformPosition = 2,
    ShipEffectDataShip = 3,
    MissilePosition = 4
}
