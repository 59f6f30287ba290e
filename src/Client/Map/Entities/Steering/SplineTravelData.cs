using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A run along a spline. Times are real seconds since the start of the program.</summary>
public class SplineTravelData
{
    public bool IsBeingUsed;
    public Spline3D Spline = null!;
    public float TravelDuration;
    public float StartTime;
    public float EndTime;

    public void Reset() => IsBeingUsed = false;

    /// <summary>Ends the run when it leads to another place than the course does now.</summary>
    public void HandlePotentialCourseChange(Vector3 endPoint)
    {
        if (IsBeingUsed && !Vectors.AreEqual(Spline.GetLastPoint(), endPoint))
            IsBeingUsed = false;
    }
}
