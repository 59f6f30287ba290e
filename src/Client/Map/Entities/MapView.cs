using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>What the map shows now, for all that stands on it. While there is no map, there is nothing.</summary>
static class MapView
{
    static NavigationManager? Manager => NavigationSectionManager.Instance.OrNull()?.NavigationManager.OrNull();

    static NavigationTransitionAnimator? Animator => NavigationSectionManager.Instance.OrNull()?.NavigationTransitionAnimator.OrNull();

    public static NavigationViewData? Data => Manager.OrNull()?.ViewData;

    /// <summary>The node that is shown; null without a map.</summary>
    public static NodeAddress? Address => Data?.ViewingAddress;

    public static NavigationZoom? Zoom => Animator.OrNull()?.MainZoomCam.OrNull();

    public static NavigationPan? Pan => Animator.OrNull()?.MainPanCam.OrNull();

    public static ZoomLevels ZoomLevel => Zoom.OrNull()?.CurrentZoomLevel ?? ZoomLevels.None;

    /// <summary>0 for the nearest, 1 for the farthest.</summary>
    public static float NormalizedZoom => Zoom.OrNull()?.NormalizedZoom ?? 0;

    /// <summary>The render layer of the depth that is shown.</summary>
    public static int? Layer => Animator.OrNull()?.CurrentLayer;

    /// <summary>Redraws the canvas of all labels on the map.</summary>
    public static CanvasController? EntityCanvas => Manager.OrNull()?.EntityUICanvas.OrNull()?.Controller.OrNull();

    /// <summary>The shots that players chose for their looks; null without a map.</summary>
    public static SystemProjectileCosmetics? ProjectileCosmetics => Manager.OrNull()?.SystemProjectileCosmetics.OrNull();

    /// <summary>The player is on the map, or on the way there.</summary>
    public static bool IsInSection => Hub.SectionManager is var sections &&
        (SectionSceneChangeController.IsNavigationSection(sections.CurrentSection) ||
            sections.IsSectionChangeInProgress && SectionSceneChangeController.IsNavigationSection(sections.Activation.NextSection));

    /// <summary>False also on the way to another view, which still has the former address.</summary>
    public static bool IsAt(NodeDepth depth) => Data is { } data && !data.ChangeViewData.ChangingView && data.ViewingAddress.NodeDepth == depth;

    /// <summary>Where a record stands in the scene, at the depth that is shown.</summary>
    public static Vector3 Place(this NavigationViewData? view, ILocationData record) => view.Place(record, view?.ViewingAddress.NodeDepth ?? NodeDepth.Galaxy);

    public static Vector3 Place(this NavigationViewData? view, ILocationData record, NodeDepth depth) => view.Place(record.GetRelativePosition(depth));

    public static Vector3 Place(this NavigationViewData? view, Vector3 position) => view?.Camera.GameSpaceToWorldSpace(position) ?? position;
}
