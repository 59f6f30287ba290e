namespace Vantro.Orvex.Navigation;

/// <summary>Has what the map's camera looks at stand in the middle of what the HUD leaves free.</summary>
[ExecutionOrder(100)]
public class FramedMap : Behaviour
{
    readonly FreeFrame _free = new();

    protected override void OnLateUpdate()
    {
        var camera = GetComponent<Camera>()!;
        camera.ResetProjection();
        camera.Projection = CameraOffsetUtils.PerspectiveOffCenterViewport(camera, _free.Follow(UIFrame.Main));
    }
}
