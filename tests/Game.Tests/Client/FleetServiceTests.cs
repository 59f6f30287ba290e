using System.Linq;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class FleetServiceTests : ClientBench
{
    [Fact]
    public void ANewPlayersFleetIsReadyAtHome()
    {
        Enter();
        Step(seconds: 0.4f, frames: 2);
        var fleets = Service<FleetService>();
        var fleet = fleets.GetAllPlayerFleets().First();

        Assert.Equal(FleetState.Docked, fleet.CurrentState);
        Assert.True(fleet.IsHome && fleet.HasShip && fleet.User.IsLocalPlayer);
        Assert.Same(fleet, fleet.Ship.Fleet);
        Assert.True(fleet.GetStat(StatType.HullHP).CurrentValue > 0);
        Assert.True(fleet.GetStat(StatType.TotalStrength).CurrentValue > 0);
        Assert.True(fleet.Ship.GetActionCost(ActionType.Promote).Any());
        Assert.Empty(Errors);
    }
}
