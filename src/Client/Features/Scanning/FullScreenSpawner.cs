/*
 * Loads the model for a target from an asset bundle, scales it to a fixed size and lets ships
 * glide into place. Load drops the former model, Choose picks the resource, and OnLoaded creates
 * the model once the bundle is there; OnUpdate then moves it until _arrival reaches 1.
 * ReleaseResources clears model, resource and target together, and also runs when the object is
 * destroyed.
 */
#nullable enable
using System;
using System.Numerics;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.Cosmetics;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Combat;

/// <summary>Shows the model of a target, always as large. A ship flies in.</summary>
public class FullScreenSpawner : Behaviour
{
    const long PlaceholderShip = 23;
    const long NoSkin = -1;
    const float ArrivalTime = 0.9f;

    [Stored] AssetBundleResource _starbaseResource = new();
    [Stored] AssetBundleResource _allianceStarbaseResource = new();

    /// <summary>What the largest of its measures becomes.</summary>
    [Stored] float _size = 10;

    /// <summary>How far behind its place a ship begins.</summary>
    [Stored] float _runUp = 14;

    AssetBundleResource? _resource;
    SceneObject? _gameObject;
    TargetData? _shown;
    float _arrival;

    protected override void OnUpdate()
    {
        if (_gameObject == null || _arrival >= 1)
            return;

        _arrival = Math.Min(1, _arrival + Clock.Delta / ArrivalTime);
        // The cube makes the ship slow down towards its place: with a run-up of 14 it is 14 behind
        // at 0, 1.75 at one half and 0 at 1.
        _gameObject.Transform.LocalPosition = new Vector3(0, 0, -_runUp * MathF.Pow(1 - _arrival, 3));
    }

    protected override void OnDestroyed() => ReleaseResources();

    public void Load(TargetData? data)
    {
        if (data != null && data == _shown && _gameObject != null)
            return;

        ReleaseResources();
        if (data is { TargetLost: true })
            return;

        _shown = data;
        _resource = Choose(data);
        if (_resource == null)
            return;

        _resource.DidCompleteLoadEvent += OnLoaded;
        _resource.Load<SceneObject>(this);
        // A resource that was loaded before may not raise the event, so it is taken here. OnLoaded
        // does nothing when the model exists already.
        if (_resource is { IsLoaded: true } && _gameObject == null)
            OnLoaded(_resource);
    }

    public void ReleaseResources()
    {
        if (_gameObject != null)
            Destroy(_gameObject);
        if (_resource != null)
            _resource.DidCompleteLoadEvent -= OnLoaded;
        (_gameObject, _resource, _shown) = (null, null, null);
    }

    AssetBundleResource? Choose(TargetData? data)
    {
        if (data is { IsStarbase: true })
            return _starbaseResource;
        if (data is { IsAllianceStarbase: true })
            return _allianceStarbaseResource;

        // A fleet whose ship isn't found goes straight to the placeholder; the hull is asked only
        // when there is no fleet. No data at all gives the placeholder, too.
        AssetBundleResource? resource = null;
        if (data?.FleetDeployedData is { } fleet ? ShipCosmeticsUtils.TryGetShipResource(fleet, out resource)
            : data?.Hull?.IdRefs is { } refs && ShipCosmeticsUtils.TryGetShipResource(refs.ArtId, NoSkin, out resource))
            return resource;
        return Hub.AssetBundles.AssetLookup.FindDefinition<Ships.ShipDefinition>(PlaceholderShip)?.Resource;
    }

    void OnLoaded(AssetBundleResource resource)
    {
        resource.DidCompleteLoadEvent -= OnLoaded;
        if (_gameObject != null || resource != _resource)
            return;

        _gameObject = Instantiate((SceneObject)resource.LoadedResource, Transform);
        Fit(_gameObject);
        _arrival = _shown is { IsStarbase: true } or { IsAllianceStarbase: true } ? 1 : 0;
        // Puts the ship near its start at once, so that it isn't seen in its final place for a
        // frame.
        OnUpdate();
    }

    /// <summary>Measured without its turn.</summary>
    void Fit(SceneObject model)
    {
        var largest = 0f;
        foreach (var renderer in model.GetComponentsInChildren<MeshRenderer>())
        {
            var size = renderer.Bounds.Size;
            largest = Math.Max(largest, Math.Max(size.X, Math.Max(size.Y, size.Z)));
        }

        // A largest side of 5 with _size 10 doubles the scale. When nothing measurable was found
        // the scale stays, which also avoids a division by zero.
        if (largest > 0)
            model.Transform.LocalScale *= _size / largest;
    }
}
