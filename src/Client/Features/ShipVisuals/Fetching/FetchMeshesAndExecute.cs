using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.VFX;

/// <summary>An effect on the meshes of the model that it was placed under. It begins when they are there.</summary>
public abstract class FetchMeshesAndExecute : Behaviour
{
    /// <summary>What the last fetch has found.</summary>
    protected readonly List<Renderer> _meshFilters = new();

    /// <summary>Null while disabled, and for models that have their meshes from the start.</summary>
    protected AssetLODStreaming? _lods;

    Routine? _fetching;

    /// <summary>What holds the model's meshes.</summary>
    protected IEnumerable<SceneObject> LoadedHolders =>
        _lods is { LoadedMeshHolders: { Count: > 0 } holders } ? holders : Ship == null ? [] : [Ship.SceneObject];

    /// <summary>Among a ship's own effects it lies deeper.</summary>
    Transform? Ship => GetComponentInParent<ShipFxHandle>() is { } handle ? handle.Transform.Parent : Transform.Parent;

    protected override void OnEnabled() => _fetching = StartRoutine(FetchLods());

    protected override void OnDisabled()
    {
        StopRoutine(_fetching);
        _lods = null;
    }

    /// <summary>The meshes are new.</summary>
    protected virtual void PostProcessMeshes()
    {
    }

    void FetchMeshes()
    {
        if (_lods != null)
            _lods.OnAssetsAreVisible -= FetchMeshes;
        _meshFilters.Clear();
        _meshFilters.AddRange(LoadedHolders.SelectMany(holder => holder.GetComponentsInChildren<Renderer>()).Where(mesh => !mesh.Transform.IsChildOf(Transform)));
        PostProcessMeshes();
    }

    IEnumerator FetchLods()
    {
        // The model may just be moving in.
        yield return null;
        yield return null;
        _lods = GetComponentInParent<AssetLODStreaming>();
        if (_lods == null || _lods.LoadingCompleted)
            FetchMeshes();
        else
            Hear(ref _lods.OnAssetsAreVisible, FetchMeshes);
    }
}
