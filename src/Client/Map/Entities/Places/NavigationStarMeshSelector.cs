using System;

namespace Vantro.Orvex.Navigation;

/// <summary>Shows the meshes of a star's rank.</summary>
public class NavigationStarMeshSelector : AbstractMeshSelector<NavigationStarMeshSelector.StarMesh, GalaxyNodePriority>
{
    /// <summary>Changes nothing for a rank without meshes.</summary>
    public void Select(GalaxyNodePriority priority)
    {
        if (_objectLookup.TryGetValue(KeyOf(priority), out var meshes))
            SetActiveMesh(meshes);
    }

    [Serializable]
    public class StarMesh : AbstractEntityMesh<GalaxyNodePriority>;
}
