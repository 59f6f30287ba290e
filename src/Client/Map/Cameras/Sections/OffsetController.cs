namespace Vantro.Orvex.CameraUtils;

/// <summary>Decides how far the picture is moved aside for what covers it.</summary>
public abstract class OffsetController : Behaviour
{
    /// <summary>False for a view that has the whole screen.</summary>
    public abstract void EnableCameraOffset(bool enable);
}
