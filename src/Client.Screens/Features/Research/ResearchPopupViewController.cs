using System.Linq;

namespace Vantro.Orvex.Research;

/// <summary>A project: what each of its levels does, what the next one takes, and the buttons that begin, hurry and collect it: those of an ActionBlock.</summary>
public class ResearchPopupViewController : ActionViewController<ResearchContext>, IResearchProjectViewController
{
    static readonly int s_hasBuffs = NameHash.Of("HasBuffs");
    static readonly int s_hasMightOnly = NameHash.Of("HasMilitaryMightButNoBuffs");
    static readonly int s_hasJob = NameHash.Of("HasJob");
    static readonly int s_isSkill = NameHash.Of("IsSkill");
    static readonly int s_selectable = NameHash.Of("Selectable");
    static readonly int s_feedback = NameHash.Of("Action.Feedback");
    static readonly int s_levelState = NameHash.Of("State");

    [Stored] ResearchProjectWidget _researchProjectWidget;
    [Stored] BuffUpgradeWidget _currentBuffWidget;
    [Stored] LocalMilitaryMightWidget _currentMilitaryMightWidget;
    [Stored] DynamicListContainer _allLevelStatsContainer;
    [Stored] Animator _stateAnimator;
    [Stored] GenericButtonWidget _skillUnlockButton;
    [Stored(Optional = true)] GenericButtonWidget? _skillUpgradeButton;
    [Stored] GenericButtonWidget _skillSelectButton;
    [Stored] SimpleTimerWidget _cooldownTimer;
    [Stored] TextLocalizer _skillDescription;

    /// <summary>Says it on the button of the one skill of a group that is used.</summary>
    [Stored] LocaleTextContext _skillSelectedContext = null!;

    TimerDataContext? _cooldownTimerContext;
    ResearchProject? _followed;

    enum LevelState
    {
        Later, Known, Next
    }

    public bool IsSkillResearch => Project is { IsSkill: true };

    ResearchProject? Project => CanvasContext?.SelectedProject;

    public void ResolveReferences(ResearchProject project) => Hub.ResearchManager.ResolveReferences(project);

    /// <summary>Shows a project in the popup, which is open.</summary>
    public void OpenProjectPopup(ResearchProject project)
    {
    }

    public void OnPopupClosed()
    {
        if (CanvasContext != null)
            CanvasContext.SelectedProject = null;
    }

    public bool HasNoBuffsButGivesMilitaryMight() => Project is { HasBuffs: false, HasMilitaryMightIncrease: true };

    protected override IActionData? GetTarget() => Project;

    protected override void OnUpdate()
    {
        if (_cooldownTimerContext is not { } timer)
            return;
        timer.Tick(Clock.Delta);
        timer.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    protected override void OnDestroyed()
    {
        OnPopupClosed();
        base.OnDestroyed();
    }

    protected override void OnDidBindCanvasContext()
    {
        if (Project is { HasReferences: false } unresolved)
            ResolveReferences(unresolved);
        base.OnDidBindCanvasContext();
        ShowKind();
        if (Project is not { } project)
            return;

        // Before the project is followed: to show one whose requirements aren't known yet works it out anew, which would be news to show it again, without an end.
        _researchProjectWidget.Present(this, project);
        _followed = project;
        project.DirtyFlagsObservable.Subscribe(HandleLevelReactiveEvent);
        if (ResearchProjectUtils.GetCurrentUpgradeData(project) is { } effect)
        {
            effect.VisualRank = project.CurrentLevel;
            _currentBuffWidget.Present(this, effect);
        }
        else if (HasNoBuffsButGivesMilitaryMight())
            _currentMilitaryMightWidget.Present(this, ResearchProjectUtils.GetMilitaryMightUpgradeData(project));

        ListLevels(project);
        _skillDescription.SetIdentifierParams(project.IdRefs.LocaId);
        if (IsSkillResearch)
            ShowSkillButtons(project);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        base.OnAboutToReleaseCanvasContext();
        _followed?.DirtyFlagsObservable.Unsubscribe(HandleLevelReactiveEvent);
        _followed = null;
        _researchProjectWidget.Drop();
        _currentBuffWidget.Drop();
        _allLevelStatsContainer.ClearContents();

        _cooldownTimerContext?.DirtyFlagsObservable.Unsubscribe(OnReactiveTimerEventHandler);
        _cooldownTimerContext = null;
        _cooldownTimer.Drop();
    }

    protected override void AboutToShow()
    {
        ShowKind();
        if (CanvasContext == null)
            return;

        Hear(CanvasContext.DirtyFlagsObservable, HandleReactiveEvent);
        OnClick(_skillUnlockButton, OnUpgradeSkillButtonClick);
        OnClick(_skillUpgradeButton, OnUpgradeSkillButtonClick);
        OnClick(_skillSelectButton, OnSelectedSkillButtonClick);
    }

    protected override void AboutToHide() => _followed?.DirtyFlagsObservable.Unsubscribe(HandleLevelReactiveEvent);

    void ShowKind()
    {
        _stateAnimator.SetBoolSafe(s_hasMightOnly, HasNoBuffsButGivesMilitaryMight());
        _stateAnimator.SetBoolSafe(s_hasBuffs, Project is { HasBuffs: true });
        _stateAnimator.SetBoolSafe(s_hasJob, Project?.GetActionJob(ActionType.Upgrade) != null);
        _stateAnimator.SetBoolSafe(s_isSkill, IsSkillResearch);
        _stateAnimator.SetBoolSafe(s_selectable, Project is { IsSkill: true, SkillType: OfficerSkillType.Selectable, CurrentLevel: > 0 });
    }

    void ListLevels(ResearchProject project)
    {
        var mights = ResearchProjectUtils.GetAllMilitaryMightsByLevel(project);
        var rows = Enumerable.Range(1, project.MaxLevel).Select(level => new BuffUpgradeData(project.Buffs.FirstOrDefault() ?? new BuffData(0, level, project.MaxLevel),
            new MilitaryMightUpgradeData(project.GetMilitaryMightOnLevel(level), 0, mights), project.IsMaxLevel)).ToList();
        Hear(ref _allLevelStatsContainer.AllContentAdded, OnInfoLevelsListCreated);
        _allLevelStatsContainer.ClearAndGenerateContents(this, rows);
    }

    void OnInfoLevelsListCreated()
    {
        var (level, known) = (0, Project?.CurrentLevel ?? 0);
        foreach (var row in _allLevelStatsContainer.Instances.OfType<BuffUpgradeWidget>())
        {
            row.SetVisualRank(++level);
            row.RefreshAppearance();
            row.GetComponent<Animator>().SetIntegerSafe(s_levelState, (int)(level <= known ? LevelState.Known : level == known + 1 ? LevelState.Next : LevelState.Later));
        }
    }

    void ShowSkillButtons(ResearchProject project)
    {
        foreach (var button in new[] { _skillUnlockButton, _skillUpgradeButton })
        {
            if (button != null)
                button.SemaphoreButtonListener.SetSemaphoreIdentifiers(project.GetCategoryHash(ActionType.Upgrade), project.Id);
        }

        var canLearn = project.GetActionStatus(ActionType.Upgrade) is not (ActionStatus.Disabled_Requirement or ActionStatus.Disabled_Maximum);
        _skillUnlockButton.OverrideInteractable(canLearn);
        if (_skillUpgradeButton != null)
            _skillUpgradeButton.OverrideInteractable(canLearn && project.CurrentLevel > 0);
        if (Hub.ResearchManager.GetAssociatedSlotIfAvailable(project) is not { } slot)
            return;

        _skillSelectButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(project.GetCategoryHash(ActionType.Assign), project.Id);
        var end = slot.SelectableSkillSlotParams?.CooldownExpiration?.ToDateTime() ?? default;
        var isWaiting = end > DateTimeUtils.UtcNow;
        _skillSelectButton.OverrideInteractable(!isWaiting && slot.SlotItemId != project.Id);
        _skillSelectButton.OverrideTextContext(slot.SlotItemId == project.Id ? _skillSelectedContext : null);
        _cooldownTimer.SetShown(isWaiting);
        if (!isWaiting)
            return;

        _cooldownTimerContext = new TimerDataContext(DateTimeUtils.UtcNow, end);
        _cooldownTimerContext.DirtyFlagsObservable.Subscribe(OnReactiveTimerEventHandler);
        _cooldownTimer.Present(this, _cooldownTimerContext);
    }

    void OnUpgradeSkillButtonClick() => SkillButtonClicked(ActionType.Upgrade);
    void OnSelectedSkillButtonClick() => SkillButtonClicked(ActionType.Assign);

    void SkillButtonClicked(ActionType actionType)
    {
        if (!IsSkillResearch)
            return;
        RequestAction(Project!, actionType, 1, ActionBehaviour.Default, null);
        _stateAnimator.SetTriggerSafe(s_feedback);
        Refresh();
    }

    void Refresh()
    {
        if (canvasController == null || CanvasContext is not { } context)
            return;
        canvasController.ReleaseDataContext();
        canvasController.BindDataContext(null, context);
        canvasController.RefreshAppearance();
    }

    void HandleReactiveEvent(int dirtyFlags)
    {
        if ((dirtyFlags & ResearchContext.ProjectChanged) != 0)
            Refresh();
    }

    void HandleLevelReactiveEvent(int dirtyFlags) => Refresh();

    void OnReactiveTimerEventHandler(int dirtyFlags)
    {
        if (_cooldownTimerContext is not { TimerState: TimerStates.Complete })
            return;
        _skillSelectButton.OverrideInteractable(true);
        Refresh();
    }
}
