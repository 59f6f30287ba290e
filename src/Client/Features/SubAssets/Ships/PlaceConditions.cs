/*
 * Conditions that depend on where a ship is shown. The abstract classes hold the tests, and the
 * sealed ones only name their scenes or section. Scene conditions look at the active scene alone,
 * while section conditions ask the ShipFxHandle that they inherit from FleetCondition.
 */
using System;

namespace ShipConditions;

/// <summary>For pieces that a ship has only in certain scenes.</summary>
public abstract class SceneCondition(params string[] names) : SpawnCondition
{
    /// <summary>
    /// One match among the names is enough, and case counts. IndexOf gives -1 for a scene that
    /// isn't listed.
    /// </summary>
    protected override bool IsTrue => Array.IndexOf(names, Scenes.Active.Name) >= 0;
}

/// <summary>
/// True in a replay as well as in the fight itself.
/// </summary>
public sealed class InBattle() : SceneCondition(OrvexSceneNames.Combat, OrvexSceneNames.Replay);

public sealed class InStarbase() : SceneCondition(OrvexSceneNames.Starbase);

public sealed class InShipKitOut() : SceneCondition(OrvexSceneNames.ShipKitOut);

/// <summary>The ship is shown in this section.</summary>
public abstract class SectionCondition(SectionID section) : FleetCondition
{
    /// <summary>
    /// False without a handle, since the section is then unknown.
    /// </summary>
    protected override bool IsTrue => ShipFxHandle != null && ShipFxHandle.Section == section;
}

/// <summary>The ship is shown anywhere but there.</summary>
public abstract class NotSectionCondition(SectionID section) : FleetCondition
{
    /// <summary>
    /// True without a handle, which keeps it the exact opposite of SectionCondition: for the same
    /// handle and section, one of the two holds.
    /// </summary>
    protected override bool IsTrue => ShipFxHandle == null || ShipFxHandle.Section != section;
}

public sealed class InBattleReport() : SectionCondition(SectionID.Combat_Report);

public sealed class InChallengeLadder() : SectionCondition(SectionID.ChallengeLadder);

public sealed class InMinigame() : SectionCondition(SectionID.Minigame);

public sealed class InScanning() : SectionCondition(SectionID.Combat_Scan);

public sealed class InShipConstruction() : SectionCondition(SectionID.ShipConstruction_Details);

public sealed class InShipCosmeticsManagement() : SectionCondition(SectionID.ShipCosmetics_Management);

public sealed class InShipCosmeticsPreview() : SectionCondition(SectionID.ShipCosmetics_Preview);

public sealed class NotInBattleReport() : NotSectionCondition(SectionID.Combat_Report);

public sealed class NotInChallengeLadder() : NotSectionCondition(SectionID.ChallengeLadder);

public sealed class NotInScanning() : NotSectionCondition(SectionID.Combat_Scan);
