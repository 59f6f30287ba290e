using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Tools;

/// <summary>Shows ships as they lie in the bundles. The newest is the one to look at.</summary>
public class ShipPreviewLoader : Behaviour
{
    const string ShipPrefix = "prefab_ship";

    /// <summary>Shows ships that bring no view of their own.</summary>
    [Stored] OrbitFrameProvider _view;

    /// <summary>Assets that are on their way. Whoever goes on to the next ship wants none of them any more.</summary>
    readonly List<AssetBundleResource> _loading = [];

    public SceneObject? FocusedShip { get; private set; }

    /// <summary>The meshes of the ship to look at.</summary>
    public AssetLODStreaming? CurrentlyLoading { get; private set; }

    protected override void OnStarted() => StartRoutine(FocusNext());

    public void ReplaceShip(AssetDefinition ship)
    {
        _loading.Clear();
        foreach (var former in Transform.Children.ToList())
            Destroy(former.SceneObject);
        LoadShip(ship);
    }

    public void LoadShip(AssetDefinition ship) => LoadShipResource(ship.Resource);

    public void LoadShipResource(AssetBundleResource resource)
    {
        _loading.Add(resource);
        StartRoutine(Load(resource));
    }

    public void AddShipToScene(AssetBundleResource resource)
    {
        if (resource.LoadedResource is not Engine.SceneObject)
        {
            Debug.LogError("ShipLoader.AddShip - Failed to Load!");
            return;
        }

        var ship = AssetLODStreaming.Wrap(resource, Transform);
        ship.Name = $"{ShipPrefix}_{resource.LoadedAssetName}";
        SetFocusedShip(ship);
    }

    /// <param name="ship">None for the last one that came.</param>
    public void SetFocusedShip(SceneObject? ship)
    {
        if (ship == null)
            ship = Transform.Children.LastOrDefault(static child => child.SceneObject.Name.StartsWith(ShipPrefix, StringComparison.Ordinal))?.SceneObject;
        if (ship == FocusedShip)
            return;

        FocusedShip = ship;
        CurrentlyLoading = ship == null ? null : ship.GetComponentInChildren<AssetLODStreaming>();
        var view = ship == null ? null : ship.GetComponentInChildren<OrbitFrameProvider>();
        if (view == null)
            view = _view;
        if (view != null)
            Rig.SetFrameProvider(view, clearNextTransition: true);
    }

    IEnumerator FocusNext()
    {
        yield return null;
        SetFocusedShip(null);
    }

    IEnumerator Load(AssetBundleResource resource)
    {
        yield return WaitForLoadedResource.LoadAndWait(resource, SceneObject, bootStrapLoad: true);
        if (_loading.Remove(resource))
            AddShipToScene(resource);
    }
}
