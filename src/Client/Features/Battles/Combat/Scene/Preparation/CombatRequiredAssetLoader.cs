/*
 * Starts the effect graphs from the loaded bundles, collects what their rehearsals ask for and
 * loads just that. OnRequiredAssetsLoaded has to come before the Prepare methods, since these run
 * nodes of the started graphs. Each sound or pooled shot restarts a short wait, and when one runs
 * out undisturbed, that kind of request is taken as complete. Ships are ready after two loads in a
 * row, weapons when both their sounds and their pools are done, in either order. Both preparations
 * use the same audio graph and its PoolModeActive variable.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Combat;

/// <summary>
/// Gets a replayed battle ready: its graphs rehearse each ship and each weapon, and only the sounds and shots that they ask for are loaded. Serves
/// one scene.
/// </summary>
public partial class CombatRequiredAssetLoader : Behaviour, IRequiredSceneAssets
{
    [Stored] AssetBundleResourceListLoader _ui;

    /// <summary>The first of each list is the graph.</summary>
    [Stored] AssetBundleResourceListLoader _audioTreeAssets;
    [Stored] AssetBundleResourceListLoader _vfxTreeAssets;
    [Stored] GraphOwner _vfxTree;
    [Stored] GraphOwner _audioTree;
    [Stored] FabricPrefabLoader _shipAudioLoader;
    [Stored] FabricPrefabLoader _weaponAudioLoader;
    [Stored] FabricPrefabLoader _officerAudioLoader;
    [Stored] MissileManager _missleManager;

    /// <summary>
    /// How often each sound was raised in the rehearsals, by event name; LoadSublist gets it as it
    /// stands when the wait ends.
    /// </summary>
    readonly Dictionary<string, int> _shipFabricEventUsageCounts = new();
    readonly Dictionary<string, int> _weaponFabricEventUsageCounts = new();
    /// <summary>
    /// Shots by weapon ID, replaced as a whole by PrepareWeaponAudioAndEffects.
    /// </summary>
    Dictionary<long, int> _weaponsUsageCounts = new();
    Action? _prepareWeaponAudioAndEffectsComplete;
    Action? _prepareShipAudioAndEffectsComplete;
    bool _finishedPoolingWeapons;
    bool _weaponAudioLoaded;
    /// <summary>
    /// Pools that were asked for and have not yet been reported by PooledAsset.
    /// </summary>
    int _remainingPoolRequests;
    Routine? _waitForPooling;
    Routine? _waitForFinishedShipAudioRecording;
    Routine? _waitForFinishedWeaponAudioRecording;

    public List<AssetBundleResource> GetRequiredAssetBundleResources() => [.. _audioTreeAssets.Resources, .. _vfxTreeAssets.Resources, .. _ui.Resources];

    public List<AssetBundleResource>? GetSecondaryAssetBundleResources() => null;

    /// <summary>Lets both graphs run.</summary>
    public void OnRequiredAssetsLoaded(List<AssetBundleResource> resources)
    {
        StartTree(_audioTree, _audioTreeAssets,
            "CombatRequiredAssetLoader::OnRequiredAssetsLoaded rootAudio not loaded. Double check asset resource included in load list");
        StartTree(_vfxTree, _vfxTreeAssets,
            "CombatRequiredAssetLoader::OnRequiredAssetsLoaded rootVFX not loaded. . Double check asset resource included in load list");

        void StartTree(GraphOwner owner, AssetBundleResourceListLoader assets, string error)
        {
            // The graph is found by its Guid, as the loaded list holds the resources of all the
            // loaders. An empty list or a missing Guid ends here without a message; the error is
            // only for a resource that was found but holds no BehaviourGraph.
            if (assets.Resources.FirstOrDefault() is not { } first || resources.Find(resource => resource.Guid == first.Guid) is not { } loaded)
                return;

            owner.Graph = loaded.LoadedResource as BehaviourGraph;
            if (owner.Graph == null)
                Debug.LogError(error);
            else
                owner.StartGraph();
        }
    }

    /// <summary>A shot that has a projectile needs as many of these as the battle fires.</summary>
    public void RecordMissileAssetUsed(long weaponId, string assetPath)
    {
        // Counted before the request, so an answer that comes during the call can't take the
        // number below zero.
        _remainingPoolRequests++;
        // A weapon that fires 12 times gets 12, one that isn't in the counts gets 1.
        _missleManager.PreFillPool(assetPath, Math.Max(1, _weaponsUsageCounts.GetValueOrDefault(weaponId)), PooledAsset);
    }

    public void PooledAsset(string poolAssetName)
    {
        _remainingPoolRequests--;
        Restart(ref _waitForPooling, WaitForPooling());
    }

    /// <summary>All shots are there.</summary>
    public void FinishedPoolingWeaponVFX()
    {
        // Both WaitForWeaponAudio and WaitForPooling can get here, but only the first call has an
        // effect.
        if (_finishedPoolingWeapons)
            return;

        // Removes the made-up shot of the last rehearsal.
        _vfxTree.Blackboard.SetValue<AttackData>(BattleBehaviourTreeConsts.LastAttackData, null);
        _vfxTree.Blackboard.SetValue(BattleBehaviourTreeConsts.PoolModeActive, false);
        _missleManager.FillPoolMode = false;
        _finishedPoolingWeapons = true;
        TellIfWeaponsAreReady();
    }

    void RecordShipFabricEventRaised(string eventName)
    {
        Count(_shipFabricEventUsageCounts, eventName);
        // Each sound begins the two frames anew, so the recording lasts as long as sounds keep
        // following closely.
        Restart(ref _waitForFinishedShipAudioRecording, WaitForShipAudio());
    }

    void RecordWeaponFabricEventRaised(string eventName)
    {
        Count(_weaponFabricEventUsageCounts, eventName);
        Restart(ref _waitForFinishedWeaponAudioRecording, WaitForWeaponAudio());
    }

    static void Count(Dictionary<string, int> counts, string eventName) => counts[eventName] = counts.GetValueOrDefault(eventName) + 1;

    /// <summary>
    /// Works on the field itself, so that the next call stops the routine started here and only one
    /// wait of a kind is running.
    /// </summary>
    void Restart(ref Routine? routine, IEnumerator steps)
    {
        StopRoutine(routine);
        routine = StartRoutine(steps);
    }

    /// <summary>Ends two frames after the last sound that was asked for.</summary>
    IEnumerator WaitForShipAudio()
    {
        yield return null;
        yield return null;
        // Recording ends before the loading begins, so the counts no longer change while they are
        // loaded.
        _audioTree.Blackboard.SetValue(BattleBehaviourTreeConsts.PoolModeActive, false);
        FabricTreePoolEvents.OnFabricEventRaised -= RecordShipFabricEventRaised;
        // The officer sounds are loaded only after those of the ships, and the callback follows
        // both.
        _shipAudioLoader.LoadSublist(_shipFabricEventUsageCounts, _ => _officerAudioLoader.LoadSublist(OfficerSounds, _ => Tell(ref _prepareShipAudioAndEffectsComplete)));
    }

    IEnumerator WaitForWeaponAudio()
    {
        yield return null;
        yield return null;
        _audioTree.Blackboard.SetValue(BattleBehaviourTreeConsts.PoolModeActive, false);
        FabricTreePoolEvents.OnFabricEventRaised -= RecordWeaponFabricEventRaised;

        // A battle without projectiles waits for none.
        if (_remainingPoolRequests <= 0)
            FinishedPoolingWeaponVFX();
        _weaponAudioLoader.LoadSublist(_weaponFabricEventUsageCounts, _ =>
        {
            _weaponAudioLoaded = true;
            TellIfWeaponsAreReady();
        });
    }

    IEnumerator WaitForPooling()
    {
        yield return null;
        yield return null;
        // With three pools asked for and two reported, one is left and the wait gives up. The
        // third report starts it again, and then it goes through.
        if (_remainingPoolRequests > 0)
            yield break;
        yield return null;
        FinishedPoolingWeaponVFX();
    }

    void TellIfWeaponsAreReady()
    {
        // Called at the end of the pooling and of the sound loading; whichever is later passes the
        // test.
        if (_finishedPoolingWeapons && _weaponAudioLoaded)
            Tell(ref _prepareWeaponAudioAndEffectsComplete);
    }

    static void Tell(ref Action? callback)
    {
        // The field is emptied before the call, so a second Tell does nothing, and a callback that
        // starts another preparation doesn't lose the one it has just stored.
        var told = callback;
        callback = null;
        told?.Invoke();
    }
}
