namespace Vantro.Orvex.Combat;

public enum WeaponSubType
{
    Energy = 0,
    Kinetic = 1
}
