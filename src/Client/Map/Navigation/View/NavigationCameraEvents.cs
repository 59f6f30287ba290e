using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>News about the map's camera and what it shows.</summary>
public static class NavigationCameraEvents
{
    /// <summary>Raised when another node is about to be loaded.</summary>
    public static HubEvent<NodeAddress> AboutToChangeViewEvent;

    public static HubEvent<NodeAddress> DidChangeViewEvent;

    /// <summary>The player leaves the map for something that doesn't lie over it.</summary>
    public static HubEvent LeaveNavigationViewEvent;

    /// <summary>A finger moved the map; with the squared way on the map.</summary>
    public static HubEvent<float> CameraPannedEvent;

    /// <summary>Tells the distance, and that as a share of the range.</summary>
    public static HubEvent<float, float> CameraZoomedEvent;

    /// <summary>A finger or its momentum moved the map; with the way on the map.</summary>
    public static HubEvent<Vector2> CameraMovedEvent;

    public static void TriggerAboutToChangeViewEvent(NodeAddress target) => AboutToChangeViewEvent.Raise(target);
    public static void TriggerDidChangeViewEvent(NodeAddress viewed) => DidChangeViewEvent.Raise(viewed);
    public static void TriggerLeaveNavigationViewEvent() => LeaveNavigationViewEvent.Raise();
    public static void TriggerCameraPannedEvent(float deltaSqrMagnitude) => CameraPannedEvent.Raise(deltaSqrMagnitude);
    public static void TriggerCameraZoomedEvent(float zoomDistance, float normalizedZoom) => CameraZoomedEvent.Raise(zoomDistance, normalizedZoom);
    public static void TriggerCameraMovedEvent(Vector2 delta) => CameraMovedEvent.Raise(delta);
}
