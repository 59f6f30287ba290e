using System.Linq;

namespace Vantro.Client.Sections;

/// <summary>Brings the scene that the next section lives in, and holds the change until it is there.</summary>
public class SectionSceneChangeController : MonoSingleton<SectionSceneChangeController>
{
    const int MaxRetries = 3;

    static SectionSceneChangeController _instance = null!;

    [Stored(Optional = true)] SectionSceneChangeSetting _sectionSceneChangeSetting = null!;

    [Stored] MessageBoxContext _errorMessageBoxContext;

    SceneChangeRequest? _request;
    bool _sceneLoadOngoing;
    int _failures;

    static SceneTransition Transition => Hub.SceneTransition;
    static SectionManager Sections => Hub.SectionManager;
    static UIElements Elements => Hub.UI;

    protected override void Initialize()
    {
        _instance = this;
        if (_sectionSceneChangeSetting == null)
            _sectionSceneChangeSetting = SettingsAsset.Create<SectionSceneChangeSetting>();
    }

    public void SetupEventHandlers()
    {
        Scenes.FindAll<SectionScene>(includeInactive: true).ForEach(_sectionSceneChangeSetting.Add);
        SceneTransitionManagerEvents.OnSceneStartLoad += OnSceneStartLoad;
        SceneTransitionManagerEvents.OnSceneEndLoad += OnSceneEndLoad;
        SceneTransitionManagerEvents.OnSceneChangeError += OnSceneChangeError;
        Sections.OnEnterSection += OnEnterSection;
    }

    public CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        switch (phase)
        {
            case SectionEnterPhases._01_PrepareSectionActivation:
                _sceneLoadOngoing = false;
                _failures = 0;
                _request = RequestFor(status, storage.LastTriggerArgs as SceneArgs);
                return _request == null ? CheckFeedback.Ignore : OfferRequest();
            case SectionEnterPhases._02_CheckIfAllReadyForActivation:
                return _request == null ? CheckFeedback.Ok : OfferRequest();
            default:
                return CheckFeedback.Ignore;
        }
    }

    public void OnSceneStartLoad(SceneChangeRequest request)
    {
        if (request.Equals(_request))
            _sceneLoadOngoing = true;
    }

    public void OnSceneEndLoad(SceneChangeRequest request)
    {
        if (!request.Equals(_request))
            return;

        _sceneLoadOngoing = false;
        _request = null;
    }

    /// <summary>Tries again a few times, then leaves the player the choice of a new start.</summary>
    void OnSceneChangeError(string error)
    {
        if (_request == null || !_request.Equals(Transition.Manager.CurrentRequest))
            return;

        _sceneLoadOngoing = ++_failures > MaxRetries;
        if (!_sceneLoadOngoing)
            return;

        _errorMessageBoxContext.OnSelection = SectionDirectorBase.OnResetSelected;
        _errorMessageBoxContext.ShowInTurn();
    }

    SceneChangeRequest? RequestFor(SectionStatus status, SceneArgs? args)
    {
        string? sceneName = null;
        if (!_sectionSceneChangeSetting.DoesSectionNeedSceneChange(status.NextSection, ref sceneName))
            return null;

        if (Elements.LoadingManager != null)
            Elements.LoadingManager.SetLoadingScreen(status, TransitionType.SceneLoad, TransitionMessagingType.Default);

        return new SceneChangeRequest
        {
            ChangeType = SceneTransitionManager.ChangeType.ADDITIVE_ASYNC,
            SceneName = sceneName ?? "",
            SceneArgs = args,
            UnloadPreviousBehaviour = WhatToUnload(status)
        };
    }

    /// <summary>The queue may be busy, so the request is offered until it is taken. The player doesn't see the old scene go.</summary>
    CheckFeedback OfferRequest()
    {
        var isCovered = Elements.LoadingManager == null || Elements.LoadingManager.IsCovering;
        _sceneLoadOngoing = _sceneLoadOngoing || isCovered && Transition.Manager.ChangeScene(_request);
        return CheckFeedback.NotOk;
    }

    UnoadPreviousSceneData WhatToUnload(SectionStatus status)
    {
        if (status.CurrentSection != SectionID.AppInit && status.NextSection == SectionID.Login)
            return new UnoadPreviousSceneData { UnloadAll = true };

        var structure = Transition.Manager.SceneStructure;
        return new UnoadPreviousSceneData
        {
            ScenesToKeep = [structure.BaseSceneName, .. structure.AdditiveScenesNames.Where(StaysLoaded)]
        };
    }

    bool StaysLoaded(string sceneName) =>
        _sectionSceneChangeSetting.GetSideBySideQualitySetting(sceneName) is QualityManagerSetting.MD or QualityManagerSetting.HD;

    /// <summary>A scene is about to go for the next one, and with it whatever is made until then.</summary>
    public static bool IsSceneGoing => _instance != null && _instance._request is { } request
        && Transition.Manager.SceneStructure.AdditiveScenesNames.Any(name => !request.ShouldPreserveScene(name) && Scenes.Find(name) != null);

    /// <summary>The player looks at the galaxy or at a system.</summary>
    public static bool IsOnMap => IsNavigationSection(Sections.CurrentSection);

    public static bool IsNavigationSection(SectionID section) => section is
        SectionID.Navigation_Galaxy or SectionID.Navigation_System or SectionID.Navigation_Planet or SectionID.Navigation_Default;

    public static bool IsStarbaseSection(SectionID section) => section is
        SectionID.Starbase_Interior or SectionID.Starbase_Exterior;

    public static bool IsAllianceSection(SectionID section) => section is
        SectionID.Alliance_Main or SectionID.Alliance_Join or SectionID.Alliance_Create or SectionID.Alliance_Members or
        SectionID.Alliance_Management or SectionID.Alliance_Invite or SectionID.Alliance_SendInvite or
        SectionID.Alliance_EditProfile or SectionID.Alliance_Contribution or SectionID.Alliance_Help or SectionID.Alliance_Permission or
        SectionID.Alliance_Choose_Emblem or SectionID.Alliance_Armadas or SectionID.Alliance_Armadas_Threats or SectionID.Alliance_Diplomacy_List or
        SectionID.Alliance_Inventory or SectionID.Alliance_Starbase_Build or SectionID.Alliance_Starbase_Management or
        SectionID.TerritoryCapture_HUB or SectionID.TerritoryCapture_ContributionLeaderboard;

    public static bool IsSectionInScene(SectionID section, OrvexSceneType scene) =>
        _instance._sectionSceneChangeSetting.IsSectionInScene(section, scene);

    /// <summary>
    /// Whether the section can be entered: a director owns it, or it has a scene of its own. Buttons that lead to any other are off, and
    /// no change begins.
    /// </summary>
    public static bool IsOpen(SectionID section)
    {
        string? scene = null;
        return _instance == null || SectionDirectorMemoryManager.Instance.HasDirector(section)
            || _instance._sectionSceneChangeSetting.GetSectionScene(section, ref scene) != null;
    }
}
