using System.Collections.Generic;
using System.Linq;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The map of the galaxy, as the server ships it.</summary>
public sealed class GalaxyTests : ClientBench
{
    [Fact]
    public void EachLaneStandsOnceInTheListAndTwiceOnTheMap()
    {
        StaticSync();
        var galaxy = GalaxyNode.Galaxy;
        List<GalaxyNodeConnection> lanes = null!;
        galaxy.GetUniqueConnections(ref lanes);

        Assert.Equal(galaxy.TotalConnections, lanes.Count * 2);
        Assert.All(lanes, lane => Assert.Equal(lane.Distance, lane.DestinationNode.GetDistanceToConnection(lane.SourceNodeId)));
        Assert.Empty(Errors);
    }

    [Fact]
    public void AMissionLocksALaneAndATollOnlyCosts()
    {
        StaticSync();
        List<GalaxyNodeConnection> lanes = null!;
        GalaxyNode.Galaxy.GetUniqueConnectionsWithRequirements(ref lanes);

        var locked = lanes.First(lane => !lane.HasToll);
        Assert.False(locked.Unlocked);
        Assert.True(locked.SourceNode.IsConnectionToNodeLocked(locked.DestinationNodeId));

        var tolled = lanes.First(lane => lane.HasToll && lane.Unlocked);
        Assert.True(tolled.SourceNode.ConnectionToNodeHasToll(tolled.DestinationNodeId, out var toll));
        Assert.True(toll.Value > 0);
        Assert.False(tolled.SourceNode.IsConnectionToNodeLocked(tolled.DestinationNodeId));
    }

    [Fact]
    public void TheNearestSystemForAMissionIsFoundByLanes()
    {
        StaticSync();
        var galaxy = GalaxyNode.Galaxy;
        var start = galaxy.GetGalaxyNodeWithIndex(0);
        var level = (int)start.Level;
        Assert.True(galaxy.TryFindNearestNodeOfLevel(start.ID, level + 1, out var found));
        Assert.Equal(start.ID, found);

        Assert.True(galaxy.TryFindNearestNodeOfLevel(start.ID, level + 3, out found));
        Assert.InRange(galaxy.GetGalaxyNodeWithId(found).Level, level + 2, level + 3);
        Assert.False(galaxy.TryFindNearestNodeOfLevel(start.ID, 1000, out found));
        Assert.Equal(-1, found);
        Assert.False(galaxy.TryFindNearestNodeOfLevel(-5, level, out _));
    }
}
