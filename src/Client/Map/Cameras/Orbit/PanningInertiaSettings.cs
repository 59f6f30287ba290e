namespace Vantro.Client.CameraController;

/// <summary>How a view glides on after a drag. Both limits are squares of a frame's movement.</summary>
public class PanningInertiaSettings : SettingsAsset
{
    /// <summary>Soft limits pull the view back below this speed.</summary>
    [Stored] public float CornerBounceStartThreashold = 0.3f;
    [Stored] public float FullStopValue = 0.01f;
    [Stored] public DampeningSettings Dampening = null!;
}
