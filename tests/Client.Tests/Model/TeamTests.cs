/*
 * A team's key keeps the officers' order, writes -1 as 0, drops empty places at the end and closes
 * with a full stop.
 */
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Model;

public class TeamTests
{
    [Fact]
    public void ATeamIsKnownByItsOfficersAndTheirPlaces()
    {
        Assert.Equal("31 700.", AwayAssignmentParameters.TeamOf([31, 700, 0, -1]));
        Assert.Equal("0 7.", AwayAssignmentParameters.TeamOf([-1, 7]));
        Assert.Equal(".", AwayAssignmentParameters.TeamOf([0, 0]));
    }
}
