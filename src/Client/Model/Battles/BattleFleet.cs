/*
 * Describes a participant of a battle report through fixed answers: every flag is false, every
 * count is 0 and every list or profile is null. Code that walks Officers or ShipLayout has to
 * check for null first.
 */
using System.Collections.Generic;
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

/// <summary>One fleet or station of one side of a report.</summary>
[NotBuilt]
public class BattleFleet
{
    public bool IsStarbase => false;
    public bool IsASB => false;
    public bool IsArmadaFleet => false;
    public bool IsAlliedToPlayer => false;
    public List<Officer> Officers => null;
    public int DrydockCount => 0;
    public int ShipCount => 0;
    public IList<long> ShipLayout => null;
    public UserProfile UserData => null;
    public AllianceProfile AsbAllianceProfile => null;
    public FleetDeployedData DeployedFleetData => null;
}
