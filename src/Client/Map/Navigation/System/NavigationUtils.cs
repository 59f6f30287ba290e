using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

public static class NavigationUtils
{
    const float _defaultPlanetScaleInUCT = 100;
    const float _minPlanetScaleSystemView = 66;
    const float _maxPlanetScaleSystemView = 133;

    /// <summary>Units of a system that the largest star takes when it is seen from far.</summary>
    public const float StarRadius = 70;

    static GameWorldManager World => GameWorldManager.Instance;
    static float NormalizedZoom => NavigationSectionManager.Instance.NavigationTransitionAnimator.MainZoomCam.NormalizedZoom;

    /// <summary>Nobody flies into a star.</summary>
    /// <param name="place">Of a system, whose star is in the middle.</param>
    public static Vector3 BesideStar(Vector3 place) => place.Length() >= StarRadius ? place : (place == default ? Vector3.UnitX : Vector3.Normalize(place)) * StarRadius;

    public static float PlanetScale(TreeNode? node) =>
        Math.Clamp(node?.ParsedAttributes.Scale ?? _defaultPlanetScaleInUCT, _minPlanetScaleSystemView, _maxPlanetScaleSystemView) / _defaultPlanetScaleInUCT;

    /// <summary>Rocks are too small for a way of their own around the star.</summary>
    public static bool HasOrbit(TreeNode? node) => node?.ParsedAttributes.Scale is not < _minPlanetScaleSystemView;

    /// <summary>How large something is from where the camera is. False when that is as large as it was.</summary>
    public static bool CalcZoomScale(float currentScale, float minScale, float maxScale, out float newscale)
    {
        newscale = MathUtils.Lerp(minScale, maxScale, NormalizedZoom);
        return newscale != currentScale;
    }

    public static bool CalcZoomScaleCurve(float currentScale, float minScale, float maxScale, Curve zoomCurve, out float newscale)
    {
        newscale = MathUtils.Lerp(minScale, maxScale, zoomCurve.At(NormalizedZoom));
        return newscale != currentScale;
    }

    /// <summary>The middle of the map for a system that the galaxy doesn't have.</summary>
    public static Vector3 GetGalaxyPosition(NodeAddress address) =>
        World.TryGetGalaxyNode(address, out var node) ? node.GalaxyPosition : Vector3.Zero;

    /// <summary>Null for a system that the galaxy doesn't have.</summary>
    public static Location? GetGalaxyLocation(long systemId) => World.TryGetGalaxyNode(systemId, out var node)
        ? new Location(node.Address, node.GalaxyPosition, Vector3.Zero, NodeDepth.Galaxy, 0)
        : null;

    /// <inheritdoc cref="GetGalaxyLocation"/>
    public static Location? GetSystemLocation(long systemId, float systemPositionX, float systemPositionZ, long poiId) =>
        World.TryGetGalaxyNode(systemId, out var node)
            ? new Location(node.Address, node.GalaxyPosition, new Vector3(systemPositionX, 0, systemPositionZ), NodeDepth.SolarSystem, poiId)
            : null;
}
