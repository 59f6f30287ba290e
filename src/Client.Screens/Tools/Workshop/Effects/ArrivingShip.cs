/*
 * Loads a model in a routine begun at start, wraps it for streamed levels of detail and gives it
 * to the LODTransitionRunner on the same object. Until the routine has set the ship, the update
 * has nothing to fit.
 */
using System.Collections;

namespace Vantro.Client.Tools;

/// <summary>A ship that comes in by way of the <see cref="LODTransitionRunner"/> beside it.</summary>
public sealed class ArrivingShip : Behaviour
{
    [Stored] AssetBundleResource _model = new();
    [Stored] float _size = 1.7f;

    SceneObject? _ship;
    bool _isFitted;

    protected override void OnStarted() => StartRoutine(Load());

    protected override void OnUpdate()
    {
        // A try that fails leaves the flag down, so the next frame tries again; one success ends
        // it.
        if (_ship != null && !_isFitted)
            _isFitted = ShipFit.TryFit(_ship, _size);
    }

    IEnumerator Load()
    {
        yield return WaitForLoadedResource.LoadAndWait(_model, SceneObject, bootStrapLoad: true);
        _ship = AssetLODStreaming.Wrap(_model, Transform);
        if (GetComponent<AddAssetLODChildrenToRendererSet>() is { } list)
            _ship.GetComponent<AssetLODStreaming>()!.OnAssetsAreVisible += () => list.Enabled = true;
        GetComponent<LODTransitionRunner>()!.InitTransition(_ship, static _ => { });
    }
}
