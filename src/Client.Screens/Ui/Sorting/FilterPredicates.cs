/*
 * Decides which entries of a list stay, by hull type, by whether a fleet can be scrapped, or by an
 * officer's posting and class. Entries come as plain objects, so their type is checked through
 * ArgumentValid, which logs a wrong one. What then happens differs: predicates with OrInvalid in
 * their name keep an entry of the wrong type, and the others drop it. No state is kept between
 * calls.
 */
namespace Vantro.Client.Core;

/// <summary>What a list leaves out when the player filters it. True keeps an entry.</summary>
public static class FilterPredicates
{
    public static bool HullSpecDestroyersOnly(object entry) => IsHull(entry, HullType.Destroyer);
    public static bool HullSpecBattleshipsOnly(object entry) => IsHull(entry, HullType.Battleship);
    public static bool HullSpecExplorersOnly(object entry) => IsHull(entry, HullType.Explorer);
    public static bool HullSpecSurveysOnly(object entry) => IsHull(entry, HullType.Survey);
    /// <summary>
    /// The four for BaseShip also keep null and entries of another type, unlike those for HullSpec
    /// above.
    /// </summary>
    public static bool BaseShipDestroyersOrInvalidOnly(object entry) => IsShipOrInvalid(entry, HullType.Destroyer);
    public static bool BaseShipBattleshipsOrInvalidOnly(object entry) => IsShipOrInvalid(entry, HullType.Battleship);
    public static bool BaseShipExplorersOrInvalidOnly(object entry) => IsShipOrInvalid(entry, HullType.Explorer);
    public static bool BaseShipSurveysOrInvalidOnly(object entry) => IsShipOrInvalid(entry, HullType.Survey);
    public static bool FleetPlayerDataDestroyersOrInvalidOnly(object entry) => IsFleetOrInvalid(entry, HullType.Destroyer);
    public static bool FleetPlayerDataBattleshipsOrInvalidOnly(object entry) => IsFleetOrInvalid(entry, HullType.Battleship);
    public static bool FleetPlayerDataExplorersOrInvalidOnly(object entry) => IsFleetOrInvalid(entry, HullType.Explorer);
    public static bool FleetPlayerDataSurveysOrInvalidOnly(object entry) => IsFleetOrInvalid(entry, HullType.Survey);

    /// <summary>
    /// HasShip is tested first, so eligibility is only asked for a fleet that has a ship to scrap.
    /// </summary>
    public static bool FleetPlayerDataScrappableOnly(object entry) => ArgumentValid<FleetPlayerData>(entry) && entry is FleetPlayerData { HasShip: true } fleet
        && ShipScrappingListSectionContext.GetScrappingEligibilityStatus(fleet.HullID, fleet.DrydockID) == ScrappingEligibilityStatus.CanScrap;

    public static bool InventoryItemBlueprintDestroyersOnly(object entry) => IsBlueprint(entry, HullType.Destroyer);
    public static bool InventoryItemBlueprintBattleshipsOnly(object entry) => IsBlueprint(entry, HullType.Battleship);
    public static bool InventoryItemBlueprintExplorersOnly(object entry) => IsBlueprint(entry, HullType.Explorer);
    public static bool InventoryItemBlueprintSurveysOnly(object entry) => IsBlueprint(entry, HullType.Survey);
    /// <summary>
    /// An item without an officer gives null here and is dropped, just like an officer without a
    /// fleet.
    /// </summary>
    public static bool InventoryItemOfficerOnShipsOnly(object entry) => OfficerOf(entry)?.AssignedFleet != null;
    public static bool InventoryItemOfficerOnDeployedShipsOnly(object entry) => OfficerOf(entry)?.AssignedFleet?.IsDeployed == true;
    /// <summary>
    /// Compares a bool that may be null: for an officer without a fleet it is null, which equals
    /// neither true nor false, so he appears neither here nor among the deployed.
    /// </summary>
    public static bool InventoryItemOfficerOnUndeployedShipsOnly(object entry) => OfficerOf(entry)?.AssignedFleet?.IsDeployed == false;
    /// <summary>
    /// The pattern asks for an officer who is there and has no fleet. A plain comparison of the
    /// fleet with null would also keep items that are no officers.
    /// </summary>
    public static bool InventoryItemOfficerNotOnShipsOnly(object entry) => OfficerOf(entry) is { AssignedFleet: null };
    /// <summary>
    /// An officer without a Spec yields null, which matches no class, so none of the three class
    /// filters keeps him.
    /// </summary>
    public static bool InventoryItemOfficerAttackOnly(object entry) => OfficerOf(entry)?.Spec?.OfficerClassType == OfficerCoreStatType.Attack;
    public static bool InventoryItemOfficerDefenseOnly(object entry) => OfficerOf(entry)?.Spec?.OfficerClassType == OfficerCoreStatType.Defense;
    public static bool InventoryItemOfficerHealthOnly(object entry) => OfficerOf(entry)?.Spec?.OfficerClassType == OfficerCoreStatType.Health;

    /// <summary>Says in the log when it is something else.</summary>
    public static bool ArgumentValid<T>(object? entry)
    {
        // Null is no cause for a log entry, yet it is not valid either: the type test below is
        // false for it.
        if (entry != null && entry is not T)
            Debug.LogErrorFormat("Cannot filter {0} has failed to cast as {1}.", entry, typeof(T).Name);
        return entry is T;
    }

    /// <summary>
    /// The cast cannot fail, as it is reached only after the type has been checked.
    /// </summary>
    static bool IsHull(object entry, HullType type) => ArgumentValid<HullSpec>(entry) && ((HullSpec)entry).Type == type;

    // What has no ship is there to get one, whichever kind is chosen.
    static bool IsShipOrInvalid(object entry, HullType type) => !ArgumentValid<BaseShip>(entry) || entry is BaseShip { Hull: var hull } && (hull == null || hull.Type == type);
    /// <summary>
    /// With Destroyer chosen, a fleet without a ship stays, one with an Explorer goes, and null
    /// stays. HasShip has to be tested before the hull is read.
    /// </summary>
    static bool IsFleetOrInvalid(object entry, HullType type) => !ArgumentValid<FleetPlayerData>(entry) || entry is FleetPlayerData fleet && (!fleet.HasShip || fleet.Hull.Type == type);

    /// <summary>
    /// A synthetic item passes for each hull type. Another one needs a HullSpec of the chosen type;
    /// without any it is dropped.
    /// </summary>
    static bool IsBlueprint(object entry, HullType type) => ArgumentValid<InventoryItem>(entry) && entry is InventoryItem item && (item.IsSynthetic || item.HullSpec?.Type == type);
    /// <summary>
    /// Null stands both for an entry of the wrong type and for an item that holds no officer, so
    /// the officer filters treat the two alike.
    /// </summary>
    static Officer? OfficerOf(object entry) => ArgumentValid<InventoryItem>(entry) ? ((InventoryItem)entry).Officer : null;
}
