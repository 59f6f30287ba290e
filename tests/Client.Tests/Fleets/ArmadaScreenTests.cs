using System.Linq;
using Vantro.Orvex.ObjectViewer;
using Vantro.Orvex.Universe;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Fleets;

/// <summary>What screens and map tell of armadas.</summary>
public sealed class ArmadaScreenTests
{
    [Theory]
    [InlineData(9, 0, 0, 9)]
    [InlineData(9, 3, 3, 6)]
    [InlineData(5, 7, 7, 0)]
    public void Fleets_on_their_way_take_the_free_places(int capacity, int members, int coming, int free)
    {
        var armada = new ArmadaAttack { FleetCapacity = capacity };
        armada.MemberFleetIds.Add(Enumerable.Range(1, members).Select(static id => (long)id));

        var places = ArmadaFleetListWidget.UpdateArmadaListContainers(armada);

        Assert.Equal((coming, free), (places.Count(static place => place.IsTaken), places.Count(static place => !place.IsTaken)));
        Assert.Equal(places.OrderByDescending(static place => place.IsTaken), places);
    }

    [Theory]
    [InlineData(0, false, MtaCentralEntity.CentralEntityState.Unknown)]
    [InlineData(3, true, MtaCentralEntity.CentralEntityState.Idle)]
    [InlineData(1, true, MtaCentralEntity.CentralEntityState.Damaged)]
    [InlineData(0, true, MtaCentralEntity.CentralEntityState.Destroyed)]
    public void A_gate_is_free_when_its_last_guard_has_fallen(int guards, bool hadAny, MtaCentralEntity.CentralEntityState state) =>
        Assert.Equal(state, MtaCentralEntity.StateOf(guards, hadAny));
}
