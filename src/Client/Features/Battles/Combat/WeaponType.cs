namespace Vantro.Orvex.Combat;

public enum WeaponType
{
    /// <summary>A beam.</summary>
    Lancor = 0,
    Torpedo = 1,
    Projectile = 2
}
