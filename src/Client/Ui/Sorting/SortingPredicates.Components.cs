/*
 * Compares two inventory items by the main value of their ship components, which depends on the
 * component's type. The checks run first, from the items down to their specs, because such values
 * can be compared only within one type. A pair that fails them counts as equal, which leaves the
 * decision to the next key of a SortFunction.
 */
using static Vantro.Client.Utils.DataModelSortingPredicates;

namespace Vantro.Client.Core;

/// <summary>Parts of ships, by what each kind is there for.</summary>
public static partial class SortingPredicates
{
    public static int InventoryItemWrapperMainStat(object a, object b)
    {
        // The expected type is taken from the first item, so here only a second item of another
        // type can break the type rule.
        if (!BothSpecArgumentsValid(a, b, (a as InventoryItem)?.ComponentSpec))
            return 0;

        var (x, y) = (((InventoryItem)a).ComponentSpec, ((InventoryItem)b).ComponentSpec);
        return By(MainStatOf(x), MainStatOf(y));
    }

    public static bool BothSpecArgumentsValid(object? first, object? second, ComponentSpec? componentSpec)
    {
        if (first != null && second != null)
        {
            // Tests componentSpec before its Type is read. An item without a component therefore
            // returns false without a log entry.
            return componentSpec != null && BothArgumentsValid<InventoryItem>(first, second)
                && BothComponentSpecArgumentsValid(((InventoryItem)first).ComponentSpec, ((InventoryItem)second).ComponentSpec, componentSpec.Type);
        }

        Debug.LogError("Cannot sort as there is one or more null arguments.");
        return false;
    }

    public static bool BothComponentSpecArgumentsValid(object? first, object? second, ComponentType type)
    {
        if (!BothArgumentsValid<ComponentSpec>(first, second))
            return false;

        var (x, y) = ((ComponentSpec)first!, (ComponentSpec)second!);
        // Only one message is logged for a pair: a difference between the two is reported before a
        // difference from the expected type.
        if (x.Type != y.Type)
            Debug.LogErrorFormat("Cannot sort as {0} and {1} have different .Type values ({2} vs {3})", x, y, x.Type, y.Type);
        else if (x.Type != type)
            Debug.LogErrorFormat("Cannot sort as {0} and {1} have a different .Type values from the argument to the function ({2} vs {3})", x, y, x.Type, type);
        return x.Type == y.Type && x.Type == type;
    }

    /// <summary>
    /// Null when the spec for the type is missing or the type has no main value. A special
    /// component counts by the first of its stats, if it has any.
    /// </summary>
    static double? MainStatOf(ComponentSpec component) => component.Type switch
    {
        ComponentType.Armor => component.ArmorSpec?.Hp,
        ComponentType.Cargo => component.CargoSpec?.ResourceMax,
        ComponentType.Deflector => component.DeflectorSpec?.Deflection,
        ComponentType.Impulse => component.ImpulseSpec?.Dodge,
        ComponentType.Sensor => component.SensorSpec?.SensorRating,
        ComponentType.Shield => component.ShieldSpec?.Hp,
        ComponentType.Special => component.SpecialSpec?.Stats is { Count: > 0 } stats ? stats[0].Value : null,
        ComponentType.Warp => component.WarpSpec?.WarpSpeed,
        ComponentType.Weapon => component.WeaponSpec?.Attack?.MinimumDamage,
        _ => null
    };
}
