using System.Linq;

namespace Vantro.Client.Utils;

/// <summary>Lists the loaded meshes of a model for others, while it is enabled.</summary>
public class AddAssetLODChildrenToRendererSet : AddChildrenToRendererSet
{
    protected override void Collect()
    {
        if (GetComponentInChildren<AssetLODStreaming>() is { } model)
            Add(model.LoadedMeshHolders.SelectMany(mesh => mesh.GetComponentsInChildren<Renderer>()));
    }
}
