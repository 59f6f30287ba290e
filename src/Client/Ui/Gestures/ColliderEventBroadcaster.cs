using System.Numerics;

namespace Vantro.Client.Utils;

/// <summary>Marks an object of the scene that can be tapped and held.</summary>
public class ColliderEventBroadcaster : Behaviour
{
    [Stored(Optional = true)] EngineEvent _onClick = new();
    [Stored(Optional = true)] EngineEvent _onButtonHeld = new();

    public EngineEvent OnClick => _onClick;
    public EngineEvent OnButtonHeld => _onButtonHeld;

    /// <summary>The nearest one under a point of the screen. One that is switched off doesn't hide what lies behind it.</summary>
    internal static ColliderEventBroadcaster? Under(Vector2 screenPoint, Camera camera, int layers)
    {
        foreach (var hit in Collider.CastAll(camera.ScreenRay(screenPoint), camera.Far, layers))
            if (hit.Collider.SceneObject.TryGetComponent(out ColliderEventBroadcaster? broadcaster) && broadcaster.Enabled)
                return broadcaster;
        return null;
    }
}
