using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>What the steering of one fleet remembers from frame to frame.</summary>
public class SteeringMemory
{
    public readonly CourseSteeringSystemSituation CourseSteeringSystemSituation = new();

    /// <summary>The fleet slows down to its goal.</summary>
    public bool IsArrivalSnapLerping;
    public Vector3 SnapLerpingBeginDirection;
    public Vector3 SnapLerpingBeginPosition;
    public Vector3 LerpWorldPositionInitial;
    public Vector3 LerpDirectionStart;

    /// <summary>Headings in degrees. Their difference is the shorter way round.</summary>
    public float LerpDirectionStartEulerY;
    public Vector3 LerpDirectionEnd;
    public float LerpDirectionEndEulerY;
    public float NextWarpDurationInSeconds;
    public Vector3 NextWarpStartWorldPos;
    public Vector3 NextWarpEndWorldPos;
    public Vector3 GalaxyArrivalLerpStartPos;
    public float GalaxyArrivalDistanceAtLerpStart;
    public bool GalaxyArrivalLerpRunning;
    public readonly SplineTravelData SplineTravelData = new();
    public CourseSection? LastSection;

    public void Reset()
    {
        GalaxyArrivalLerpRunning = false;
        IsArrivalSnapLerping = false;
        SplineTravelData.Reset();
        CourseSteeringSystemSituation.OverrideServerPositionAndGoToTransform = null;
    }
}
