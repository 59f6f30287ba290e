using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.OrvexServer.Models.ComponentType;

namespace Vantro.OrvexServer.Models;

/// <summary>What fits into which slot of a ship.</summary>
public static class ComponentLayout
{
    public const long EmptySlot = -1;

    public static readonly ComponentType[] Layout =
        [Warp, Impulse, Shield, Armor, Sensor, Deflector, ComponentType.Cargo, Weapon, Weapon, Weapon, Weapon, Weapon, Weapon, Special];

    public static readonly List<int> WeaponSlots = Enumerable.Range(0, Layout.Length).Where(static slot => Layout[slot] == Weapon).ToList();

    /// <summary>How screens put them together.</summary>
    public static readonly Dictionary<ComponentCategory, ComponentType[]> CategoryMapping = new()
    {
        [ComponentCategory.Engines] = [Warp, Impulse],
        [ComponentCategory.Defences] = [Armor, Shield],
        [ComponentCategory.Scanning] = [Sensor, Deflector],
        [ComponentCategory.Weapon] = [Weapon],
        [ComponentCategory.Misc] = [ComponentType.Cargo, Special]
    };

    /// <summary>-1 for what no ship has a slot for.</summary>
    public static int FirstIndexOfComponent(ComponentType type) => Array.IndexOf(Layout, type);
}

public enum ComponentCategory
{
    Engines, Defences, Scanning, Weapon, Misc
}
