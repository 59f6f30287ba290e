using System.Linq;

namespace Vantro.Client.VFX;

/// <summary>Hangs an object onto a named part of the model, with which it moves from then on.</summary>
public sealed class FetchMeshesAndReparent : FetchMeshesAndExecute
{
    [Stored] string _targetChildName = "";
    [Stored] SceneObject _prefabInstance;

    protected override void PostProcessMeshes()
    {
        if (LoadedHolders.Select(holder => GameObjectUtils.FindRecursive(holder.Transform, _targetChildName)).FirstOrDefault(static part => part != null) is { } part)
            _prefabInstance.Transform.SetParent(part, false);
    }

    /// <summary>Ends the ship, too, which may hang far from here by now.</summary>
    protected override void OnDestroyed()
    {
        Destroy(_prefabInstance);
    }
}
