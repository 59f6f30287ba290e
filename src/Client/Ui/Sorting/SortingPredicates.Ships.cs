/*
 * Orders ships by hull, stats or state, and fleets by the same keys of the ship they carry. Ship
 * predicates go straight through Sort, while those for a player's fleets mostly pass SortFleets,
 * which decides nothing unless both have a ship. Keys are read as nullable values and compared by
 * By, so a missing hull or stat gives 0 instead of an error. Descending predicates negate the
 * ascending ones, and an undecided pair stays undecided.
 */
namespace Vantro.Client.Core;

/// <summary>Ships, and fleets by their ships.</summary>
public static partial class SortingPredicates
{
    /// <summary>
    /// The largest int, so that in an ascending order it falls behind the real dock numbers.
    /// </summary>
    const int NoDock = int.MaxValue;

    /// <summary>
    /// The enum is compared as a number, so the order of types is that of their values.
    /// </summary>
    public static int ShipTypePredicate(object a, object b) => Sort<Ship>(a, b, static (x, y) => By<int>((int?)x.Hull?.Type, (int?)y.Hull?.Type));
    public static int ShipStrengthAscendingPredicate(object a, object b) => Sort<Ship>(a, b, static (x, y) => ByStat(x, y, StatType.ShipStrength));
    public static int ShipStrengthDescendingPredicate(object a, object b) => -ShipStrengthAscendingPredicate(a, b);
    public static int ShipLevelAscendingPredicate(object a, object b) => Sort<Ship>(a, b, static (x, y) => ByStat(x, y, StatType.Level));
    public static int ShipLevelDescendingPredicate(object a, object b) => -ShipLevelAscendingPredicate(a, b);
    public static int ShipHullIndex(object a, object b) => Sort<Ship>(a, b, static (x, y) => By(x.Hull?.Id, y.Hull?.Id));
    /// <summary>
    /// Empty ships come first; two empty or two filled ones give 0.
    /// </summary>
    public static int ShipEmptyPredicate(object a, object b) => Sort<Ship>(a, b, static (x, y) => First(IsEmpty(x), IsEmpty(y)));

    public static int ShipHullGradeAscendingPredicate(object a, object b) => Sort<Ship>(a, b, static (x, y) => By(x.Hull?.Grade, y.Hull?.Grade));

    public static int ShipHullGradeDescendingPredicate(object a, object b) => -ShipHullGradeAscendingPredicate(a, b);

    public static int FleetPlayerDataShipTypePredicate(object a, object b) => SortFleets(a, b, static (x, y) => By((int?)x.Hull?.Type, (int?)y.Hull?.Type));
    /// <summary>
    /// Reads TotalStrength from the fleet itself, whereas the predicate for single ships reads
    /// ShipStrength.
    /// </summary>
    public static int FleetPlayerDataShipStrengthAscendingPredicate(object a, object b) => SortFleets(a, b, static (x, y) => ByStat(x, y, StatType.TotalStrength));
    public static int FleetPlayerDataShipStrengthDescendingPredicate(object a, object b) => -FleetPlayerDataShipStrengthAscendingPredicate(a, b);
    public static int FleetPlayerDataShipLevelAscendingPredicate(object a, object b) => SortFleets(a, b, static (x, y) => ByStat(x, y, StatType.Level));
    public static int FleetPlayerDataShipLevelDescendingPredicate(object a, object b) => -FleetPlayerDataShipLevelAscendingPredicate(a, b);
    public static int FleetPlayerDataShipHullIndex(object a, object b) => SortFleets(a, b, static (x, y) => By(x.Hull?.Id, y.Hull?.Id));

    /// <summary>
    /// A fleet without a ship counts as empty and leads with the empty ones. It can't go through
    /// SortFleets, which would answer 0 for it. HasShip is tested first so that Ship is read only
    /// where there is one.
    /// </summary>
    public static int FleetPlayerDataShipEmptyPredicate(object a, object b) =>
        Sort<FleetPlayerData>(a, b, static (x, y) => First(!x.HasShip || IsEmpty(x.Ship), !y.HasShip || IsEmpty(y.Ship)));

    /// <summary>Fleets without a dock come last.</summary>
    public static int FleetPlayerDataDockIdPredicate(object a, object b) => Sort<FleetPlayerData>(a, b, static (x, y) => DockOf(x).CompareTo(DockOf(y)));

    public static int FleetPlayerDataShipHullGradeAscendingPredicate(object a, object b) =>
        SortFleets(a, b, static (x, y) => By(x.Hull?.Grade, y.Hull?.Grade));

    public static int FleetPlayerDataShipHullGradeDescendingPredicate(object a, object b) => -FleetPlayerDataShipHullGradeAscendingPredicate(a, b);

    public static int FleetPlayerDataShipHullRarityAscendingPredicate(object a, object b) =>
        SortFleets(a, b, static (x, y) => By((int?)x.Hull?.Rarity, (int?)y.Hull?.Rarity));

    public static int FleetPlayerDataShipHullRarityDescendingPredicate(object a, object b) => -FleetPlayerDataShipHullRarityAscendingPredicate(a, b);

    /// <summary>
    /// Repeats the test for ships because SortFleets takes only FleetPlayerData.
    /// </summary>
    public static int FleetDeployedDataShipStrengthAscendingPredicate(object a, object b) =>
        Sort<FleetDeployedData>(a, b, static (x, y) => x.HasShip && y.HasShip ? ByStat(x, y, StatType.TotalStrength) : 0);

    public static int FleetDeployedDataShipStrengthDescendingPredicate(object a, object b) => -FleetDeployedDataShipStrengthAscendingPredicate(a, b);

    /// <summary>
    /// One fleet with a ship and one without also give 0: the lack of a ship doesn't move a fleet
    /// to either end.
    /// </summary>
    static int SortFleets(object a, object b, System.Func<FleetPlayerData, FleetPlayerData, int> compare) =>
        Sort<FleetPlayerData>(a, b, (x, y) => x.HasShip && y.HasShip ? compare(x, y) : 0);

    /// <summary>
    /// Works for ships and fleets alike through IStatData. A stat that either side lacks leaves the
    /// pair undecided.
    /// </summary>
    static int ByStat(IStatData a, IStatData b, StatType type) => By(a.GetStat(type)?.CurrentValue, b.GetStat(type)?.CurrentValue);

    static bool IsEmpty(Ship ship) => ship.ShipState == Ship.State.Invalid;

    /// <summary>
    /// Any negative number means no dock, while 0 is a dock: -1, 0 and 4 sort as 0, 4, -1.
    /// </summary>
    static int DockOf(FleetPlayerData fleet) => fleet.DrydockID < 0 ? NoDock : fleet.DrydockID;
}
