/*
 * Checks how an address of galaxy, system and planet yields its node, parent and depth, and which
 * combinations it refuses.
 */
using System;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Client.Tests.Protocol;

public sealed class NodeAddressTests
{
    /// <summary>
    /// Planet 0 counts as no planet, like -1, whereas galaxy 0 is a real node.
    /// </summary>
    [Theory]
    [InlineData(0, 5, -1, 5, 0, NodeDepth.SolarSystem)]
    [InlineData(0, 5, 0, 5, 0, NodeDepth.SolarSystem)]
    [InlineData(0, 5, 7, 7, 5, NodeDepth.PlanetSystem)]
    [InlineData(0, -1, -1, 0, -1, NodeDepth.Galaxy)]
    [InlineData(-1, -1, -1, -1, -1, (NodeDepth)0)]
    public void DeepestLevelNamesTheNode(long galaxy, long system, long planet, long node, long parent, NodeDepth depth)
    {
        var address = new NodeAddress(galaxy, system, planet);
        Assert.Equal((node, parent, depth), (address.NodeID, address.ParentID, address.NodeDepth));
    }

    [Fact]
    public void LevelsStayConsistent()
    {
        // A planet argument of 0 without a system is refused, although 0 passes where a system is
        // given.
        Assert.Throws<ArgumentException>(() => new NodeAddress(0, -1, 0));
        Assert.True(new NodeAddress(3, 5, 7).FilterByDepth(NodeDepth.SolarSystem) == new NodeAddress(3, 5, -1));
        Assert.False(NodeAddress.GalaxyAddress.InSameSystem(NodeAddress.InvalidAddress));
    }
}
