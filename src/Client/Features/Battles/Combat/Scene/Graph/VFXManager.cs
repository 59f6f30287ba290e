/*
 * Shows pooled battle effects for a limited time, and switches the engines of ships and the
 * behaviour trees. PreFillPool loads an asset and fills the pool with it; InstantiatePrefab starts
 * a routine that waits for a free copy, places it and gives it back after its life. No copy is
 * made on demand, so an asset has to be pooled before its effects can appear. The engine methods
 * post one game event per ship, spread over frames.
 */
using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.VFX;

/// <summary>Places the short effects of a replayed battle, and belongs to the graphs that ask for them.</summary>
public class VFXManager : Behaviour
{
    const int Spread = 4;

    [Stored] SimpleGameObjectPool pool;
    [Stored] GraphOwner _vfxAgent;
    [Stored] GraphOwner _battleAudioAgent;

    /// <summary>
    /// ManagePrefab returns a copy only if it can still take it out of this set; TakeBack empties
    /// the set after returning all that it holds.
    /// </summary>
    readonly HashSet<SceneObject> _shown = new();

    /// <summary>The last one that the graphs heard of.</summary>
    public AttackData? lastAttackData { get; set; }

    public void PreFillPool(string assetPath, int count, Action<string> callback) => StartRoutine(FillPool(assetPath, count, callback));

    /// <summary>Takes a copy that rests, or waits for one.</summary>
    public void InstantiatePrefab(string assetPath, Transform parent, float lifeTimeSeconds, float creationDelay)
    {
        if (parent == null)
            Debug.LogError("VFXManger: InstantiatePrefab : Parent is null now");
        else if (string.IsNullOrEmpty(assetPath))
            Debug.LogError("VFXManger: InstantiatePrefab : assetPath is empty!");
        else
            StartRoutine(ManagePrefab(assetPath, parent, lifeTimeSeconds, creationDelay));
    }

    /// <summary>Takes all effects back that are shown, before the ships go on which they lie.</summary>
    public void TakeBack()
    {
        foreach (var copy in _shown)
            pool.ReturnAsset(copy);
        _shown.Clear();
    }

    public void StartEngines(IList<CombatShip> enemyFleet, IList<CombatShip> playerFleet) => StartRoutine(SwitchEngines(enemyFleet, playerFleet, true, false));

    public void StopEnginesThenBehaviourTrees(IList<CombatShip> enemyFleet, IList<CombatShip> playerFleet, bool stopBehaviourTrees) =>
        StartRoutine(SwitchEngines(enemyFleet, playerFleet, false, stopBehaviourTrees));

    public void StopBehaviourTrees()
    {
        _vfxAgent.StopGraph();
        _battleAudioAgent.StopGraph();
    }

    protected override void OnDestroyed()
    {
        pool.ClearAllPooling();
    }

    /// <summary>Fills it, even before any server is known.</summary>
    IEnumerator FillPool(string assetPath, int count, Action<string> callback)
    {
        var resource = AssetBundleResource.GenerateAssetBundleResource(assetPath);
        yield return WaitForLoadedResource.LoadAndWait(resource, SceneObject, bootStrapLoad: true);
        pool.PrePoolAsset(assetPath, resource, count, Spread, callback);
    }

    IEnumerator ManagePrefab(string assetPath, Transform parent, float lifeTimeSeconds, float creationDelay)
    {
        if (creationDelay > 0)
            yield return creationDelay;
        // Looks once a frame for a free copy, for as long as the parent lives. This lets an effect
        // be asked for while its pool is still being filled.
        while (parent != null && pool.GetPoolCount(assetPath) < 1)
            yield return null;
        // The parent may have been destroyed during either wait, and then there is nowhere to show
        // the effect.
        if (parent == null)
            yield break;

        var copy = pool.GetAsset(assetPath, parent);
        if (copy == null)
            yield break;
        copy.Transform.LocalPosition = default;
        // The last use has left the animation at its end.
        copy.GetComponent<Animator>().OrNull()?.Rebind();
        // Entered before the wait, so that TakeBack can reach the copy while it is shown.
        _shown.Add(copy);
        yield return lifeTimeSeconds;
        // A copy no longer in the set has already been returned. The null test covers one that was
        // destroyed while it was shown, perhaps along with its parent.
        if (_shown.Remove(copy) && copy != null)
            pool.ReturnAsset(copy);
    }

    IEnumerator SwitchEngines(IList<CombatShip> enemyFleet, IList<CombatShip> playerFleet, bool start, bool stopBehaviourTrees)
    {
        if (start)
            yield return null;
        // The two fleets start a frame apart, and neither routine is waited for, so they overlap
        // when the enemy fleet has several ships.
        StartRoutine(EnginesAudio(enemyFleet, start));
        yield return null;
        StartRoutine(EnginesAudio(playerFleet, start));
        if (!stopBehaviourTrees)
            yield break;
        yield return null;
        StopBehaviourTrees();
    }

    static IEnumerator EnginesAudio(IList<CombatShip> ships, bool start)
    {
        // A missing fleet counts as empty, and a missing ship is passed over without costing a
        // frame. Three ships get their events in three successive frames.
        foreach (var ship in ships ?? [])
        {
            if (ship == null)
                continue;
            (start ? GameEvents.SHIP_START_ENGINE : GameEvents.SHIP_STOP_ENGINE).Post(new ShipEffectsData { CombatShip = ship, EnginesShouldBeOn = start });
            yield return null;
        }
    }
}
