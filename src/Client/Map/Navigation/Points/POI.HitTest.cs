using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>What lies under a finger.</summary>
public partial class POI
{
    /// <summary>How much farther than its size a point may lie from where the finger meets the map.</summary>
    const float Reach = 2.5f;

    /// <summary>The spheres of each kind.</summary>
    static readonly List<BoundingSphere> _interactionSpheres = new();
    static readonly List<float> _interactionMargins = new();

    float Radius => _interactionSpheres[(int)InteractableType].Radius * Transform.LocalScale.X;

    public static void CreateInteractionSpheres(NavigationManager.InteractionSphere[] table)
    {
        _interactionSpheres.Clear();
        _interactionMargins.Clear();
        foreach (var type in Enum.GetValues<InteractableType>())
        {
            table.TryGetCentreAndRadius(type, out var radius, out var centre, out var margin);
            _interactionSpheres.Add(new BoundingSphere(centre, radius));
            _interactionMargins.Add(margin);
        }
    }

    /// <summary>Adds all whose pictures lie under the finger.</summary>
    public static void FindSeen(Ray finger, List<POI> found)
    {
        foreach (var poi in _poiList)
            if (poi._size > 0 && poi.Picture.SceneObject.ActiveInHierarchy && poi.DistanceTo(finger) <= poi.PictureRadius)
                found.Add(poi);
    }

    /// <summary>Adds the nearest point under the finger and, outside of the tutorial, those that it covers.</summary>
    /// <param name="worldMouseCoord">Where the ray meets the map.</param>
    /// <param name="marginScale">How much of the kinds' margins counts.</param>
    public static void FindSelectedPointsOfInterest(Vector3 worldMouseCoord, Ray worldMouseRay, float marginScale,
        NavigationManager.InteractionSphere[] table, List<POI> selectionPoiList)
    {
        if (_poiList.Count == 0)
            return;

        if (_interactionSpheres.Count == 0)
            CreateInteractionSpheres(table);
        if (!FindNearestPointOfInterestWithinRange(worldMouseCoord, worldMouseRay, marginScale, out var nearest))
            return;

        selectionPoiList.Add(nearest);
        if (!TutorialManager.IsBlockingInput)
            FindStackedPointsOfInterestWithinRange(nearest, selectionPoiList);
    }

    public static bool FindNearestPointOfInterestWithinRange(Vector3 worldPosition, Ray worldRay, float marginScale, [NotNullWhen(true)] out POI? nearest)
    {
        nearest = null;
        var best = float.MaxValue;
        foreach (var poi in _poiList)
        {
            if (poi.InteractableType == InteractableType.NonInteractable)
                continue;

            var radius = poi.Radius + _interactionMargins[(int)poi.InteractableType] * marginScale;
            var position = poi.Transform.Position;
            var distance = Vector3.DistanceSquared(worldPosition, position);
            if (distance >= Reach * radius * Reach * radius || distance >= best)
                continue;

            var sphere = new BoundingSphere(position + _interactionSpheres[(int)poi.InteractableType].Position, radius);
            if (worldRay.RayHasIntersected(sphere))
                (nearest, best) = (poi, distance);
        }

        return nearest != null;
    }

    /// <summary>From the middle of its picture to the finger's nearest point.</summary>
    public float DistanceTo(Ray finger) => Vector3.Cross(Vector3.Normalize(finger.Direction), Middle - finger.Origin).Length();

    /// <summary>One of a kind that is at most so far away; null for none.</summary>
    public static POI? GetAround(Vector3 worldPosition, InteractableType type, float radius)
    {
        foreach (var poi in _poiList)
            if (poi.InteractableType == type && Vector3.Distance(poi.Transform.Position, worldPosition) < radius)
                return poi;
        return null;
    }

    /// <summary>Whether there is anything to look at, at most so far away. The fleets of other players don't stay.</summary>
    public static bool IsAnyLeftAround(Vector3 worldPosition, float radius) => _poiList.Exists(poi => Vector3.Distance(poi.Transform.Position, worldPosition) < radius && poi.InteractableType switch
    {
        InteractableType.Planet or InteractableType.Star or InteractableType.Starbase or InteractableType.CelestialObject or InteractableType.AllianceStarbase or InteractableType.WaveDefenseCentralEntity => true,
        InteractableType.Fleet => DeploymentManager.Instance.GetDeployedFleet(poi.ID) is { } fleet && (fleet.IsLocalPlayer || fleet.FleetType != DeployedFleetType.Player),
        _ => false
    });

    /// <summary>A planet, mine or station in the middle of which this place lies; null for none.</summary>
    public static POI? GetStandingAt(Vector3 worldPosition)
    {
        const float Near = 1;
        return _poiList.Find(poi => poi.InteractableType is InteractableType.Planet or InteractableType.CelestialObject or InteractableType.Starbase or InteractableType.AllianceStarbase
            && poi.Transform.Position - worldPosition is var way && way.X * way.X + way.Z * way.Z < Near * Near);
    }

    /// <summary>Where the nearest point is seen, when it is seen within so many pixels; else the place itself.</summary>
    public static Vector2 PullToNearest(Camera camera, Vector2 screenPoint, float pixels)
    {
        var nearest = screenPoint;
        foreach (var poi in _poiList)
        {
            var seen = camera.WorldToScreen(poi.Transform.Position);
            var place = new Vector2(seen.X, seen.Y);
            if (seen.Z > 0 && Vector2.Distance(screenPoint, place) is var distance && distance < pixels)
                (nearest, pixels) = (place, distance);
        }

        return nearest;
    }

    /// <summary>Adds the points that touch this one and aren't in the list yet.</summary>
    public static void FindStackedPointsOfInterestWithinRange(POI mainPointOfInterest, List<POI> list)
    {
        if (_interactionSpheres.Count == 0)
            return;

        var position = mainPointOfInterest.Transform.Position;
        foreach (var poi in _poiList)
        {
            if (poi.InteractableType == InteractableType.NonInteractable || list.Contains(poi))
                continue;

            var reach = mainPointOfInterest.Radius + poi.Radius;
            if (Vector3.DistanceSquared(position, poi.Transform.Position) < reach * reach)
                list.Add(poi);
        }
    }
}
