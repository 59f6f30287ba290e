/*
 * Decides when the loader's sounds come and go. They come at the start, with the game session or
 * on entering a listed section, each time through LoadAll. They go on leaving for a section that
 * is not listed, on destruction or when a caller asks, each time through Unregister. The link
 * between both sides is _loaded, which names the sounds to take away.
 */
using System;
using System.Collections;

public partial class FabricPrefabLoader
{
    bool FollowsSections => _audioSubType == AudioSubType.SectionSpecificAudio;
    bool IsIdle => !_loadedAllStarted && !_loadedAllFinished;

    /// <summary>Takes the sounds away, and says so in every case.</summary>
    public void UnloadEachFabricAsset(Action? callback)
    {
        // A routine needs an active object; on an inactive one the work is done at once, so that
        // the callback still comes.
        if (IsActiveAndEnabled)
        {
            StartRoutine(UnloadFabricAssetsCoroutine(callback));
            return;
        }

        Unregister();
        callback?.Invoke();
    }

    /// <summary>
    /// Has to be set before any sound is loaded: registering, finding the group and unregistering
    /// all use this path.
    /// </summary>
    protected override void OnCreated() => _fabricManagerHierarchyPath = GroupOf(_audioSubType);

    protected override void OnEnabled()
    {
        if (!FollowsSections)
            return;

        Hear(ref Sections.OnEnterSection, OnEnterSection);
        Hear(ref Sections.OnLeaveSection, OnLeaveSection);
        // The section may have been entered before this object was enabled, and that event does
        // not come again.
        LoadOnSectionMatch(Sections.CurrentSection);
    }

    protected override void OnStarted()
    {
        if (_loadAllOnStart)
            LoadAll(null);
        else if (_loadAllOnAssetIndexesInitialized)
            LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
    }

    protected override void OnDestroyed()
    {
        _callback = null;
        UnloadFabricAssets(true);
    }

    void OnGameSessionStarted()
    {
        // Listens for one session start only.
        LifecycleManagerEvents.GameSessionStartedEvent -= OnGameSessionStarted;
        // A loader that follows sections waits for its section; if that was entered before the
        // session started, _sectionIDMatched remembers it.
        if (IsIdle && (!FollowsSections || _sectionIDMatched))
            LoadAll(null);
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated)
            LoadOnSectionMatch(status.CurrentSection);
        return CheckFeedback.Ignore;
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        // Sounds stay on the way between two listed sections: with A and B listed, going from A to
        // B keeps them, going from A to C unloads them.
        if (phase == SectionLeavePhases._02_Deactivate && !IsASectionThisAudioShouldBeLoadedIn(status.NextSection))
            UnloadFabricAssets(true);
        return CheckFeedback.Ignore;
    }

    void LoadOnSectionMatch(SectionID section)
    {
        _sectionIDMatched = IsASectionThisAudioShouldBeLoadedIn(section);
        if (_sectionIDMatched && IsIdle)
            LoadAll(null);
    }

    void UnloadFabricAssets(bool resetResourceListLoader)
    {
        // An emptied list is filled again by the next LoadAll, which adds resources only when
        // there are none.
        if (resetResourceListLoader && _resourceListLoader != null)
            _resourceListLoader.ClearResources();
        Unregister();
        (_loadedAllStarted, _loadedAllFinished) = (false, false);
    }

    IEnumerator UnloadFabricAssetsCoroutine(Action? callback)
    {
        if (Group == null)
            Debug.LogError("_fabricManager sub component not found");
        yield return null;
        Unregister();
        callback?.Invoke();
    }

    void Unregister()
    {
        foreach (var sound in _loaded)
        {
            // A sound that is already destroyed, or has no manager left, is passed over but still
            // leaves the list below.
            if (sound == null || Audio.OrNull() is not { } manager)
                continue;
            // Samples are given back first, while the component that holds them is still there.
            if (_unloadPreloadedAudio)
                sound.GetComponent<AudioComponent>()?.UnloadAudio();
            // The key is the group, an underscore and the object's name: a battle sound named Boom
            // gives FabricEventManager_BattleGroupComponent_Boom. Renaming a loaded sound would
            // break the match.
            manager.UnloadAsset($"{_fabricManagerHierarchyPath}_{sound.Name}");
        }

        _loaded.Clear();
    }
}
