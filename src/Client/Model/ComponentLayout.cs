using static Vantro.OrvexServer.Models.ComponentType;

namespace Vantro.OrvexServer.Models;

/// <summary>What fits into which slot of a ship.</summary>
public static class ComponentLayout
{
    public const long EmptySlot = -1;

    public static readonly ComponentType[] Layout =
        [Warp, Impulse, Shield, Armor, Sensor, Deflector, ComponentType.Cargo, Weapon, Weapon, Weapon, Weapon, Weapon, Weapon, Special];
}
