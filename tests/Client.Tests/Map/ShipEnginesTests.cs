using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Xunit;

namespace Vantro.Client.Tests.Map;

public class ShipEnginesTests : EngineTest
{
    /// <summary>A ship in a livery has its hull in a part of its own, which wakes after the ship.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheyBurnLowOnAnyShip(bool hasLivery)
    {
        var ship = new SceneObject("ship");
        ship.SetActive(false);
        var hull = hasLivery ? new SceneObject("hull") : ship;
        if (hasLivery)
            hull.Transform.SetParent(ship.Transform);
        hull.AddComponent<LateHull>();
        var engines = ship.AddComponent<ShipEngines>();
        ship.SetActive(true);
        engines.thrust = 0.2f;
        Step();
        Assert.Equal(0.2f, hull.GetComponent<DetailRenderer>()!.Values.GetColor(Material.ColorId).A);
    }

    sealed class LateHull : Behaviour
    {
        protected override void OnCreated() => SceneObject.AddComponent<DetailRenderer>().SharedMaterials = [new Material(new Shader { Name = "hull" })];
    }
}
