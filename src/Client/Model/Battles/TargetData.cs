/*
 * Describes one participant of a BattleTargetData, to which it keeps a reference. The owner fills
 * in the data properties, and any number of them may be null. The derived answers below are fixed
 * and the same whichever of them is set.
 */
using System.Collections.Generic;
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

/// <summary>A fleet or station on one side of a fight, whatever is known of it.</summary>
[NotBuilt]
public class TargetData(bool isPlayer, BattleTargetData parent)
{
    /// <summary>
    /// The side and the parent come from the constructor and have no setter, so a target stays with
    /// its side.
    /// </summary>
    public bool IsPlayer => isPlayer;
    public BattleTargetData ParentData => parent;

    // Where the answers come from. The owner writes them.
    public FleetPlayerData PlayerFleetData { get; set; }
    public StarbaseData StarbaseData { get; set; }
    public AllianceStarbaseData AllianceStarbaseData { get; set; }
    public FleetDeployedData FleetDeployedData { get; set; }
    public BattleFleet BattleFleetData { get; set; }
    public UserProfile User { get; set; }
    public AllianceProfile TargetAllianceProfile { get; set; }

    /// <summary>
    /// -1 rather than 0, even when a fleet or station is assigned.
    /// </summary>
    public long Id => -1;
    public bool IsAvailable => false;
    public bool IsBattle => false;
    public bool IsArmadaBattleFleet => false;
    public bool IsStarbase => false;
    public bool IsAllianceStarbase => false;
    public bool TargetLost => false;
    public List<Officer> Officers => null;
    public Officer Captain => null;
    public HullSpec Hull => null;
    /// <summary>
    /// Any stands for no particular hull type, so callers get an enum value without a null check.
    /// </summary>
    public HullType HullType => HullType.Any;
    public int TargetLevel => 0;
    public int SentinelCount => 0;
    public int DrydockCount => 0;
    public bool IsShielded => false;
    public bool IsSupported => false;
    public bool IsDisrupted => false;
    public HullType GoodAgainstHullType => HullType.Any;
    public FleetState FleetState => FleetState.Unknown;
    public bool IsDamaged => false;
    public FactionsData Faction => null;

    public void Reset(bool keepInfoFromPreviousScan)
    {
    }

    /// <summary>
    /// On false the caller's dictionary is left untouched, so entries from an earlier call are
    /// still in it.
    /// </summary>
    public bool TryGetCosmetics(ref Dictionary<int, long> cosmetics) => false;
}
