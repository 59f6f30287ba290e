using System.Collections.Generic;

namespace Vantro.Client.Utils;

/// <summary>Says where a model's meshes and materials are, in each quality.</summary>
public partial class MeshQualityReferences : Behaviour
{
    /// <summary>Comes with the model and is shown until a mesh is loaded.</summary>
    [Stored(Optional = true)] SceneObject? _meshPlaceholder;

    /// <summary>Templates of the mesh, the coarsest first.</summary>
    [Stored] public List<AssetBundleResource> MeshQualities = new();
    [Stored] public List<MaterialLink> MeshMaterials = new();

    /// <summary>Simple shapes of the model, for what only has to know whether it is covered.</summary>
    [Stored] public List<AssetBundleResource> ShadowMeshes = new();

    public SceneObject? MeshPlaceholder { get => _meshPlaceholder; set => _meshPlaceholder = value; }
}
