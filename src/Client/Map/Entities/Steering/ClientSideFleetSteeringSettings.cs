using System;

namespace Vantro.Orvex.Navigation;

/// <summary>How fleets move on the screen between two messages of the server. Distances are units of a system, angles degrees.</summary>
public class ClientSideFleetSteeringSettings : SettingsAsset
{
    public enum SteeringBrain
    {
        /// <summary>Every fleet stands where the server has it.</summary>
        None_Snap2Server = 0,
        SnapWithDelayedRotation = 1,
        Default4StepSteering = 2,
        New3StepSteering = 3,
        UnfinishedSplineApproach = 4
    }

    /// <summary>All but the first mean the same: fleets are steered.</summary>
    [Stored] SteeringBrain _steerMode = SteeringBrain.New3StepSteering;
    [Stored] public float TurningSpeedSlowest = 15;
    [Stored] public float SlowUntilAngleSmallerThan = 45;
    [Stored] public float RotationSpeedFactor = 2;
    [Stored] public float SnapToCourseEndMinDistance = 3;

    /// <summary>A fleet slows down from this distance to the goal on.</summary>
    [Stored] public float LerpSnapStartDistance = 10;

    /// <summary>Shares of its speed at the beginning and at the end of that way.</summary>
    [Stored] public float LerpSnapMaxSpeedPercentage = 1;
    [Stored] public float LerpSnapMinSpeedPercentage = 0.25f;
    [Stored] public float DistanceToSwitchToArrivingMode = 20;
    [Stored] public float ArrivingRotationSpeedFactor = 2;
    [Stored] public float ServerAngleSlowDownStart = 90;
    [Stored] public float ServerDistanceSlowDownStart = 20;
    [Stored] public float SplineStartRunway = 1;
    [Stored] public float SplineEndRunway = 2;
    [Stored] public GalaxySteeringSettings GalaxySettings = new();
    [Stored] public bool DebugRendering;

    public SteeringBrain SteerMode => _steerMode;

    [Serializable]
    public class GalaxySteeringSettings
    {
        public enum Status
        {
            Disabled = 0, Enabled = 1
        }

        [Stored] public Status EnabledStatus = Status.Disabled;
        [Stored] public float DepartureModeDistance = 1000;
        [Stored] public float ArrivalModeDistance = 1000;
    }
}
