using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Moves a fleet in a battle. Only the ship turns, not the whole marker; and it can strafe.</summary>
public class NavigationBattleVehicle : AutonomousVehicle
{
    [Stored(Optional = true)] NavigationBattleVehicleSettings? _defaultSettings;

    /// <summary>The transform whose forward axis is the ship's heading.</summary>
    public Transform? RotationTransform { get; set; }

    /// <summary>Off while it moves sideways.</summary>
    public bool AllowAdjustOrientation { get; set; } = true;

    public bool StrafeRight { get; set; } = true;
    public NavigationBattleVehicleSettings? DefaultSettings => _defaultSettings;

    public override Vector3 Velocity
    {
        get => (AllowAdjustOrientation ? Heading.Forward : StrafeRight ? Transform.Right : -Transform.Right) * Speed;
        set => throw new NotSupportedException("Cannot set the velocity directly on AutonomousVehicle");
    }

    Transform Heading => RotationTransform != null ? RotationTransform : Transform;

    /// <summary>Sets how fast it flies and turns; rates that aren't given stay.</summary>
    public void Tune(float speed, float turnTime, float? acceleration = null, float? deceleration = null)
    {
        (MaxSpeed, MaxForce, TurnTime) = (speed, speed, turnTime);
        AccelerationRate = acceleration ?? AccelerationRate;
        DecelerationRate = deceleration ?? DecelerationRate;
    }

    protected override void AdjustOrientation(float deltaTime)
    {
        if (!AllowAdjustOrientation || TargetSpeed <= MinSpeedForTurning || Velocity == Vector3.Zero)
            return;

        var wanted = Vectors.Unit(AllowedMovementAxes * OrientationVelocity);
        if (wanted != Vector3.Zero)
            Heading.Rotation = Turns.Look(TurnTime > 0 ? Vectors.Slerp(Heading.Forward, wanted, deltaTime / TurnTime) : wanted);
    }
}
