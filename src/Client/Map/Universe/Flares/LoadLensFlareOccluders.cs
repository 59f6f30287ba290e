using System;
using System.Collections;

namespace Vantro.Orvex.Universe;

/// <summary>Lets a model hide the flares of what is behind it. Only some sections have flares and large models before them.</summary>
public class LoadLensFlareOccluders : Behaviour
{
    /// <summary>Empty for everywhere.</summary>
    [Stored] SectionID[] _sectionWhitelist = [SectionID.ShipConstruction_Reveal, SectionID.Starbase_Exterior];

    protected override void OnStarted()
    {
        if (_sectionWhitelist.Length == 0 || Array.IndexOf(_sectionWhitelist, SectionManager.Current) >= 0)
            StartRoutine(AddColliders());
    }

    /// <summary>The simplest mesh of each hull does, once a worker has built it.</summary>
    IEnumerator AddColliders()
    {
        foreach (var renderer in GetComponentsInChildren<DetailRenderer>())
        {
            while (renderer != null && renderer.Meshes.Length == 0)
                yield return null;
            if (renderer != null)
                renderer.SceneObject.AddComponent<MeshCollider>().Mesh = renderer.Meshes[^1];
        }
    }
}
