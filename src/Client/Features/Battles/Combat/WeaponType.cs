namespace Vantro.Orvex.Combat;

public enum WeaponType
{
    /// <summary>The weapon sends a beam.</summary>
    Lancor = 0,
    Torpedo = 1,
    Projectile = 2
}
