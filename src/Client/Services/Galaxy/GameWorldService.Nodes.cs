/*
 * Looks up nodes in the loaded galaxy, shares one address object for each system, and finds a
 * system's radius. Galaxy, GetSolarSystem and SpecService come from the other half of this partial
 * class. The queries by index read no state and answer false or null.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>What the galaxy map asks of its systems and lanes.</summary>
public partial class GameWorldService
{
    /// <summary>
    /// GetAddress fills this on the first request for an id. Reset leaves it alone, so an address
    /// stays the same object as long as the service lives.
    /// </summary>
    readonly Dictionary<long, NodeAddress> _addresses = new();

    [NotBuilt] public bool PlayerCanSeeSuperHighways => false;

    /// <summary>One shared address a system.</summary>
    public NodeAddress GetAddress(long systemId) =>
        _addresses.TryGetValue(systemId, out var address) ? address : _addresses[systemId] = new NodeAddress(systemId);

    /// <summary>
    /// Galaxy is null until the map is there and is used here without a check, so ask GalaxyLoaded
    /// first.
    /// </summary>
    public GalaxyNode GetGalaxyNode(long id) => Galaxy.GetGalaxyNodeWithId(id);

    public bool TryGetGalaxyNode(long nodeId, out GalaxyNode node) => Galaxy.TryGetGalaxyNodeWithId(nodeId, out node);

    /// <summary>
    /// A loaded system carries the radius that LoadSolarSystem wrote into it; for others the
    /// navigation config is asked directly.
    /// </summary>
    public float GetSystemRadius(long id) => GetSolarSystem(id)?.Radius ?? SpecService.GetNavigationConfig().SystemRadius;

    [NotBuilt] public bool IsSystemVisited(int index) => false;
    [NotBuilt] public bool IsNodeViewable(int index) => false;
    [NotBuilt] public bool HasSystemAllianceMembers(int index) => false;
    [NotBuilt] public bool HasSystemActiveMissions(int index) => false;
    [NotBuilt] public bool HasSystemActiveInProgressChallengeMission(int index) => false;
    [NotBuilt] public bool HasHostilesHighlight(int index) => false;
    [NotBuilt] public bool HasSystemActiveArmada(int index) => false;
    [NotBuilt] public ArmadaAttack GetMostSignificantArmadaInSystem(int index) => null;
    [NotBuilt] public bool IsConnectionUnlocked(int[] requirementsIndexes, int count) => false;
}
