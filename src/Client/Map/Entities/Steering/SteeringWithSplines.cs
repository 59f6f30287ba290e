/*
 * Builds a spline from the fleet's shown place to the end of its course and moves the fleet along
 * it by the clock. One of the Create methods must run first: it stores the spline and its times in
 * the memory's SplineTravelData. ApplyPathTravelStep then works out the place anew from the time
 * in each call, so uneven frames add up no error.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Leads a fleet to the end of its course in a curve.</summary>
public static class SteeringWithSplines
{
    const float Curvature = 0.5f;
    const int SamplesPerSegment = 5;

    /// <summary>Makes a path that ends in the direction of the course, too.</summary>
    public static void CreateAndAssignArrivalPath(CourseSteeringSystemSituation situation, SteeringMemory memory, ClientSideFleetSteeringSettings settings) =>
        Assign(memory, situation, false, situation.PositionOfFleetClientSide, Ahead(situation, settings),
            situation.PositionOfCourseEnd - Vectors.Unit(situation.DirectionCourse) * settings.SplineEndRunway, situation.PositionOfCourseEnd);

    /// <summary>
    /// Has no point before the end that sets a direction, so the fleet arrives from wherever the
    /// curve brings it.
    /// </summary>
    public static void CreateAndAssignHomingPath(CourseSteeringSystemSituation situation, SteeringMemory memory, ClientSideFleetSteeringSettings settings) =>
        Assign(memory, situation, false, situation.PositionOfFleetClientSide, Ahead(situation, settings), situation.PositionOfCourseEnd);

    /// <summary>
    /// Adds a point at 40 percent of the straight line to the goal, and keeps the remaining time of
    /// the section as it is.
    /// </summary>
    public static void CreateAndAssignFullPath(CourseSteeringSystemSituation situation, SteeringMemory memory, ClientSideFleetSteeringSettings settings) =>
        Assign(memory, situation, true, situation.PositionOfFleetClientSide, Ahead(situation, settings),
            Vector3.Lerp(situation.PositionOfFleetClientSide, situation.PositionOfCourseEnd, 0.4f), situation.PositionOfCourseEnd);

    /// <summary>Puts the fleet where it is at this moment.</summary>
    public static void ApplyPathTravelStep(SteeringFleetInputs inputs, SteeringMemory memory)
    {
        var travel = memory.SplineTravelData;
        // With 6 s left of 10 s and a length of 50, the fleet has covered 0.4 * 50 = 20. Past the
        // end time the value exceeds the length, and the open spline then gives its last point.
        var covered = (1 - (travel.EndTime - (float)Clock.RealTime) / travel.TravelDuration) * travel.Spline.Length;
        inputs.TransformForPosition.Position = travel.Spline.InterpolateDistance(covered);
        inputs.Face(travel.Spline.DerivativeDistance(covered));
    }

    /// <summary>
    /// A point straight ahead makes the curve begin along the present heading.
    /// </summary>
    static Vector3 Ahead(CourseSteeringSystemSituation situation, ClientSideFleetSteeringSettings settings) =>
        situation.PositionOfFleetClientSide + Vectors.Unit(situation.DirectionClientViz) * settings.SplineStartRunway;

    static void Assign(SteeringMemory memory, CourseSteeringSystemSituation situation, bool onTime, params List<Vector3> points)
    {
        var travel = memory.SplineTravelData;
        travel.IsBeingUsed = true;
        travel.Spline = new Spline3D(points, false, Curvature, SamplesPerSegment);
        travel.TravelDuration = situation.TimeRemainingToReachSectionEnd;
        // With no time left on the section, the duration comes from the length: 50 at speed 10
        // takes 5 s. The spline must exist before this.
        if (travel.TravelDuration == 0 && !onTime)
            travel.TravelDuration = travel.Spline.Length / situation.FleetSpecMaxImpulseSpeed;
        travel.StartTime = (float)Clock.RealTime;
        travel.EndTime = travel.StartTime + travel.TravelDuration;
    }
}
