using System.Collections;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class NavigationPan : Behaviour
{
    public static bool BlockPan { get; set; }

    public Vector3 TrackingOffset { get; set; }
    public Vector3 CurrentPosition => default;
    public Camera SceneCamera => null;

    public void SetTrackingPOI(POI poi)
    {
    }

    public POI GetTrackingPOI() => null;
    public IEnumerator TrackPoiWhenAvailable(long poiID, bool selectPOI) => null;
    public IEnumerator TrackMarauderWhenAvailable(NodeAddress address, bool selectPOI, int targetLevel) => null;

    public void SetFocusPosition(Vector3 focusPosition)
    {
    }

    public void SetFocusPositionNow(Vector3 focusPosition)
    {
    }

    public void MoveCameraTo(Vector3 position)
    {
    }

    public void Move(Vector3 delta)
    {
    }

    public void SetViewParameters(float radius, Vector3 systemPosition)
    {
    }

    public void SetGalaxyViewExtends(GalaxyExtents extends)
    {
    }

    public bool ValidateDoubleTapZoom(Vector3 position) => false;

    public void ClearInput()
    {
    }

    public void ResetTrackingData()
    {
    }

    public bool GetTrackingFleetPosition(ref Vector3 position) => false;
    public static Vector2 GetWorldPositionTrackingOffset(Camera cam, Vector3 trackingOffset) => default;
    public static Vector3 GetPointOnRay(Camera camera, Vector3 viewportPoint) => default;
}
