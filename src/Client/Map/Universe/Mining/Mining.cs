using System.Collections.Generic;
using Vantro.Client.AssetBundles;
using Vantro.Engine;

namespace Vantro.Orvex.Universe;

/// <summary>What is seen of a mine: rocks or gas, and a shine for as long as there is something to gather.</summary>
public class Mining : BuildingBlock
{
    static readonly int DiffuseTextureId = NameHash.Of("_DiffuseTexture");
    static readonly int NormalMapId = NameHash.Of("_NormalMap");

    [Stored(Optional = true)] public Transform? asteroidTrans;
    [Stored(Optional = true)] public Transform? gasTrans;
    [Stored(Optional = true)] public SceneObject? FullMineVFX;
    [Stored] AssetBundleResource surfaceMap = new();
    [Stored] AssetBundleResource surfaceNormalMap = new();

    List<MeshRenderer> asteroidRenderers = new();

    public override BuildingBlockTag MainTag => BuildingBlockTag.Mining;

    public override List<(AssetBundleResource Resource, bool DeferLoad)> GetAssetBundleResourceList()
    {
        var list = base.GetAssetBundleResourceList();
        AddResourceToLoad(list, surfaceMap);
        AddResourceToLoad(list, surfaceNormalMap);
        return list;
    }

    public void SetMineState(bool hasResource)
    {
        if (FullMineVFX != null)
            FullMineVFX.SetActive(hasResource);
    }

    protected override void Setup()
    {
        base.Setup();
        if (asteroidTrans != null)
            asteroidRenderers = asteroidTrans.SceneObject.GetComponentsInChildren<MeshRenderer>(includeInactive: true);
    }

    protected override void OnBlockLateUpdate()
    {
        base.OnBlockLateUpdate();
        var (surface, normals) = (UseTex(surfaceMap), UseTex(surfaceNormalMap));
        foreach (var rock in asteroidRenderers)
        {
            // The values belong to the renderer, so that all rocks keep one material and one draw call.
            if (surface != null)
                rock.Values.SetTexture(DiffuseTextureId, surface);
            if (normals != null)
                rock.Values.SetTexture(NormalMapId, normals);
        }

        hasUpdatedOnce = hasLateUpdatedOnce = true;
    }
}
