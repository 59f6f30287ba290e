using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The way between systems: the turn while the warp charges, the travel, and the arrival. The map itself asks the <see cref="DeploymentService"/>.</summary>
public partial class FleetSteeringBrain
{
    const float _steeringLerpSnappingThresholdGalaxy = 0.01f;
    const float ArrivalRadius = 10;
    const float IdleTolerance = 0.001f;

    FleetService? _fleetService;

    /// <summary>Units of the galaxy in a second.</summary>
    float _visualSpeed;

    FleetService? FleetService => _fleetService ??= Hub.App.Services.GetService<FleetService>();

    /// <summary>Notes the turn towards the first lane, and how long that takes.</summary>
    public void StoreTravelDetailsFromPlannedCourse(CourseData course)
    {
        if (course?.Sections is not { Length: >= 2 } sections)
            return;

        var next = sections[1];
        _memory.LerpDirectionStart = _inputs.RetrieveClientVizForward();
        _memory.LerpDirectionEnd = next.Forward;
        var (start, end) = (HeadingOf(_memory.LerpDirectionStart), HeadingOf(_memory.LerpDirectionEnd));
        if (Math.Abs(start - end) > 180)
        {
            if (start > end)
                start -= 360;
            else
                end -= 360;
        }

        (_memory.LerpDirectionStartEulerY, _memory.LerpDirectionEndEulerY) = (start, end);
        _memory.NextWarpDurationInSeconds = next.Duration;
        _memory.NextWarpStartWorldPos = next.StartNode.GetRelativePosition(NodeDepth.Galaxy);
        _memory.NextWarpEndWorldPos = next.EndNode.GetRelativePosition(NodeDepth.Galaxy);
        _memory.LerpWorldPositionInitial = _inputs.TransformForPosition.Position;
        _memory.GalaxyArrivalLerpRunning = false;
        _visualSpeed = next.VisualSpeed;
    }

    public void TeleportToServerSideGalaxyPosition(SteeringFleetInputs inputs)
    {
        if (inputs.DeploymentData == null)
        {
            Debug.LogError("FleetSteeringBrain.Galaxy.TeleportToServerSideGalaxyPosition DeploymentData is null but shouldn't");
            return;
        }

        inputs.TransformForPosition.LocalPosition = inputs.RetrieveServerSidePosition();
        var direction = inputs.RetrieveServerSideTravelDirection();
        if (inputs.DeploymentData.ActiveCourse?.CurrentSection is { } section)
        {
            var way = Vectors.Unit(section.EndNode.GetRelativePosition(NodeDepth.Galaxy) - section.StartNode.GetRelativePosition(NodeDepth.Galaxy));
            direction = way == Vector3.Zero ? direction : way;
        }

        inputs.Face(direction);
        if (inputs.DeploymentData.FleetType == DeployedFleetType.Player)
            _memory.Reset();
    }

    /// <summary>One frame on the map of the galaxy.</summary>
    public void ApplyGalaxyViewSteering(SteeringFleetInputs inputs, ClientSideFleetSteeringSettings settings)
    {
        var fleet = inputs.DeploymentData == null ? null : FleetService?.GetFleetPlayerData(inputs.DeploymentData.ID);
        if (fleet?.CurrentState == FleetState.WarpCharging)
            TurnWhileCharging(inputs, fleet);

        if (inputs.DeploymentData == null)
            return;

        if (activeCourse != null)
            TravelActiveCourse(inputs, settings);
        else if (fleet?.CurrentState == FleetState.IdleInSpace && IsAwayFrom(inputs.TransformForPosition.LocalPosition, inputs.DeploymentData.GalaxyPosition))
            HandleArrival(inputs, settings);
    }

    public void TravelActiveCourse(SteeringFleetInputs inputs, ClientSideFleetSteeringSettings settings)
    {
        var course = activeCourse;
        if (course?.CurrentSection is not { } section)
            return;

        if (section == course.Sections[^1])
        {
            HandleArrival(inputs, settings);
            return;
        }

        var remaining = section.Duration * (1 - section.Progress);
        if (remaining > 0)
            MoveToGalaxyPosition(inputs, section.StartNode.GetRelativePosition(NodeDepth.Galaxy), section.EndNode.GetRelativePosition(NodeDepth.Galaxy), remaining);
    }

    /// <param name="remaining">Seconds in which the target is reached.</param>
    public void MoveToGalaxyPosition(SteeringFleetInputs inputs, Vector3 start, Vector3 target, float remaining)
    {
        var position = inputs.TransformForPosition.Position;
        var step = (target - position) / remaining * Clock.Delta;
        inputs.TransformForPosition.Position = Vector3.Distance(position, target) > step.Length() ? position + step : target;
        inputs.Face(Vectors.Unit(target - start));
    }

    /// <summary>One frame of closing in on where the server has the fleet.</summary>
    public void HandleArrival(SteeringFleetInputs inputs, ClientSideFleetSteeringSettings settings)
    {
        var (client, server) = (inputs.TransformForPosition.Position, inputs.RetrieveServerSidePosition());
        var offset = server - client;
        var distance = offset.Length();
        inputs.Face(activeCourse?.CurrentSection is { } section ? section.Forward : Vectors.Unit(offset));
        if (distance < _steeringLerpSnappingThresholdGalaxy)
        {
            _memory.GalaxyArrivalLerpRunning = false;
            return;
        }

        if (!_memory.GalaxyArrivalLerpRunning)
            (_memory.GalaxyArrivalLerpRunning, _memory.GalaxyArrivalLerpStartPos, _memory.GalaxyArrivalDistanceAtLerpStart) = (true, client, distance);

        var share = distance >= ArrivalRadius ? 0 : 1 - distance / ArrivalRadius;
        var speed = _visualSpeed * float.Lerp(settings.LerpSnapMaxSpeedPercentage, settings.LerpSnapMinSpeedPercentage, share);
        inputs.TransformForPosition.Position = client + offset * (speed * Clock.Delta);
    }

    void TurnWhileCharging(SteeringFleetInputs inputs, FleetPlayerData fleet)
    {
        var charge = SpecManager.Instance.GetFleetConfig()?.ChargeWarpTime ?? 0;
        if (charge <= 0 || fleet.WarpTime is not { } begin)
            return;

        var left = (begin.AddSeconds(charge) - DateTimeUtils.UtcNow).TotalSeconds;
        var share = (float)Math.Clamp(1 - left / charge, 0, 1);
        var heading = float.Lerp(_memory.LerpDirectionStartEulerY, _memory.LerpDirectionEndEulerY, share);
        inputs.TransformForRotation.Rotation = Turns.FromDegrees(new Vector3(0, heading, 0));
        if (left > 0 || _memory.NextWarpDurationInSeconds <= 0)
            inputs.TransformForPosition.Position = Vector3.Lerp(_memory.LerpWorldPositionInitial, _memory.NextWarpStartWorldPos, share);
    }

    static bool IsAwayFrom(Vector3 a, Vector3 b) => Math.Abs(a.X - b.X) > IdleTolerance || Math.Abs(a.Y - b.Y) > IdleTolerance;

    /// <summary>Degrees from 0 to 360, from world forward to the right.</summary>
    static float HeadingOf(Vector3 direction)
    {
        var degrees = float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Z));
        return degrees < 0 ? degrees + 360 : degrees;
    }
}
