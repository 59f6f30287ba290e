using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Has what the map's camera looks at stand in the middle of what the HUD leaves free.</summary>
[ExecutionOrder(100)]
public class FramedMap : Behaviour
{
    /// <summary>How much higher it stands, as a share of the screen: each thing has its name below it, and the lowest would lie under the fleets.</summary>
    const float Names = 0.045f;

    readonly FreeFrame _free = new();

    protected override void OnLateUpdate()
    {
        var camera = GetComponent<Camera>()!;
        camera.ResetProjection();
        var free = _free.Follow(UIFrame.Main);
        camera.Projection = CameraOffsetUtils.PerspectiveOffCenterViewport(camera, new Rect(free.Min + new Vector2(0, Names), free.Size));
    }
}
