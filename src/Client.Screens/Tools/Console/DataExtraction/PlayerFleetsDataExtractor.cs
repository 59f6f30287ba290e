/*
 * Writes a block of rows for each player fleet that has a ship: its stats now, those at the next
 * tier, the ship's bonus if it has one, then a row of stats and a row of costs for each component.
 * ExtractFleetData writes the block. Rows of stats begin with three cells and go on with one for
 * each entry of Stats, so that list's order ties them to the header. What a new component would
 * change is read from a synthetic fleet.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Vantro.Utilities.DataExtraction;

/// <summary>Every ship of the player: its figures, what its next tier and each new part would change, and what that costs.</summary>
public class PlayerFleetsDataExtractor : DataExtractor
{
    /// <summary>
    /// The new value and its change, then the total and its gain in percent. For a component the
    /// first half is the part's own and the second the fleet's; for a tier both halves tell of the
    /// same stat.
    /// </summary>
    const string _componentFormat = "\"[{0},{1}][{2},{3}]\",";
    const string Components = "ship_components";

    static CachedService<FleetService> _fleetServiceCached;

    /// <summary>All that there are, by their names: the columns.</summary>
    static readonly List<StatType> Stats = [.. Enumerable.Range(0, StatType.Length).Select(static index => (StatType)StatType.IndexToEnum(index)).OrderBy(static stat => stat.Key)];

    static FleetService Fleets => _fleetServiceCached.Required;

    public static void ExtractData()
    {
        var output = new StringBuilder();
        AddLine(output, Cells("Name", "Id", "Tier"), Cells([.. Stats.Select(static stat => stat.Key)]));
        foreach (var fleet in Fleets.GetAllPlayerFleets())
        {
            if (fleet.HasShip)
                ExtractFleetData(output, fleet, fleet.Ship);
        }
        SaveFile(output.ToString(), "PlayerFleets");
    }

    static void ExtractFleetData(StringBuilder output, FleetPlayerData fleet, Ship ship)
    {
        AddLine(output, Cells(Text("ship_name_{0}", "ships", ship.IdRefs?.LocaId ?? 0), ship.HullId, ship.Tier), Cells([.. Stats.Select(stat => (object)fleet.GetStat(stat).CurrentValue)]));
        // With no next tier the text is empty, and a blank line stands here.
        AddLine(output, GetTierUpData(fleet, ship));
        if (ship.ShipBonus is { } bonus)
            AddLine(output, Cells(NameOf(bonus)), Pair(bonus.Value, bonus.Chance));
        for (var i = 0; i < (ship.Components?.Count ?? 0); i++)
            ExtractComponentData(fleet, ship, i, output);
    }

    /// <summary>Empty at the last tier.</summary>
    static string GetTierUpData(FleetPlayerData fleet, Ship ship)
    {
        var tier = ship.Tier;
        // A missing hull or tier spec gives null, which differs from true, and so counts as no
        // next tier.
        if (ship.Hull?.ShipTierSpec?.TierStatModifiers.TryGetValue(tier + 1, out var changes) != true)
            return "";

        // One modifier can touch several stats, so the keys are spread out into the stats to
        // compare.
        var touched = changes!.StatModifiers.Keys.SelectMany(static modifier => StatDataUtilities.GetStatTypes(modifier) ?? []).ToHashSet();
        var costs = fleet.GetInstantCost(ActionType.Promote) is { } cost ? Pair(cost.Cost.Spec.IdStr, cost.Cost.Amount) : Cells("");
        // Duration, price and new tier fill the three cells before the stats. MaxLevel is compared
        // even if no modifier touches it, and with the ship's own figures; other untouched stats
        // get an empty cell to keep the columns in line.
        return Cells(fleet.GetActionTimeCost(ActionType.Promote)?.TotalDuration) + costs + Cells(tier + 1) + string.Concat(Stats.Select(stat =>
            touched.Contains(stat) ? Change((float)fleet.GetStat(stat, ship.Level, tier).CurrentValue, (float)fleet.GetStat(stat, ship.Level, tier + 1).CurrentValue)
            : stat == StatType.MaxLevel ? Change(ship.MaxLevel, (float)ship.GetStat(stat, ship.Level, tier + 1).CurrentValue)
            : Cells("")));

        // From MaxTier on nothing is gained, even if the spec lists a further tier: the present
        // value stands with changes of zero.
        string Change(float current, float next) => tier < ship.MaxTier ? CalculateStatFormat(current, next) : Quadruple(current, 0, current, 0);
    }

    static void ExtractComponentData(FleetPlayerData fleet, Ship ship, int componentIndex, StringBuilder output)
    {
        // A place marked -1 in the hull, or one without a spec, gets no rows.
        if (ship.Hull?.ComponentIndices.ElementAtOrDefault(componentIndex) == -1 || ship.GetSpecFromIndex(componentIndex) is not { } spec)
            return;

        // Only the first upgrade counts, and only if the component's tier isn't above the ship's:
        // on a ship of tier 3, a component of tier 4 has none. Null then gives changes of zero and
        // a cost of [none,0].
        var upgrade = spec.UpgradeIds.Count > 0 && spec.Tier <= ship.Tier ? SpecManager.Instance.SearchForSpec(spec.UpgradeIds[0]) : null;
        AddLine(output, GetComponentIdentity(spec), GetComponentsStats(fleet, ship, componentIndex, spec, upgrade));
        AddLine(output, Cells("# Costs"), GetUpgradeComponentsCosts(fleet, upgrade));
    }

    static string GetComponentIdentity(ComponentSpec spec) =>
        Cells(Text("component_tieraddon_{0}", Components, spec.Tier, Text("component_name_{0}", Components, spec.IdRefs.LocaId)), spec.Id, spec.Tier);

    /// <summary>The game's own model says what the fleet would be like.</summary>
    static string GetComponentsStats(FleetPlayerData fleet, Ship ship, int componentIndex, ComponentSpec spec, ComponentSpec? upgrade)
    {
        // A list of its own, so that the swap leaves the ship's parts alone.
        var parts = ship.ComponentIds.ToList();
        if (upgrade != null)
            parts[componentIndex] = upgrade.Id;
        var synthetic = Fleets.CreateSyntheticFleet(fleet, Fleets.CreateSyntheticShip(ship, parts, ship.Cosmetics));
        return string.Concat(Stats.Select(stat => GetComponentStats(fleet, synthetic, stat, spec, upgrade, spec.GetSupportedStats().Contains(stat))));
    }

    static string GetComponentStats(FleetPlayerData fleet, FleetPlayerData syntheticFleet, StatType stat, ComponentSpec spec, ComponentSpec? upgrade, bool contains)
    {
        var (part, before, after) = (spec.GetStat(stat).CurrentValue, fleet.GetStat(stat).CurrentValue, syntheticFleet.GetStat(stat).CurrentValue);
        // Multiplied by 100 for the percentage, so the check below lets an unsupported stat
        // through only if the fleet gains more than 0.01.
        var gain = (float)(after - before) * 100;
        if (gain <= 1 && !contains)
            return Cells("");
        if (upgrade == null)
            return Quadruple(part, 0, before, 0);

        var next = upgrade.GetStat(stat).CurrentValue;
        var percentage = Share(gain, (float)before);
        // A part going from 50 to 60 while the fleet goes from 200 to 230 gives [60,10][230,15].
        // If the part's own value stays the same, dashes take its half.
        return (float)(next - part) is not 0 and var difference ? Quadruple(next, difference, after, percentage) : Quadruple("-", "-", after, percentage);
    }

    /// <summary>
    /// One cell for each resource, so the length of this row varies.
    /// </summary>
    static string GetUpgradeComponentsCosts(FleetPlayerData fleet, ComponentSpec? upgrade) => upgrade == null ? Pair("none", 0) : string.Concat(
        (Fleets.GetBlueprintCosts(fleet.Ship, SpecManager.Instance.GetBlueprintSpecByOutputId(upgrade.Id), true) ?? Enumerable.Empty<ResourceCostData>())
            .OrderBy(static cost => cost.Cost.Spec.IdStr, System.StringComparer.Ordinal).Select(static cost => Pair(cost.Cost.Spec.IdStr, cost.Cost.Amount)));

    /// <summary>
    /// Share cuts off the fraction: from 80 to 95 is 18.75 percent, written as [95,15][95,18].
    /// </summary>
    static string CalculateStatFormat(float currentValue, float nextValue) => Quadruple(nextValue, nextValue - currentValue, nextValue, Share((nextValue - currentValue) * 100, currentValue));

    /// <summary>The share in percent; there is none of nothing.</summary>
    static int Share(float gain, float of) => of > 0 ? (int)(gain / of) : 0;

    /// <summary>
    /// Format doesn't double quotation marks as Pair does, so hand it only numbers or text without
    /// them.
    /// </summary>
    static string Quadruple(object first, object second, object third, object fourth) => Format(_componentFormat, first, second, third, fourth);

    static string NameOf(IBuffData bonus) => Text("hull_bonus_{0}", "ship_construction", bonus.LocaId, bonus.RankedType == BuffRankedValueType.Chance ? bonus.Chance : bonus.Value);
}
