using System.Numerics;
using Orvex.Game.Tests.Client;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Xunit;

namespace Vantro.Client.Tests.Map;

public class OutlineSpawnerTests : EngineTest
{
    public OutlineSpawnerTests() => GraphicsDevice.Current = Fake.Of<IGraphicsDevice>([]);

    public override void Dispose()
    {
        GraphicsDevice.Current = null;
        base.Dispose();
    }

    /// <summary>A fleet that goes leaves its ship to the next one of the same hull.</summary>
    [Fact]
    public void TheNextFleetWithTheSameShipHasItsOutlineToo()
    {
        var triangle = new Mesh { Name = "triangle" };
        triangle.Positions.AddRange([Vector3.Zero, Vector3.UnitX, Vector3.UnitZ]);
        triangle.Normals.AddRange([Vector3.UnitY, Vector3.UnitY, Vector3.UnitY]);
        triangle.Triangles.AddRange([0, 1, 2]);
        var ship = new SceneObject("ship");
        ship.AddComponent<MeshRenderer>().Mesh = triangle;
        var spawner = ship.AddComponent<OutlineSpawner>();
        spawner.OutlineEnabled = true;
        Step(3);
        Assert.True(IsOutlined());
        spawner.CleanupHostileHighlight();
        Step(3);
        Assert.False(IsOutlined());
        spawner.OutlineEnabled = true;
        Step(3);
        Assert.True(IsOutlined());

        bool IsOutlined() => ship.Find("outline_toggle") is { ActiveInHierarchy: true };
    }
}
