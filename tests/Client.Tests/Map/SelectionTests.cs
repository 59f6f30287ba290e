using System.Numerics;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Client.Tests.Map;

public class SelectionTests
{
    static SelectionReticleData MarkAt(Vector3 place) => new(new NodeAddress(7), new Vector3(1, 0, 2), place, null, targeting: false, autoHide: false);

    [Fact]
    public void EachMarkOnEmptySpaceHasItsOwnId() => Assert.Equal(MarkAt(default).ID + 1, MarkAt(default).ID);

    [Fact]
    public void AMarkStandsInTheGalaxyWhereItsSystemDoes()
    {
        var mark = MarkAt(new Vector3(30, 0, 40));
        Assert.Equal(new Vector3(30, 0, 40), mark.GetRelativePosition(NodeDepth.SolarSystem));
        Assert.Equal(new Vector3(1, 0, 2), mark.GetRelativePosition(NodeDepth.Galaxy));
        Assert.Equal(Vector3.Zero, mark.GetRelativePosition(NodeDepth.PlanetSystem));
    }

    [Fact]
    public void AMarkOnAThingFollowsIt()
    {
        var thing = MarkAt(new Vector3(5, 0, 5));
        var mark = new SelectionReticleData(thing, targeting: true, autoHide: false);
        Assert.Equal((thing.ID, thing.SystemPosition), (mark.ID, mark.SystemPosition));
        Assert.False(mark.IsFleetPOI);
        Assert.True(mark.Equals(thing));
    }
}
