/*
 * Adds up the forces of the steering behaviours at each tick and turns the sum into a target speed
 * and a heading; each frame then brings the real speed and rotation closer to these and shifts the
 * position. TargetSpeed and OrientationVelocity carry the result from OnTicked to OnUpdate, so the
 * frames between two ticks go on following the last one. OnEnabled joins the tick queue and
 * OnDisabled leaves it, both by queueName.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// Weighs its steering behaviours on every tick of a queue, and moves in every frame. It always flies where it points: the
/// forces set a speed and a heading, and both follow in their own time.
/// </summary>
public class AutonomousVehicle : Vehicle, ITicked
{
    private const int MostInAFrame = 20;
    private const float TurnedAround = 100;

    [Stored] private string queueName = "Steering";
    [Stored] private double tickLength = 0.1;
    [Stored] private int priority;
    [Stored] private float accelerationRate = 5;
    [Stored] private float decelerationRate = 8;
    private readonly List<SteeringBehaviour> steerings = [];
    private float speed;
    private Vector3 firstForward;

    /// <summary>Called once when it heads back from where it came, with its object.</summary>
    public Action<SceneObject>? TurnedAroundCallBack { get; set; }

    public float AccelerationRate { get => accelerationRate; set => accelerationRate = value; }

    public float DecelerationRate { get => decelerationRate; set => decelerationRate = value; }

    public int Priority => priority;

    public double TickLength { get => tickLength; set => tickLength = value; }

    public override float Speed => speed;

    public override Vector3 Velocity
    {
        get => Transform.Forward * speed;
        set => throw new NotSupportedException("The forces set the velocity.");
    }

    public void Stop()
    {
        CanMove = false;
        // OnTicked returns early while CanMove is false, so an old target would otherwise outlast
        // the stop.
        TargetSpeed = 0;
    }

    /// <summary>Takes another speed at once.</summary>
    public void SetSpeed(float value) => speed = TargetSpeed = Math.Clamp(value, 0, MaxSpeed);

    public void OnTicked()
    {
        if (!CanMove || MaxForce == 0 || MaxSpeed == 0)
        {
            return;
        }

        var force = Vector3.Zero;
        SceneObject.GetComponents(steerings);
        foreach (var steering in steerings)
        {
            if (steering.IsActiveAndEnabled)
            {
                force += steering.Steer();
            }
        }

        // Forces that cancel out count as none: it brakes, and keeps its last OrientationVelocity.
        if (force == Vector3.Zero)
        {
            TargetSpeed = 0;
            return;
        }

        // Only ever shortens: with a MaxForce of 10, a force of length 40 is scaled by 0.25 and
        // one of length 5 by 1.
        force *= Math.Min(1, MaxForce / force.Length());
        var wanted = Velocity + force / Math.Max(Mass, 1e-3f);
        TargetSpeed = Math.Min(wanted.Length(), MaxSpeed);
        OrientationVelocity = Vectors.Unit(wanted);
    }

    /// <summary>Turns towards <see cref="Vehicle.OrientationVelocity"/>.</summary>
    protected virtual void AdjustOrientation(float deltaTime)
    {
        if (TargetSpeed <= MinSpeedForTurning || Velocity == Vector3.Zero)
        {
            return;
        }

        var heading = Vectors.Unit(AllowedMovementAxes * OrientationVelocity);
        if (heading == Vector3.Zero)
        {
            return;
        }

        // The share is of the angle that is left, so the turn slows down near its end: 0.05 s at a
        // TurnTime of 0.25 covers a fifth of it.
        heading = TurnTime > 0 ? Vectors.Slerp(Transform.Forward, heading, deltaTime / TurnTime) : heading;
        if (TurnedAroundCallBack is { } callback && Vectors.Angle(firstForward, heading) > TurnedAround)
        {
            // Cleared before the call, so that the callback can set a new one.
            TurnedAroundCallBack = null;
            callback(SceneObject);
        }

        Transform.Rotation = Turns.Look(heading);
    }

    protected override void OnEnabled()
    {
        firstForward = Transform.Forward;
        var queue = TickQueue.Of(queueName);
        // Only lowers the queue's limit; OnDisabled doesn't put it back.
        queue.MaximumTicks = Math.Min(queue.MaximumTicks, MostInAFrame);
        queue.Add(this);
    }

    protected override void OnDisabled() => TickQueue.Of(queueName).Remove(this);

    protected override void OnUpdate()
    {
        if (!CanMove)
        {
            speed = 0;
            return;
        }

        var rate = TargetSpeed > speed ? accelerationRate : decelerationRate;
        // At a rate of 5, a frame of 0.1 s adds at most 0.5, and never passes the target.
        speed = Vectors.MoveTowards(speed, TargetSpeed, rate * Clock.Delta);
        // Moves along the old heading, before this frame's turn. Motion on a barred axis is lost,
        // not passed on to the others.
        Transform.Position += AllowedMovementAxes * Velocity * Clock.Delta;
        AdjustOrientation(Clock.Delta);
    }
}
