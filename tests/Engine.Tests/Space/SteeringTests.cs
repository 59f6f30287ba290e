/*
 * Lets a vehicle steer itself through stepped time and counts fixed steps against uneven frames.
 * The nested Seek supplies the force towards its aim, and the vehicle turns it into movement
 * within its limits.
 */
using System;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Space;

[Collection("engine")]
public sealed class SteeringTests : IDisposable
{
    public SteeringTests() => Loop.Begin(new SteppedTime());

    public void Dispose() => Loop.End();

    [Fact]
    public void A_vehicle_turns_flies_to_its_aim_and_stays_there()
    {
        var vehicle = new SceneObject("ship").AddComponent<AutonomousVehicle>();
        (vehicle.MaxSpeed, vehicle.MaxForce, vehicle.ArrivalRadius, vehicle.AllowedMovementAxes) = (5, 20, 1, new(1, 0, 1));
        SceneObject? turned = null;
        vehicle.TurnedAroundCallBack = o => turned = o;
        var seek = vehicle.SceneObject.AddComponent<Seek>();
        // Lies behind the vehicle, so it has to turn round, and 7 above it. The allowed axes leave
        // out Y, so it ends at height 0. The 20 seconds of stepping are ample for 30 units at a
        // speed of 5, and the rest of the time shows that it stays and arrives just once.
        seek.Aim = new(-3, 7, -30);
        var arrivals = 0;
        seek.Arrived += _ => arrivals++;
        var fastest = 0f;
        for (var i = 0; i < 400; i++)
        {
            Loop.Step(0.05f);
            fastest = MathF.Max(fastest, vehicle.Speed);
        }

        Assert.True(Vector3.Distance(vehicle.Position, new(-3, 0, -30)) < 2.5f, $"It is at {vehicle.Position}.");
        Assert.Equal((0, 1), (vehicle.Speed, arrivals));
        Assert.InRange(fastest, 4.9f, 5.001f);
        Assert.Same(vehicle.SceneObject, turned);
    }

    [Fact]
    public void Even_steps_keep_pace_with_the_game_whatever_the_frames_do()
    {
        var counter = new SceneObject("o").AddComponent<Counter>();
        foreach (var seconds in new[] { 0.005f, 0.005f, 0.01f, 0.1f, 0.03f, 0.05f })
        {
            Loop.Step(seconds);
        }

        // The frames add up to 0.2 seconds, which makes ten fixed steps of 0.02. The first two
        // frames are together shorter than one step, so their time has to be carried over, and the
        // frame of 0.1 has to give several.
        Assert.Equal(10, counter.Steps);
    }

    private sealed class Counter : Behaviour
    {
        public int Steps;

        protected override void OnFixedUpdate() => Steps++;
    }

    private sealed class Seek : SteeringBehaviour
    {
        public Vector3 Aim;

        /// <summary>
        /// Takes the vehicle's own height for the aim's, so that the force is level.
        /// </summary>
        protected override Vector3 CalculateForce() => Vehicle.GetSeekVector(new(Aim.X, Vehicle.Position.Y, Aim.Z));
    }
}
