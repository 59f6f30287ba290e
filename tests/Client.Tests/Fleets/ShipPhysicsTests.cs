using System;
using System.Numerics;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Vantro.Orvex.Combat;
using Xunit;

namespace Vantro.Client.Tests.Fleets;

public class ShipPhysicsTests : EngineTest
{
    static readonly ShipPhysicsSettings Stiff = new() { SpringStrength = 27, AngularDrag = 0.7f };

    readonly Transform _carrier = new SceneObject("carrier").Transform;
    readonly ShipPhysics _ship = new SceneObject("ship").AddComponent<ShipPhysics>();

    public ShipPhysicsTests()
    {
        _ship.Transform.SetParent(_carrier, false);
        _ship.SceneObject.AddComponent<BoxCollider>().Size = new Vector3(10, 3, 18);
    }

    /// <summary>However slow the frames are, and wherever it is carried meanwhile.</summary>
    [Theory]
    [InlineData(0.02f)]
    [InlineData(1.5f)]
    public void AHitShipSwaysAndComesToRestWhereItIsCarried(float frame)
    {
        _ship.SetupPhysics(Stiff);
        _carrier.Position = new Vector3(300, 0, -40);
        _carrier.Rotation = Turns.FromDegrees(new Vector3(0, 90, 0));
        _ship.ApplyForce(new Vector3(-200, 0, 0), _ship.Transform.Point(new Vector3(4, 0, 9)));

        Step(1, 0.02f);
        Assert.True(_ship.Transform.Position.X < 300);
        var farthest = 0f;
        for (var seconds = 0f; seconds < 40; seconds += frame)
        {
            Step(1, frame);
            farthest = Math.Max(farthest, Vectors.Angle(_ship.Transform.Forward, _carrier.Forward));
            Assert.True(Vector3.Distance(_ship.Transform.Position, _carrier.Position) < 3);
        }

        Assert.InRange(farthest, 2, 30);
        Assert.InRange(Vectors.Angle(_ship.Transform.Forward, _carrier.Forward), 0, 0.1f);
        Assert.InRange(Vector3.Distance(_ship.Transform.Position, _carrier.Position), 0, 0.05f);
    }

    [Fact]
    public void NothingMovesAShipBeforeOrAfterItsPhysics()
    {
        _ship.ApplyForce(Vector3.UnitX * 500, Vector3.UnitZ);
        _ship.SetupPhysics(Stiff);
        Step(3);
        _ship.RemovePhysics();
        _ship.ApplyForce(Vector3.UnitX * 500, Vector3.UnitZ);
        Step(3);
        Assert.Equal((Vector3.Zero, Quaternion.Identity), (_ship.Transform.LocalPosition, _ship.Transform.LocalRotation));
    }
}
