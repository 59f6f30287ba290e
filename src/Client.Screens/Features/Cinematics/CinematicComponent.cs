using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Sections;

/// <summary>
/// Plays a storyboard while a section is open: a chest that is opened, a new ship. The section's director hands its phases on, and
/// hears when the storyboard is over.
/// </summary>
[System.Serializable]
public class CinematicComponent
{
    const int LogGroup = (int)OrvexLogGroups.Shop;

    // Buttons wait for it while a storyboard is on its way.
    const int BusyCategory = (int)GameEvents.SHOP_CINEMATIC_READY;
    const int UsualTimeout = -1;

    [Stored(Optional = true)] CinematicDirector? _cinematicDirector;

    Behaviour? _ownerBehaviour;
    object? _storyboardContext;
    string? _targetStoryboardId;
    string? _fallbackStoryboardId;
    StoryboardDefinition? _storyboardDefinition;
    SceneObject? _storyboardTemplate;

    /// <summary>The resource may be there a frame before its template is handed over.</summary>
    bool _isTemplateOnItsWay;
    GameEventCallback _onCompleteEventHandler = null!;

    /// <summary>Whether there is something to be played. What can't be loaded has no end either.</summary>
    public bool IsReady => Initialized && _cinematicDirector.Status == DirectorStatus.Ready;

    [MemberNotNullWhen(true, nameof(_cinematicDirector))]
    bool Initialized { get; set; }

    /// <summary>Makes it ready, once.</summary>
    /// <returns>False without a director for the storyboards; the section then runs without them.</returns>
    public bool Initialize(Behaviour ownerComponent, GameEventCallback onComplete)
    {
        if (_ownerBehaviour != null || ownerComponent == null)
            return false;

        (_ownerBehaviour, _onCompleteEventHandler) = (ownerComponent, onComplete);
        return Initialized = _cinematicDirector != null;
    }

    /// <summary>Takes effect with the next visit, which loads it.</summary>
    public void SetStoryboard(string? assetId, string? fallbackId, object? context) =>
        (_targetStoryboardId, _fallbackStoryboardId, _storyboardContext) = (assetId, fallbackId, context);

    /// <summary>Loads it ahead of the visit.</summary>
    public bool PreloadStoryboard(string? assetId, string? fallbackId)
    {
        SetStoryboard(assetId, fallbackId, null);
        return LoadCinematicStoryboardAsset(assetId, fallbackId);
    }

    public void ClearStoryboard() => SetStoryboard(null, null, null);

    public bool OnSectionExitCheckIfPreviousOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        Say(CheckFeedback.Ignore, ref answer);

    public bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!Initialized)
            return Say(CheckFeedback.Ignore, ref answer);
        if (LoadCinematicStoryboardAsset(_targetStoryboardId, _fallbackStoryboardId))
            return Say(CheckFeedback.Ok, ref answer);

        _storyboardDefinition = null;
        return Wait(ref answer);
    }

    public bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!Initialized || _storyboardDefinition?.IsValid() != true)
            return Say(CheckFeedback.Ignore, ref answer);
        if (_isTemplateOnItsWay || _cinematicDirector.Status == DirectorStatus.Loading)
            return Wait(ref answer);
        if (_cinematicDirector.Status == DirectorStatus.Ready)
            return Say(CheckFeedback.Ok, ref answer);
        if (_storyboardTemplate == null)
            return Say(CheckFeedback.Ignore, ref answer);

        _cinematicDirector.BindContext(_storyboardContext);
        _cinematicDirector.SpawnAndActivateStoryboard(_storyboardTemplate);
        GameEvents.CINEMATIC_FINISHED.Subscribe(_onCompleteEventHandler);
        return Wait(ref answer);
    }

    public bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!Initialized)
            return Say(CheckFeedback.Ignore, ref answer);
        _cinematicDirector.StartPlayback();
        return Say(CheckFeedback.Ok, ref answer);
    }

    /// <summary>The storyboard stays loaded for the next visit.</summary>
    public bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!Initialized)
            return Say(CheckFeedback.Ignore, ref answer);
        Stop(_cinematicDirector);
        return Say(CheckFeedback.Ok, ref answer);
    }

    public bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!Initialized || !_cinematicDirector.AnimatorIsAssigned)
            return Say(CheckFeedback.Ignore, ref answer);

        Stop(_cinematicDirector);
        _cinematicDirector.ClearStoryboard();
        _storyboardDefinition?.Release();
        (_storyboardDefinition, _storyboardTemplate, _isTemplateOnItsWay) = (null, null, false);
        return Say(CheckFeedback.SectionDropped, ref answer);
    }

    static bool Say(CheckFeedback feedback, ref CheckFeedback answer)
    {
        answer = feedback;
        return true;
    }

    static bool Wait(ref CheckFeedback answer)
    {
        answer = CheckFeedback.NotOk;
        return false;
    }

    void Stop(CinematicDirector director)
    {
        GameEvents.CINEMATIC_FINISHED.Unsubscribe(_onCompleteEventHandler);
        director.ResetStoryboard();
        director.StopPlayback();
        director.DeactivateActiveStoryboard();
        ScreenManager.FadeCameraToBlack(false, 0, false);
    }

    bool LoadCinematicStoryboardAsset(string? assetId, string? fallbackId)
    {
        if (string.IsNullOrEmpty(assetId))
        {
            Debug.LogErrorFormat(LogGroup, "[CHEST SCENE MANAGER] Cannot load storyboard asset as the asset ID is null or empty.");
            return false;
        }

        if (Hub.AssetBundles.AssetLookup.FindDefinitionWithFallbackID<StoryboardDefinition>(assetId, fallbackId ?? "") is not { } definition)
            return false;

        SemaphoreManager.RaiseSemaphore(BusyCategory, definition.GetHashCode(), UsualTimeout);
        if (ReferenceEquals(definition, _storyboardDefinition))
        {
            if (!_isTemplateOnItsWay)
                OnStoryboardLoaded(definition, _storyboardTemplate);
            return true;
        }

        _storyboardDefinition?.Release();
        (_storyboardDefinition, _storyboardTemplate, _isTemplateOnItsWay) = (definition, null, true);
        definition.Resource.GetLoadedResource<SceneObject>(_ownerBehaviour!, template => OnStoryboardLoaded(definition, template),
            _ => OnStoryboardLoaded(definition, null), _ownerBehaviour);
        return true;
    }

    // Another one may be wanted by now.
    void OnStoryboardLoaded(StoryboardDefinition definition, SceneObject? template)
    {
        if (ReferenceEquals(definition, _storyboardDefinition))
        {
            // One that couldn't be loaded is forgotten, so that the next visit tries again.
            if (template == null)
                definition.Release();
            (_storyboardDefinition, _storyboardTemplate, _isTemplateOnItsWay) = (template == null ? null : definition, template, false);
        }

        SemaphoreManager.ClearSemaphore(BusyCategory, definition.GetHashCode());
    }
}
