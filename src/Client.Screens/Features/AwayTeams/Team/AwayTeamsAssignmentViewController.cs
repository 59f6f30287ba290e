using System.Collections.Generic;

namespace Vantro.Orvex.AwayTeams;

/// <summary>
/// Who goes for a task. The server says how each team would fare, at once after each change; it is sent with the start button. While a team is away the
/// same screen tells how long.
/// </summary>
public partial class AwayTeamsAssignmentViewController : ViewController<AwayTeamsAssignmentDataContext>, IOfficerTileOwner, IAwayTeamOwner
{
    const int LogGroup = (int)OrvexLogGroups.Officers;

    static readonly int AssignmentState = NameHash.Of("AssignmentState"), StartAssignment = NameHash.Of("StartAssignment"), SeatCount = NameHash.Of("Seats");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _screenTitle;

    /// <summary>A painting of the task.</summary>
    [Stored] ImageSelector _place;
    [Stored] TextLocalizer _assignmentTitle;
    [Stored] TextLocalizer _assignmentWords;

    /// <summary>The first is the leader's.</summary>
    [Stored] CrewTileHandler[] _assignedOfficerSlots = [];
    [Stored] AssignmentInfoPanelWidget _assignmentInfoPanelWidget;
    [Stored] TimerWidget _assignmentDurationTimer;
    [Stored] AssignmentRewardWidget _baseRewards;
    [Stored] AssignmentRewardWidget _critRewards;
    [Stored] GenericButtonWidget _startAssignmentButton;

    /// <summary>Says who has to lead, until they do.</summary>
    [Stored] TextLocalizer _assignLeaderBanner;

    /// <summary>Stands in the leader's place until somebody takes it.</summary>
    [Stored] ImageSelector _requiredOfficerPortrait;
    [Stored] TimerWidget _assignmentTimerWidget;
    [Stored] Widget _assignmentProgressWidget;
    [Stored] CallBackWidget _callBack;
    [Stored] GenericButtonWidget _collectButton;
    [Stored] GenericButtonWidget _infoButton;

    /// <summary>Opens an explanation whose links lead to what helps.</summary>
    [Stored] GenericButtonWidget _webLinkButton;
    [Stored] AwayTeamsLocaleSettings _awayTeamsLocaleSettings;
    [Stored] GenericHudResourcesWidget _resourcesWidget;

    /// <summary>Either button shows all that the task may bring.</summary>
    [Stored] Button _baseRewardsButton;
    [Stored] Button _critRewardsButton;

    AwayAssignmentParameters? _shownParameters;

    public AwayAssignmentInstance? AwayAssignment => CanvasContext?.AwayAssignment;

    bool IsReady => CanvasContext.AwayAssignment.State == AwayAssignmentState.ReadyToStart;
    static AwayTeamsManager AwayTeams => AwayTeamsManager.Instance;

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
        {
            Sections.OnSectionChangeCompleted += LeaveForList;
            return;
        }

        var assignment = CanvasContext.AwayAssignment;
        assignment.DirtyFlagsObservable.Subscribe(OnAssignmentChanged, AwayAssignmentInstance.DirtyFlagsConsts.STATE | AwayAssignmentInstance.DirtyFlagsConsts.PARAMETERS);
        _place.SetIdentifierParams(assignment.IdRefs.LocaId);
        _assignmentTitle.SetIdentifierParams(assignment.IdRefs.LocaId);
        _assignmentWords.SetIdentifierParams(assignment.IdRefs.LocaId);
        OnClick(_startAssignmentButton, OnStartAssignmentClicked);
        _startAssignmentButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(AwayTeamsManager.AwayTeamsRequestStartSemaphore, assignment.Id);
        _callBack.Done = LeaveWhenCollected;
        OnClick(_collectButton, OnCollectClicked);
        _collectButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(AwayTeamsManager.AwayTeamsRequestCollectSemaphore, 0);
        OnClick(_infoButton, ShowInfo);
        OnClick(_webLinkButton, ShowLinks);
        CanvasContext.HyperlinkedInfoPopupContext.LinkClickedEvent += OrvexApp.Follow;
        OnClick(_baseRewardsButton, ShowRewardPopUp);
        OnClick(_critRewardsButton, ShowRewardPopUp);
        Hear(ref AwayTeamsEvents.OnAssignmentsRemovedEvent, OnAssignmentsRemoved);
        _resourcesWidget.Present(this, GenericHudResourcesData.WithHardCurrency(assignment.CostData?.Owned is { } owned ? [owned] : new List<ResourceData>()));
        SetupSlots();
        SetupList();
        ShowState();
        if (IsReady && CanvasContext.AssignedOfficers.Exists(static officer => officer != null))
            RequestAssignmentParameters();
    }

    protected override void AboutToHide()
    {
        if (CanvasContext is { } context)
        {
            context.AwayAssignment.DirtyFlagsObservable.Unsubscribe(OnAssignmentChanged);
            context.HyperlinkedInfoPopupContext.LinkClickedEvent -= OrvexApp.Follow;
        }

        Follow(null);
        _callBack.Drop();
        _resourcesWidget.Drop();
        _assignmentInfoPanelWidget.Drop();
        _assignmentDurationTimer.Drop();
        _assignmentTimerWidget.Drop();
        _assignmentProgressWidget.Drop();
        _baseRewards.Drop();
        _critRewards.Drop();
        TakeDownSlots();
        TakeDownList();
    }

    /// <summary>Shows one of them from close by.</summary>
    public void ShowOfficerDetailPopup(Officer selectedOfficer)
    {
        Popups.ShowOfficerDetailPopup(new OfficerDetailPoupContext { Officer = selectedOfficer });
        DeselectSeat();
    }

    void OnAssignmentChanged(int flags)
    {
        if ((flags & AwayAssignmentInstance.DirtyFlagsConsts.STATE) != 0 && !IsReady)
            ShowTeamOfAssignment();
        ShowState();
    }

    /// <summary>Another task has taken its place while the player was still choosing.</summary>
    void OnAssignmentsRemoved(List<AwayAssignmentInstance> removed)
    {
        if (CanvasContext is not { AwayAssignment: var shown } || !IsReady || !removed.Exists(gone => gone.Id == shown.Id))
            return;
        SectionID.Missions_AwayTeamsList.Enter();
        // Said before, it would leave with the page.
        Popups.ShowTransientBox("task_gone", "away_teams");
    }

    void ShowState()
    {
        var assignment = CanvasContext.AwayAssignment;
        _animator.SetIntegerSafe(AssignmentState, (int)assignment.State);
        _screenTitle.SetContext(assignment.State switch
        {
            AwayAssignmentState.ReadyToStart => _awayTeamsLocaleSettings.StartNewAssignmentTitleContext,
            AwayAssignmentState.InProgress => _awayTeamsLocaleSettings.InProgressScreenTitleContext,
            _ => _awayTeamsLocaleSettings.BackScreenTitleContext
        });
        _assignmentDurationTimer.Present(this, assignment.TimeRemaining);
        _assignmentTimerWidget.Present(this, assignment.TimeRemaining);
        _assignmentProgressWidget.Present(this, assignment.TimeRemainingProgressData);
        Follow(assignment.Parameters);
        _callBack.Present(this, assignment.Job);
        ShowFigures();
    }

    void Follow(AwayAssignmentParameters? parameters)
    {
        _shownParameters?.DirtyFlagsObservable.Unsubscribe(OnParametersChanged);
        _shownParameters = parameters;
        _shownParameters?.DirtyFlagsObservable.Subscribe(OnParametersChanged);
    }

    void OnParametersChanged(int flags) => ShowFigures();

    void ShowFigures()
    {
        var (context, figures) = (CanvasContext, CanvasContext.AwayAssignment.Parameters);
        _assignmentInfoPanelWidget.Present(this, context);
        _baseRewards.Present(this, figures.RewardsList);
        _critRewards.Present(this, figures.CriticalRewardsList);
        _startAssignmentButton.OverrideInteractable(context.CanStart);
        var price = context.AwayAssignment.CostData?.Cost;
        _startAssignmentButton.OverrideLayout(price is { Amount: > 0 } ? ButtonLayoutType.LabelAndCost : ButtonLayoutType.LabelOnly);
        if (price is { Amount: > 0 })
            _startAssignmentButton.OverrideResourceContext(price);

        var wanted = IsReady && !context.IsCaptainAssigned ? context.AwayAssignment.RequiredOfficer : null;
        _requiredOfficerPortrait.SceneObject.SetActive(wanted != null);
        if (wanted != null)
            _requiredOfficerPortrait.SetIdentifierParams(wanted.Spec.IdRefs.ArtId);
        _assignLeaderBanner.SceneObject.SetActive(IsReady && !context.CanStart);
        _assignLeaderBanner.SetContext(context.AwayAssignment.RequiredOfficer is { } leader
            ? new LocaleTextContext(_awayTeamsLocaleSettings.CertainLeader) { ForceLocalizeParams = true, TextParameters = [_awayTeamsLocaleSettings.NameOf(leader)] }
            : _awayTeamsLocaleSettings.SomebodyLeads);
    }

    /// <summary>Each change of the team asks for them anew.</summary>
    void RequestAssignmentParameters()
    {
        if (CanvasContext.AssignedOfficers.Exists(static officer => officer != null))
        {
            AwayTeams.RequestParameters(CanvasContext.AwayAssignment, [.. CanvasContext.AssignedOfficerIds]);
        }
        else
        {
            AwayTeams.ResetParameterCache();
            CanvasContext.AwayAssignment.ResetParameters();
        }

        ShowState();
    }

    void OnStartAssignmentClicked()
    {
        var (context, assignment) = (CanvasContext, CanvasContext.AwayAssignment);
        if (!context.IsCaptainAssigned)
            MessageBox.Show(_awayTeamsLocaleSettings.StartAwayTeamsEmpty);
        else if (!context.CanStart)
            MessageBox.Show(_awayTeamsLocaleSettings.StartAwayTeamsRequiredOfficerNotAssigned);
        else
            CostHelperUtility.Pay(assignment.CostData is { } cost ? [cost] : null, () => AwayTeams.RequestStart(assignment, [.. context.AssignedOfficerIds],
                new CallbackContainer<AwayAssignmentInstance>(StartAssignmentSuccess, StartAssignmentFailed, CallbackErrorHandling.HandleError)));
    }

    void StartAssignmentSuccess(AwayAssignmentInstance assignment) => _animator.SetTriggerSafe(StartAssignment);

    static void StartAssignmentFailed(GSError? error)
    {
        error.Show();
        Debug.LogErrorFormat(LogGroup, "Failed to start assignment:: {0}", error?.Message);
    }

    void OnCollectClicked() => AwayTeams.Collect(CanvasContext.AwayAssignment, LeaveWhenCollected);

    /// <summary>What the team brings is shown over the list: nothing is left to see here.</summary>
    void LeaveWhenCollected(bool isDone, ActionBehaviour behaviour)
    {
        // The player may have gone elsewhere before the answer came.
        if (isDone && behaviour == ActionBehaviour.Default && this != null && SectionID.AwayTeamAssignments.IsCurrent)
            SectionManager.GoBack();
    }

    /// <summary>Another task may have taken the place of this one while the player looked at something else.</summary>
    static void LeaveForList(SectionStatus status)
    {
        Sections.OnSectionChangeCompleted -= LeaveForList;
        SectionID.Missions_AwayTeamsList.Enter();
    }

    void ShowRewardPopUp()
    {
        var (figures, rewards) = (CanvasContext.AwayAssignment.Parameters, SettingsAsset.Create<GenericRewardContext>());
        rewards.TitleContext = new LocaleTextContext("task_{0}", "away_teams") { OverrideBaseIdentifier = true, IdentifierParameters = [CanvasContext.AwayAssignment.IdRefs.LocaId] };
        rewards.SetRewardItems([.. figures.RewardsList]);
        rewards.SetSecondRewardItemsList([.. figures.CriticalRewardsList]);
        rewards.RewardMultiplier = figures.RewardMultiplier;
        Popups.ShowTwoListRewardPreview(rewards);
    }

    void ShowInfo() => MessageBox.Show(_awayTeamsLocaleSettings.AssignmentInfoPopupContext);
    void ShowLinks() => Popups.ShowInfoBoxWithHyperlinks(CanvasContext.HyperlinkedInfoPopupContext);
}
