using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class NavigationZoom : Behaviour
{
    public delegate bool CanZoomDelegate(Vector2 touchStart1, Vector2 touchStart2);

    public static bool IgnoreIO { get; set; }
    public static bool ZoomOutAllowed { get; set; }
    public static bool UserInputDisabled { get; set; }
    public static Vector2? OverrideZoomLocation { get; set; }

    public event CanZoomDelegate CanZoom { add { } remove { } }

    public float Distance { get; set; }
    public float Minimum => 0;
    public float Middle => 0;
    public float Maximum => 0;
    public float NormalizedZoom => 0;
    public float PreviousNormalizedZoom => 0;
    public bool ZoomChanged => false;
    public ZoomLevels CurrentZoomLevel => ZoomLevels.Far;
    public ZoomLevels ZoomLevel => ZoomLevels.Far;
    public bool IsInFarRange => false;
    public Vector3? ZoomLocation => null;
    public Camera SceneCamera => null;

    public static void AddZoomListener(INavigationZoom listener)
    {
    }

    public static void RemoveZoomListener(INavigationZoom listener)
    {
    }

    public static void ClearZoomListeners()
    {
    }

    public void SetViewParameters(float radius, NodeDepth depth)
    {
    }

    public void ApplyRangeChanges()
    {
    }

    public void SetDepth(NodeDepth depth)
    {
    }

    public void OverridePosition(Vector3 position)
    {
    }

    public void ChangeToLevel(ZoomLevels level, bool animate, float duration)
    {
    }

    public void ZoomToRadiusRatio(NodeDepth depth, bool animate, float duration)
    {
    }
}
