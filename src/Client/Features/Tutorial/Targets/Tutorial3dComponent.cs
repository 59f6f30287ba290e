using System.Numerics;

namespace Vantro.Orvex.Tutorial;

/// <summary>A thing of the map or the station that the tutorial can point at.</summary>
public class Tutorial3dComponent : TutorialComponentBase
{
    const float Size = 50;
    const float ScreenHeight = 1080;

    /// <summary>Whether the target is seen through the camera of the map.</summary>
    [Stored] public bool NavigationCameraOverride;

    public override bool WaitUntilVisible => false;
    public override bool Visible => true;

    static float Unit => Screen.Height / ScreenHeight;

    Camera? TargetCamera =>
        NavigationCameraOverride && NavigationSectionManager.Instance is { NavigationManager.NavigationCamera: { } map } ? map.SceneCamera : CameraController.Instance.PrimaryCamera;

    public override Vector2 GetSize() => (SizeOffset + new Vector2(Size)) * Unit;

    public override Vector2 GetCenter()
    {
        var place = TargetCamera == null ? default : TargetCamera.WorldToScreen(Transform.Position);
        return new Vector2(place.X, place.Y) + PositionOffset * Unit;
    }

    public override Vector2 GetTooltipPos() => GetCenter() + TooltipPositionOffset * Unit;

    public override void WillRegister()
    {
    }

    public override void WillUnregister()
    {
    }
}
