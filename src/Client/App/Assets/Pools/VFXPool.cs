using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Utils;

/// <summary>
/// Keeps the effects that were shown last, so that the next of the same kind appears at once. Prepare one with
/// <see cref="RequestAndWait"/>, then take it with <see cref="GetAsset"/>.
/// </summary>
public partial class VFXPool : Behaviour
{
    public enum VFXPoolType
    {
        Default = -1, Ship = 0, Building = 1
    }

    readonly Dictionary<VFXPoolType, Jacuzzi> _pools = Enum.GetValues<VFXPoolType>().ToDictionary(type => type, _ => new Jacuzzi());
    SceneObject _holder = null!;

    public static VFXPool CreateVFXPool()
    {
        var pool = new SceneObject("VFXPool");
        pool.Transform.SetParent(Hub.HubGameObject.gameObject!.Transform);
        return pool.AddComponent<VFXPool>();
    }

    /// <summary>Ends without a prepared effect when all places are taken, or when the effect can't be loaded.</summary>
    public IEnumerator RequestAndWait(AssetBundleResource resource, VFXPoolType targetPool)
    {
        var pool = _pools[targetPool];
        if (pool.Reserve(resource.Guid) is not { } slot || slot.State == VFXState.Ready)
            yield break;

        var begun = slot.Since;
        Destroy(slot.PooledObject);
        slot.PooledObject = null;
        if (!resource.IsLoaded)
            yield return WaitForLoadedResource.LoadAndWait(resource, SceneObject, false);

        // After too long a wait the place is somebody else's.
        if (slot.State != VFXState.Loading || slot.Since != begun)
            yield break;

        if (resource.LoadedResource is SceneObject template && template != null)
        {
            slot.Prepare(Instantiate(template, _holder.Transform));
            yield break;
        }

        Debug.LogError("Lost the VFX");
        pool.Free(slot);
    }

    /// <summary>A prepared effect, still switched off; null when there is none.</summary>
    public SceneObject? GetAsset(AssetBundleResource resource, VFXPoolType targetPool) => _pools[targetPool].Take(resource.Guid);

    /// <summary>False for what isn't from here: end it yourself.</summary>
    public bool TryReturn(SceneObject instance)
    {
        foreach (var pool in _pools.Values)
        {
            if (pool.Find(instance) is not { } slot)
                continue;

            PutAway(pool, slot);
            return true;
        }

        return false;
    }

    protected override void OnCreated()
    {
        _holder = new SceneObject("VFX Holder");
        _holder.Transform.SetParent(Transform);
        _holder.SetActive(false);
    }

    protected override void OnUpdate()
    {
        foreach (var pool in _pools.Values)
        {
            while (pool.FindOver(Clock.Time) is { } slot)
                PutAway(pool, slot);
        }
    }

    void PutAway(Jacuzzi pool, PoolToken slot)
    {
        pool.Free(slot);
        if (slot.PooledObject == null)
            return;

        slot.PooledObject.SetActive(false);
        slot.PooledObject.Transform.SetParent(_holder.Transform);
    }
}
