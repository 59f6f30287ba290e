using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Where a fleet is and where it should be, in the scene of its system. It is filled anew for each step.</summary>
public class CourseSteeringSystemSituation
{
    public Vector3 PositionOfFleetServerSide;
    public Vector3 PositionOfFleetClientSide;
    public Vector3 PositionOfCourseStart;
    public Vector3 PositionOfCourseEnd;
    public Vector3 DirectionCourse;
    public Vector3 DirectionClientViz;
    public Vector3 OffsetFromCourseStartToEnd;
    public Vector3 OffsetFromClientVizToCourseEnd;

    /// <summary>Far away from everything for a fleet without a course.</summary>
    public Vector3 OffsetFromClientVizToCourseStart;
    public Vector3 OffsetFromClientToServerPos;

    /// <summary>Seconds until the fleet is at the section's end.</summary>
    public float TimeRemainingToReachSectionEnd;
    public float ProgressOnCourseServerSide;
    public float ProgressRemainingOnCourseServerSide;
    public float DistanceFromClientToSectionEnd;
    public float DistanceFromClientToSectionStart;
    public float DistanceFromClientPosToServerPos;
    public float DistanceFromCourseStartToCourseEnd;
    public float DistanceFromClientToCourseIntersection;

    /// <summary>The fleet's highest speed, which is never 0.</summary>
    public float FleetSpecMaxImpulseSpeed;

    /// <summary>Degrees, positive to the right.</summary>
    public float AngleClientPosToServerPos;
    public float AngleClientPosToCourseEndPos;
    public bool HasCourse;

    /// <summary>Stands for the server's position while something else leads the fleet.</summary>
    public Transform? OverrideServerPositionAndGoToTransform;
}
