using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Flies from place to place for ever, and turns in curves.</summary>
public sealed class Wanderer : Behaviour
{
    [Stored] Vector3[] places = [];

    /// <summary>Units that it moves in a second.</summary>
    [Stored] float speed = 16;
    [Stored] ClientSideFleetSteeringSettings settings;

    readonly SteeringMemory _memory = new();
    readonly SteeringFleetInputs _inputs = new();

    int _next;

    protected override void OnStarted() => _inputs.Set(Transform, Transform, null, null);

    protected override void OnUpdate()
    {
        var travel = _memory.SplineTravelData;
        if (!travel.IsBeingUsed || travel.EndTime <= Clock.RealTime)
        {
            var situation = _memory.CourseSteeringSystemSituation;
            (situation.PositionOfFleetClientSide, situation.DirectionClientViz) = (Transform.Position, Transform.Forward);
            (situation.PositionOfCourseEnd, situation.FleetSpecMaxImpulseSpeed) = (places[_next++ % places.Length], speed);
            SteeringWithSplines.CreateAndAssignHomingPath(situation, _memory, settings);
        }

        SteeringWithSplines.ApplyPathTravelStep(_inputs, _memory);
    }
}
