/*
 * Flies copies of a stage's collection effect along curves from the module to the HUD, then shows
 * an arrival effect there. DoCollectionEffect calls StopFlight and then starts the routine, which
 * fills _flying, moves its objects each frame and cleans up through StopFlight at its end.
 * OnDisabled takes the same way out, so nothing in flight is left behind.
 */
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>The way of what was collected, from the module to the resources on the HUD.</summary>
public partial class ResourceCollectionRenderer
{
    /// <summary>Seconds that the arrival is shown.</summary>
    const float ArrivalTime = 1;

    /// <summary>Seconds that the flight takes.</summary>
    [Stored] float CollectionEffectAnimationDuration = 3;

    /// <summary>
    /// Owns what is in the air. It must be empty when a flight starts, since the routine pairs its
    /// entries with the directions by index.
    /// </summary>
    readonly List<SceneObject> _flying = [];
    Routine? _flight;

    IEnumerator AnimatePersistentEffectsOnCollection(ResourceCollectionPersistentEffect stage)
    {
        var template = stage.CollectionEffectObject;
        if (template == null)
            yield break;

        var origin = OriginOf(stage);
        var start = origin.Position - Vector3.UnitY;
        var directions = new Vector3[stage.CollectionEffectInstanceCount];
        for (var i = 0; i < directions.Length; i++)
        {
            _flying.Add(InstantiateAndNotify(template!, origin));
            // Each axis draws its own strength, so the copies spread out instead of sharing one
            // path.
            directions[i] = _dice.OnSphere() * new Vector3(Strength(), Strength(), Strength());
        }

        // Here elapsed is a share of the duration, not seconds: with 3 seconds, a frame of 0.03
        // adds 0.01. Squaring it makes the flight start slowly, so half the time gives a curve
        // share of 0.25. The end is found anew each frame because camera and HUD may move.
        for (var elapsed = 0f; elapsed < 1;)
        {
            var end = GetCollectionEndPosition();
            elapsed += Clock.SmoothDelta / CollectionEffectAnimationDuration;
            for (var i = 0; i < _flying.Count; i++)
                MoveTo(_flying[i].Transform, OnWay(start, end, directions[i], elapsed * elapsed));
            yield return null;
        }

        if (CollectionEffectReachedObjectResource.IsLoaded)
        {
            // Added only after the flight, as it has no direction of its own. The copies that flew
            // stay with it at the end point until StopFlight destroys them all.
            _flying.Add(InstantiateAndNotify((SceneObject)CollectionEffectReachedObjectResource.LoadedResource, origin));
            for (var left = ArrivalTime; left > 0; left -= Clock.Delta)
            {
                var end = GetCollectionEndPosition();
                _flying.ForEach(flying => flying.Transform.Position = end);
                yield return null;
            }
        }

        StopFlight();

        float Strength() => _dice.Range(stage.MinCollectionEffectTangentStrength, stage.MaxCollectionEffectTangentStrength);
    }

    void StopFlight()
    {
        StopRoutine(_flight);
        _flying.ForEach(static flying => Destroy(flying));
        _flying.Clear();
    }

    static void MoveTo(Transform flying, Vector3 place)
    {
        // The rotation comes first, because it looks along the step from the old position to the
        // new one.
        flying.Rotation = Turns.Look(place - flying.Position);
        flying.Position = place;
    }

    /// <summary>A smooth curve that leaves and arrives sideways.</summary>
    static Vector3 OnWay(Vector3 start, Vector3 end, Vector3 direction, float share)
    {
        // These are the outer points of a Catmull-Rom curve through start and end: share 0 gives
        // start, share 1 gives end. With a direction of 800 in Y, before lies 800 below start and
        // after 400 below end, so the path is bent upwards as it leaves and downwards as it
        // arrives.
        var (before, after) = (start - direction, end + direction * new Vector3(0.5f, -0.5f, 0.5f));
        return 0.5f * (2 * start + (end - before) * share + (2 * before - 5 * start + 4 * end - after) * share * share
            + (3 * start - before - 3 * end + after) * share * share * share);
    }

    /// <summary>Finds the resource's own place on the HUD, as far from the eye as the module; else above the middle of the view.</summary>
    Vector3 GetCollectionEndPosition()
    {
        var camera = CameraUtility.CurrentPrimaryCamera;
        if (camera == null)
            return Transform.Position;

        var depth = camera.WorldToViewport(Transform.Position).Z;
        var place = Module.ModuleData?.ResourceSpec is { } resource ? Hub.UIRegistry.GetFirstTransform(resource.Id) : null;
        return place == null ? camera.ViewportToWorld(new Vector3(0.5f, 1, depth)) : camera.ScreenToWorld(new Vector3(place.ScreenRect.Center, depth));
    }
}
