/*
 * Spawn starts one Bring routine per piece, which waits, fetches the piece from the pool or by
 * loading its resource, and hands it to Place to be hung into the group or given back.
 * _assetsInLoad counts the routines under way; the last one sets Finished and raises
 * OnAllAssetSpawned. DeactivateGroup doesn't stop routines but raises Departures, which Bring
 * compares once its piece is there.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.SubAssets;

/// <summary>Brings the pieces, each in its own time, and takes them away again.</summary>
public partial class SubAssetSpawner
{
    readonly List<Routine> _assetLoadingCoroutines = [];
    int _assetsInLoad;

    /// <summary>There is no pool before the login, and pieces come from the package.</summary>
    static bool UsesPool => AssetBundleManager.Initialized && !QualityManager.Instance.IsLowMemoryDevice;

    /// <summary>Pieces go on coming while the model is hidden, or they would be missing later. Those from the pool end with the model.</summary>
    protected override void OnDestroyed() => _assetLoadingCoroutines.ForEach(Routines.Stop);

    void DeactivateGroup(SpawnGroupData group)
    {
        group.Departures++;
        // Copied to an array first, since returning or destroying a piece can change the children
        // being walked.
        foreach (var piece in group.group.Children.Select(static child => child.SceneObject).ToArray())
        {
            if (!Effects.TryReturn(piece))
                Destroy(piece);
        }

        group.group.SceneObject.SetActive(false);
    }

    void Spawn(SpawnGroupData group, SpawnData[] links)
    {
        group.group.SceneObject.SetActive(true);
        foreach (var link in links.Where(static link => !link.resource.IsEmpty))
        {
            _assetsInLoad++;
            _assetLoadingCoroutines.RemoveAll(static routine => routine.IsDone);
            _assetLoadingCoroutines.Add(Bring(group, link).RunApart());
        }
    }

    /// <summary>
    /// Serves a look that started nothing. While pieces are on their way, the last Bring sets the
    /// state instead.
    /// </summary>
    void FinishIfIdle()
    {
        if (_assetsInLoad == 0)
            ActiveState = States.Finished;
    }

    IEnumerator Bring(SpawnGroupData group, SpawnData link)
    {
        // Suppose it is 2 now. If the group goes and returns during the wait it is 3, so this
        // piece is dropped and the one from the newer Spawn stays.
        var departures = group.Departures;

        // The model itself comes first.
        while (GetComponent<AssetLODStreaming>() is { LoadingCompleted: false })
            yield return null;
        if (link.spawnDelay > 0)
            yield return link.spawnDelay;

        SceneObject? piece = null;
        if (UsesPool)
        {
            yield return Effects.RequestAndWait(link.resource, VFXPoolType);
            piece = Effects.GetAsset(link.resource, VFXPoolType);
        }
        else
        {
            yield return WaitForLoadedResource.LoadAndWait(link.resource, SceneObject, bootStrapLoad: !AssetBundleManager.Initialized);
            if (link.resource.LoadedResource is SceneObject template)
                piece = Instantiate(template);
        }

        // A piece that couldn't be had is null, yet the count below still falls, or the spawner
        // would never finish.
        if (piece != null)
            Place(group, link, piece, group.Departures == departures);
        if (--_assetsInLoad > 0)
            yield break;

        ActiveState = States.Finished;
        OnAllAssetSpawned.Raise();
    }

    void Place(SpawnGroupData group, SpawnData link, SceneObject piece, bool isWanted)
    {
        // The device may have changed meanwhile.
        if (!isWanted || !Validate(link))
        {
            if (!Effects.TryReturn(piece))
                Destroy(piece);
            return;
        }

        var place = piece.Transform;
        place.SetParent(group.group, false);
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (link.localPosition, link.localRotation, link.localScale);
        GameObjectUtils.SetLayerRecursive(piece, group.group.SceneObject.Layer);
        // Woken last, when it already has its place, size and layer.
        piece.SetActive(true);
        OnAssetSpawned.Raise(this, piece);
    }
}
