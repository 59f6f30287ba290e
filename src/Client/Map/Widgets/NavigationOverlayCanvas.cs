namespace Vantro.Orvex.Navigation;

/// <summary>Holds the widgets that follow the map's objects over the screen.</summary>
public class NavigationOverlayCanvas : Behaviour
{
    [Stored] Transform _viewportFollowersParent;

    CanvasController? _canvasController;

    public Transform ViewportFollowersParent => _viewportFollowersParent;

    public CanvasController? Controller => _canvasController != null ? _canvasController : _canvasController = GetComponentInParent<CanvasController>(includeInactive: true);

    public void Clear()
    {
        foreach (var follower in ViewportFollowersParent.Children)
            Destroy(follower.SceneObject);
    }
}
