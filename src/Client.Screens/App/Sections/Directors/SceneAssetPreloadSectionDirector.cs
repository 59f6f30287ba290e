/*
 * Ties an optional scene asset to the life of a section. Its load counts into the section's
 * loading status and entry waits for it; activation makes an instance of it, and sleep or drop
 * destroys the instance and releases the asset. Preload starts the load early, the ready check
 * starts it when nothing has, and HandleSectionLoadFailure tries a failed one again.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Sections;

/// <summary>Shows an object of the scene behind its screen. The object exists only while the section is active.</summary>
public class SceneAssetPreloadSectionDirector : SectionDirectorLoadAndShow
{
    [Stored(Optional = true)] AssetBundleResource? _sceneAsset;

    protected SceneObject? _sceneInstance;

    /// <summary>
    /// Raised once _sceneInstance is set, before the camera gets the object's frame provider.
    /// Cleanup doesn't raise it.
    /// </summary>
    public HubEvent OnSceneInstanceSet;

    /// <summary>
    /// A reference that is set but empty counts as no asset. The attribute lets callers use
    /// _sceneAsset without a null check after this returned true.
    /// </summary>
    [MemberNotNullWhen(true, nameof(_sceneAsset))]
    bool HasSceneAsset => _sceneAsset is { IsEmpty: false };

    public override LoadingStatus GetLoadingStatus()
    {
        var screen = base.GetLoadingStatus();
        if (!HasSceneAsset || screen == LoadingStatus.Failed)
            return screen;
        // A failure on either side wins, and the base status passes only once the asset is loaded.
        // With the screen ready and the asset halfway, the answer is Loading.
        return _sceneAsset.HasFailed ? LoadingStatus.Failed : _sceneAsset.IsLoaded ? screen : LoadingStatus.Loading;
    }

    protected override void HandleSectionLoadFailure(SectionStatus status, SectionStorage storage)
    {
        if (HasSectionLoadFailed())
            return;

        base.HandleSectionLoadFailure(status, storage);
        // Only a failed asset is asked for again; one that is loaded or still loading is left
        // alone.
        if (HasSceneAsset && _sceneAsset.HasFailed)
            LoadSceneAsset(ResourceLoadPriority.Required);
    }

    protected override void Preload(SectionStatus status, SectionStorage storage)
    {
        base.Preload(status, storage);
        if (HasSceneAsset)
            LoadSceneAsset(ResourceLoadPriority.Preload);
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer))
            return false;
        if (!HasSceneAsset)
            return Say(CheckFeedback.Ignore, ref answer);

        // Covers an entry without a preload. A failed load isn't restarted here, as that belongs
        // to HandleSectionLoadFailure.
        if (!_sceneAsset.IsLoading && !_sceneAsset.IsLoaded && !_sceneAsset.HasFailed)
            LoadSceneAsset(ResourceLoadPriority.Required);
        return Say(_sceneAsset.IsLoaded ? CheckFeedback.Ok : CheckFeedback.NotOk, ref answer);
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (HasSceneAsset)
        {
            // The cast relies on the ready check, which answers Ok only when the asset is loaded.
            _sceneInstance = Instantiate((SceneObject)_sceneAsset.LoadedResource!);
            OnSceneInstanceSet.Raise();
            if (_sceneInstance.GetComponentInChildren<FrameProvider>() is { } provider)
                CameraController.CameraController.SetFrameProvider(provider, clearNextTransition: true);
        }

        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (base.OnSectionExitSleep(status, storage, ref answer))
            CleanUpSceneAsset();
        return Say(CheckFeedback.Ignore, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var done = base.OnSectionExitDrop(status, storage, ref answer);
        CleanUpSceneAsset();
        return done;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        // Stored before the base handles the exit, under the section's own id.
        storage.SetState(MySectionId, _context);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    void LoadSceneAsset(ResourceLoadPriority priority)
    {
        if (_sceneAsset == null)
            return;

        // Set before Load, so that the request already starts with this priority.
        _sceneAsset.PriorityOverride = priority;
        _sceneAsset.Load<SceneObject>(this);
    }

    void CleanUpSceneAsset()
    {
        // The instance goes before the asset it was made from is released.
        Destroy(_sceneInstance);
        _sceneInstance = null;
        if (HasSceneAsset)
            _sceneAsset.Release(true);
    }
}
