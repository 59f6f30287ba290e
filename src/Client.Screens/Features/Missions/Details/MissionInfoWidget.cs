using System.Linq;

namespace Vantro.Orvex.Missions;

/// <summary>What a mission is called, who wants it done, and how far it is: in a row of the list, and at the head of the details.</summary>
public class MissionInfoWidget : Widget<IMission>, IDataContextProvider
{
    static readonly int StateAnimatorHash = NameHash.Of("State");
    static readonly int IsNewAnimatorHash = NameHash.Of("New");
    static readonly int HasRecommendedLevelHash = NameHash.Of("HasRecommendedLevel");
    static readonly int IsLevelTooHighHash = NameHash.Of("IsLevelTooHigh");
    static readonly int IsPrimaryAnimatorHash = NameHash.Of("IsPrimary");
    static readonly int IsArchivedAnimatorHash = NameHash.Of("IsArchived");
    static readonly int SelectedButtonAnimatorHash = NameHash.Of("Selected");
    static readonly int HasMissionsAnimatorHash = NameHash.Of("HasMissions");

    [Stored] TextLocalizer _title;
    [Stored(Optional = true)] TextLocalizer? _description;

    /// <summary>What there is to do now.</summary>
    [Stored(Optional = true)] TextLocalizer? _step;

    /// <summary>The face of whoever wants it done: missions have no pictures of their own.</summary>
    [Stored(Optional = true)] ImageSelector? _icon;
    [Stored] SimpleProgressBarWidget _missionState;

    /// <summary>Shown instead while a decision hides how many steps there are.</summary>
    [Stored] SimpleProgressBarWidget _missionStateUnknownObjectives;
    [Stored] MissionsLocaleSettings _locale;
    [Stored] Animator _animator;
    [Stored(Optional = true)] MissionNewFlagClearerWidget? _newFlagClearer;

    [Stored(Optional = true)] TextLocalizer? _recommendedLevel;
    [Stored] SceneObject _favouriteIconContainer;
    [Stored(Optional = true)] GenericButtonWidget? _favouriteButton;
    [Stored(Optional = true)] Animator? _favouriteButtonAnimator;
    [Stored(Optional = true)] GenericButtonWidget? _archiveButton;
    [Stored(Optional = true)] ImageSelector? _factionImageSelector;
    [Stored(Optional = true)] GenericButtonWidget? _dialogueButton;

    bool _hideInformation;

    /// <summary>The player has pressed the button.</summary>
    public HubEvent ToggleFavouriteEvent;

    /// <inheritdoc cref="ToggleFavouriteEvent"/>
    public HubEvent ToggleArchiveEvent;

    /// <inheritdoc cref="ToggleFavouriteEvent"/>
    public HubEvent ToggleDialogueEvent;

    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    public void TriggerToggleFavouriteEvent()
    {
        _favouriteButton.OrNull()?.ChangeMeaning();
        ToggleFavouriteEvent.Raise();
    }

    public void TriggerToggleArchiveEvent()
    {
        _archiveButton.OrNull()?.ChangeMeaning();
        ToggleArchiveEvent.Raise();
    }

    public void TriggerToggleDialogueEvent()
    {
        _dialogueButton.OrNull()?.ChangeMeaning();
        ToggleDialogueEvent.Raise();
    }

    /// <summary>Nothing is chosen. It stays so until the next mission is bound.</summary>
    public void ClearMissionVisually(MissionListView view)
    {
        _hideInformation = true;
        _animator.SetBoolSafe(IsArchivedAnimatorHash, view == MissionListView.Archived);
        _animator.SetBoolSafe(IsPrimaryAnimatorHash, false);
        _animator.SetBoolSafe(HasMissionsAnimatorHash, false);
        _animator.SetBoolSafe(HasRecommendedLevelHash, false);
        Show(_archiveButton, false);
        Show(_favouriteButton, false);
        Show(_dialogueButton, false);
    }

    /// <summary>What the player thinks of the mission.</summary>
    public void RefreshStatus()
    {
        if (_hideInformation || m_context == null)
            return;

        var (isActive, isFavourite, isArchived) = (m_context.IsActive, m_context.IsFavourite, m_context.IsArchived);
        var isArchivable = m_context.Metadata?.IsArchivable == true;
        _favouriteIconContainer.SetActive(isFavourite);
        _favouriteButtonAnimator.SetBoolSafe(SelectedButtonAnimatorHash, isActive && isFavourite);
        _animator.SetBoolSafe(IsArchivedAnimatorHash, isArchived);
        _animator.SetBoolSafe(IsPrimaryAnimatorHash, !isArchivable);
        _animator.SetBoolSafe(HasMissionsAnimatorHash, true);
        Show(_archiveButton, isActive && !isArchived && isArchivable);
        Show(_favouriteButton, isActive && !isArchived);
        Show(_dialogueButton, isActive);
    }

    protected override void OnDidBindContext()
    {
        _hideInformation = false;
        _missionState.BindDataContext(this, (object)m_context);
        _missionStateUnknownObjectives.BindDataContext(this, (object)m_context);
        if (_newFlagClearer != null)
            _newFlagClearer.BindDataContext(this, m_context);
        OnClick(_favouriteButton, TriggerToggleFavouriteEvent);
        OnClick(_archiveButton, TriggerToggleArchiveEvent);
        OnClick(_dialogueButton, TriggerToggleDialogueEvent);
        Hear(ref NewFlags.NewFlagClearedEvent, NewCleared);
        Hear(ref MissionEvents.MissionFavouritedEvent, OnStatusChanged);
        Hear(ref MissionEvents.MissionUnfavouritedEvent, OnStatusChanged);
        Hear(ref MissionEvents.MissionArchivedEvent, OnStatusChanged);
        Hear(ref MissionEvents.MissionUnarchivedEvent, OnStatusChanged);
    }

    protected override void OnAboutToReleaseContext()
    {
        _hideInformation = false;
        _missionState.ReleaseDataContext();
        _missionStateUnknownObjectives.ReleaseDataContext();
        if (_newFlagClearer != null)
            _newFlagClearer.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        if (_hideInformation)
            return;

        _animator.SetIntegerSafe(StateAnimatorHash, (int)m_context.State);
        _animator.SetBoolSafe(IsNewAnimatorHash, m_context.IsActive && NewFlagType.Missions.IsNew(m_context.Id));
        ShowTexts();
        ShowRecommendedLevel();
        if (_icon != null)
            _icon.SetIdentifierParams(_locale.GiverOf(m_context));
        if (_factionImageSelector != null)
        {
            var isKnown = FactionsManager.Instance.TryGetFaction(m_context.Metadata?.FactionId ?? 0, out var faction);
            _factionImageSelector.SceneObject.SetActive(isKnown);
            _factionImageSelector.SetIdentifierParams(faction?.RefId?.ArtId ?? 0);
        }

        var hasUnknown = m_context.HasUnknownMissionObjective();
        Show(_missionState, !hasUnknown);
        Show(_missionStateUnknownObjectives, hasUnknown);
        RefreshStatus();
    }

    void ShowTexts()
    {
        LocaleTextContext? title = null, narrative = null;
        if (_locale.TryGetLocale(m_context.Type, ref title, ref narrative))
        {
            var id = MissionsLocaleSettings.TextIdOf(m_context);
            _title.SetContext(With(title!, id));
            if (_description != null)
                _description.SetContext(With(narrative!, id));
        }

        if (_step == null)
            return;
        if (m_context.IsComplete)
            _step.SetContext(_locale.MissionDone);
        else if ((m_context.ActiveObjective ?? m_context.Objectives.FirstOrDefault()) is { } step && _locale.TryGetElementInfo(step.ElementType, ObjectiveState.Active, ref title, ref narrative))
            _step.SetContext(With(title!, step.IdRefs.LocaStringId));
    }

    void ShowRecommendedLevel()
    {
        if (_recommendedLevel == null)
            return;

        var level = (m_context.ActiveObjective ?? m_context.Objectives.FirstOrDefault())?.RecommendedLevel ?? 1;
        _recommendedLevel.SetTextParameters(level);
        _animator.SetBoolSafe(IsLevelTooHighHash, LocalPlayer.Profile?.Level < level);
        _animator.SetBoolSafe(HasRecommendedLevelHash, level > 1);
    }

    void NewCleared(NewFlagType type, long id)
    {
        if (type == NewFlagType.Missions && id == m_context.Id)
            RefreshAppearance();
    }

    void OnStatusChanged(IMission mission)
    {
        if (mission.Id == m_context.Id)
            RefreshStatus();
    }

    void Show(SimpleProgressBarWidget? bar, bool isShown)
    {
        if (bar == null)
            return;
        bar.SceneObject.SetActive(isShown && m_context.IsActive);
        bar.RefreshAppearance();
    }

    static void Show(GenericButtonWidget? button, bool isShown)
    {
        if (button != null)
            button.SceneObject.SetActive(isShown);
    }

    static LocaleTextContext With(LocaleTextContext text, string id) => new(text) { IdentifierParameters = [id] };
}
