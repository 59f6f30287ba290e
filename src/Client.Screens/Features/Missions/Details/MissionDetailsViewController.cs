using System;
using System.Collections.Generic;
using System.Linq;
using Flags = Vantro.Orvex.Missions.MissionContext.DirtyFlagsConsts;

namespace Vantro.Orvex.Missions;

/// <summary>All about the mission that is chosen in the list: who wants what, the steps, what it brings, and the button for what comes next.</summary>
public partial class MissionDetailsViewController : ViewController<MissionContext>, IDataContextProvider
{
    const float Middle = 0.5f;

    /// <summary>Units from one step to the next.</summary>
    const float StepHeight = 68;

    /// <summary>More leave no room below them for what was said.</summary>
    const int FewSteps = 3;

    static readonly int DialogueVisibleAnimatorHash = NameHash.Of("DialogueVisible");

    /// <summary>Shows people, as large as they are.</summary>
    [Stored] AssetPictureComposer _backgroundPicture;

    /// <summary>Shows whatever else a mission is about, through a round window.</summary>
    [Stored] AssetPictureComposer _thingPicture;
    [Stored] MissionInfoWidget _missionInfo;
    [Stored] MissionDialogueWidget _missionDialogueWidget;
    [Stored] SelectableListBase _elementList;

    /// <summary>What it takes to be given the mission.</summary>
    [Stored] SelectableListBase _requirementList;

    /// <summary>What a mission brings follows its last step.</summary>
    [Stored] LayoutElement _listRoom;
    [Stored] MissionTabbedPanelWidget _tabbedPanel;
    [Stored] MissionTabsWidget _tabs;
    [Stored] MissionRewardsWidget _rewards;
    [Stored] GenericButtonWidget _openRewardsDetails;

    /// <summary>What stands above all that a mission brings.</summary>
    [Stored] GenericRewardContext _genericRewardContext;
    [Stored] MissionActionHelper _missionActionHelper = new();
    [Stored] Animator _detailsAreaAnimator;

    /// <summary>The latest words of the log.</summary>
    [Stored] SceneObject _said;
    [Stored] TextLocalizer _speaker;
    [Stored] TextLocalizer _lastWords;

    IMission? _currentMission;
    List<InventoryItem> _filteredRewards = new(InventoryItem.MaxFilterListCapacity);
    bool _showingDialogue;
    bool _needsPicture;

    static MissionManager Missions => MissionManager.Instance;

    protected override void OnEnabled() => _needsPicture = true;

    /// <summary>A picture is loaded only where it can be seen, and lost where it can't.</summary>
    protected override void OnUpdate()
    {
        if (!_needsPicture || _currentMission == null || !_backgroundPicture.IsActiveAndEnabled)
            return;
        _needsPicture = false;
        var parts = GetBackgroundConfig(_currentMission);
        var (shown, other) = parts is null or [] or [ActorAssetViewerConfig] ? (_backgroundPicture, _thingPicture) : (_thingPicture, _backgroundPicture);
        if (other != null)
            other.ReleaseAsset();
        shown.Setup(parts, null);
    }

    protected override void AboutToShow()
    {
        OnClick(_openRewardsDetails, OnOpenRewardsDetailsClicked);
        Hear(ref _missionInfo.ToggleFavouriteEvent, ToggleFavourite);
        Hear(ref _missionInfo.ToggleArchiveEvent, ToggleArchive);
        Hear(ref _missionInfo.ToggleDialogueEvent, ToggleDialogue);
        Hear(ref _missionDialogueWidget.ToggleDialogueEvent, ToggleDialogue);
        Hear(ref ScreenManager.ClosingOnBack, CloseOnBack);
        ShowDialogue(false);
    }

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, OnContextChanged, Flags.SELECTED_MISSION | Flags.MISSION_LIST | Flags.VIEW | Flags.MISSION_ARCHIVE);
        Hear(ref MissionEvents.ObjectiveStartedEvent, OnStepChanged);
        Hear(ref MissionEvents.ObjectiveCompletedEvent, OnStepChanged);
        OnSelectedMissionChanged(ReadMission);
    }

    protected override void OnAboutToReleaseCanvasContext() => OnSelectedMissionChanged(null);

    /// <summary>Goals of the day say all themselves.</summary>
    IMission? ReadMission => m_context.CurrentListView == MissionListView.Daily ? null : m_context.SelectedMission;

    void OnContextChanged(int flags)
    {
        // Put away or taken up again, its button does something else.
        if ((flags & Flags.MISSION_ARCHIVE) != 0 && _currentMission != null)
            _missionActionHelper.BindDataContext(_currentMission);
        OnSelectedMissionChanged(ReadMission);
    }

    void OnSelectedMissionChanged(IMission? mission)
    {
        if (ReferenceEquals(mission, _currentMission) && mission != null)
            return;

        _currentMission?.DirtyFlagsObservable.Unsubscribe(OnMissionChanged);
        _currentMission = mission;
        ShowDialogue(false);
        if (mission == null)
        {
            ClearMission();
            return;
        }

        mission.DirtyFlagsObservable.Subscribe(OnMissionChanged, IMissionDirtyFlags.State | IMissionDirtyFlags.ActiveObjective);
        _missionInfo.BindDataContext(this, mission);
        _missionInfo.RefreshAppearance();
        _missionDialogueWidget.BindDataContext(this, mission);
        _rewards.BindDataContext(this, mission);

        // The button judges the conditions, which the list then shows.
        _missionActionHelper.BindDataContext(mission);
        _needsPicture = true;
        BindChildren();
        Missions.UpdatePipManager();
    }

    void ClearMission()
    {
        _missionInfo.ClearMissionVisually(m_context.CurrentListView);
        _missionInfo.ReleaseDataContext();
        _missionDialogueWidget.ReleaseDataContext();
        _rewards.ReleaseDataContext();
        _missionActionHelper.ReleaseDataContext();
        _backgroundPicture.ReleaseAsset();
        _thingPicture.ReleaseAsset();
        _elementList.ClearContents();
        _requirementList.ClearContents();
        _tabbedPanel.ReleaseDataContext();
    }

    /// <summary>Whoever thinks about taking a mission can read what it asks for, too. Contracts have no tab for that: there it comes first.</summary>
    void BindChildren()
    {
        var conditions = (_currentMission!.State == MissionState.None ? _currentMission.AcceptanceRequirements : null) ?? [];
        var hasTab = conditions.Count > 0 && !_currentMission.IsContract;
        var steps = (hasTab ? [] : conditions).Concat<IMissionElement>(_currentMission.Objectives).ToList();
        _listRoom.PreferredHeight = Math.Max(steps.Count, conditions.Count) * StepHeight;
        _elementList.ClearAndGenerateContents(this, steps);
        _requirementList.ClearAndGenerateContents(this, hasTab ? conditions.ToList() : []);
        _tabs.BindDataContext(this, !hasTab || conditions.All(static condition => condition.State == ObjectiveState.Complete));
        _tabbedPanel.SceneObject.SetActive(conditions.Count > 0);
        _tabbedPanel.BindDataContext(this, new MissionTabbedPanelContext(_currentMission, FleetsManager.Instance.GetSelectedFleetID()));
        _tabbedPanel.RefreshAppearance();
        SetVisuallySelectedChild(_currentMission.ActiveObjective);
    }

    /// <summary>Selects the present objective, so that what there is to do now can be seen.</summary>
    void SetVisuallySelectedChild(IMissionObjective? objective)
    {
        var index = objective == null ? -1 : _currentMission!.Objectives.IndexOf(objective);
        _elementList.TryScrollToIndex(Math.Max(index, 0), Middle, Middle, 0, null);
        ShowLastWords();
    }

    void ShowLastWords()
    {
        var last = _currentMission!.Objectives.Count <= FewSteps ? _missionDialogueWidget.LastWords : null;
        _said.SetActive(last != null);
        _speaker.SceneObject.SetActive(last?.TitleContext != null);
        _speaker.SetContext(last?.TitleContext);
        _lastWords.SetContext(last?.BodyTextContext);
    }

    void OnMissionChanged(int flags)
    {
        if ((flags & IMissionDirtyFlags.State) != 0)
            BindChildren();
        else
            SetVisuallySelectedChild(_currentMission!.ActiveObjective);
    }

    /// <summary>Only now is it known which steps follow a decision, and what is still to be said.</summary>
    void OnStepChanged(IMission mission, IMissionObjective objective)
    {
        if (mission.Id != _currentMission?.Id)
            return;
        if (objective.IsDilemmaChoice)
            BindChildren();
        else
            ShowLastWords();
    }

    void ToggleFavourite()
    {
        if (_currentMission!.IsFavourite)
            Missions.UnfavouriteMission(_currentMission.Id, fireEvent: true);
        else
            Missions.FavouriteMission(_currentMission.Id, fireEvent: true);
    }

    void ToggleArchive()
    {
        if (_currentMission!.IsArchived)
            Missions.UnarchiveMission(_currentMission.Id, fireEvent: true);
        else
        {
            Missions.ArchiveMission(_currentMission.Id, fireEvent: true);
            Popups.ShowTransientBox("shelved", MissionsLocaleSettings.MissionsStaticCategory);
        }
    }

    void ToggleDialogue() => ShowDialogue(!_showingDialogue);

    bool CloseOnBack()
    {
        var wasOpen = _showingDialogue;
        ShowDialogue(false);
        return wasOpen;
    }

    void ShowDialogue(bool isShown)
    {
        _showingDialogue = isShown;
        _detailsAreaAnimator.SetBoolSafe(DialogueVisibleAnimatorHash, isShown);
        if (isShown)
            _missionDialogueWidget.RefreshAppearance();
    }

    void OnOpenRewardsDetailsClicked()
    {
        if (_currentMission == null)
            return;

        InventoryItem.GetItemsExcludingFilter(_currentMission.GetRewards(RewardTypes.All), ShowInInventoryRule.Hidden, ref _filteredRewards);
        _genericRewardContext.SetRewardItems(_filteredRewards);
        Popups.ShowRewardsPreview(_genericRewardContext);
    }
}
