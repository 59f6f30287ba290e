using System;

namespace Vantro.Orvex.Ships;

/// <summary>Brings the model of a ship to a place that shows one at a time. Of several requests only the newest counts.</summary>
/// <param name="owner">Keeps the models loaded for as long as it is there.</param>
/// <param name="arrive">Gets each model to show, and nothing for an empty place.</param>
public sealed class ShipLoader(SceneObject owner, Action<SceneObject?> arrive)
{
    AssetBundleResource? _wanted;

    public void Request(AssetBundleResource? model)
    {
        if (ReferenceEquals(model, _wanted))
            return;

        _wanted = model;
        if (model == null)
            arrive(null);
        else
            ShipAssetSpawner.RequestShipMeshSpawn(model, OnLoaded, owner);
    }

    public void Stop()
    {
        if (_wanted != null)
            _wanted.DidCompleteLoadEvent -= OnLoaded;
        _wanted = null;
    }

    void OnLoaded(AssetBundleResource model)
    {
        model.DidCompleteLoadEvent -= OnLoaded;
        if (ReferenceEquals(model, _wanted))
            arrive(model.LoadedResource as SceneObject);
    }
}
