using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>A point that orbits go around or look at.</summary>
public abstract class AbstractTargetController : Behaviour
{
    [Stored(Optional = true)] protected PanConstraint? _constraint;

    public abstract Vector3 Position { get; }
    public abstract Quaternion Rotation { get; }

    public abstract void ResetController(ResetMethod method);

    /// <summary>Moves the point within its limits.</summary>
    /// <param name="controlled">A hand moves it, so that it may stay in their soft edges.</param>
    public abstract void UpdateTarget(Vector3 positionDelta, Quaternion rotationDelta, bool controlled);

    /// <summary>Brings the point as near to a place as its limits allow.</summary>
    public abstract void FocusOnTarget(Vector3 targetPos);
}
