using System.Linq;

namespace Vantro.Orvex.AwayTeams;

/// <summary>A task in the list: what it takes and brings, or how long its team is still away, or that it is back.</summary>
public class AssignmentWidget : Widget<AwayAssignmentWidgetContext>
{
    static readonly int AssignmentState = NameHash.Of("AssignmentState"), IsNew = NameHash.Of("IsNew"), Refresh = NameHash.Of("Refresh"),
        SlotTypeHash = NameHash.Of("SlotType"), Rarity = NameHash.Of("Rarity");

    [Stored] ImageSelector _icon;

    /// <summary>A painting of the task itself.</summary>
    [Stored] ImageSelector _place;
    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _words;
    [Stored] AssignmentRewardWidget _baseRewards;
    [Stored] AssignmentRewardWidget _criticalRewards;
    [Stored] TextLocalizer _keyStat;
    [Stored] TextLocalizer _seats;

    /// <summary>The traits that help with the task.</summary>
    [Stored] TextLocalizer[] _traits = [];

    /// <summary>The officers who are away for the task.</summary>
    [Stored] OfficerWidget[] _team = [];
    [Stored] Animator _animator;
    [Stored] GenericButtonWidget _startButton;
    [Stored] GenericButtonWidget _viewButton;
    [Stored] GenericButtonWidget _reportButton;
    [Stored] CallBackWidget _callBack;

    /// <summary>Leads from a place that isn't open yet to its research.</summary>
    [Stored] GenericButtonWidget _researchButton;
    [Stored] TimerWidget _timer;
    [Stored] Widget _progress;

    AwayAssignmentInstance? Assignment => m_context?.Assignment;
    static NewFlagsManager NewFlags => NewFlagsManager.Instance;
    static AwayTeamsManager AwayTeams => AwayTeamsManager.Instance;

    protected override void OnDidBindContext()
    {
        OnClick(_startButton, OnViewAssignmentClicked);
        OnClick(_viewButton, OnViewAssignmentClicked);
        OnClick(_reportButton, OnCollectAssignmentClicked);
        OnClick(_researchButton, AwayTeams.ShowResearchOfNextSlot);
        _startButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(AwayTeamsManager.AwayTeamsRequestStartSemaphore, Assignment?.Id ?? 0);
        _reportButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(AwayTeamsManager.AwayTeamsRequestCollectSemaphore, 0);
        Hear(Assignment?.DirtyFlagsObservable, OnAssignmentReactiveFlagsChanged, AwayAssignmentInstance.DirtyFlagsConsts.STATE | AwayAssignmentInstance.DirtyFlagsConsts.PARAMETERS);
        Hear(ref NewFlags.NewFlagClearedEvent, NewFlagClearedEventHandler);
    }

    protected override void OnAboutToReleaseContext()
    {
        _timer.Drop();
        _progress.Drop();
        _callBack.Drop();
        foreach (var officer in _team)
            officer.Drop();
    }

    protected override void SetWidgetData()
    {
        _animator.SetIntegerSafe(SlotTypeHash, (int)m_context.SlotType);
        if (Assignment is not { } assignment)
        {
            _animator.SetIntegerSafe(AssignmentState, (int)AwayAssignmentState.Unknown);
            return;
        }

        _icon.SetIdentifierParams(assignment.IdRefs.ArtId);
        _place.SetIdentifierParams(assignment.IdRefs.LocaId);
        _title.SetIdentifierParams(assignment.IdRefs.LocaId);
        _words.SetIdentifierParams(assignment.IdRefs.LocaId);
        _keyStat.SetIdentifierParams((int)assignment.KeyStat);
        _seats.SetTextParameters(assignment.MaxAssignableOfficersCount);
        _baseRewards.Present(m_provider, assignment.Parameters.RewardsList);
        _criticalRewards.Present(m_provider, assignment.Parameters.CriticalRewardsList);
        _timer.Present(m_provider, assignment.TimeRemaining);
        _progress.Present(m_provider, assignment.TimeRemainingProgressData);
        _callBack.Present(m_provider, assignment.Job);
        for (var i = 0; i < _traits.Length; i++)
        {
            _traits[i].Transform.Parent!.SceneObject.SetActive(i < assignment.AssignmentTraits.Count);
            if (i < assignment.AssignmentTraits.Count)
                _traits[i].SetIdentifierParams(assignment.AssignmentTraits[i].Spec?.IdRefs.LocaId ?? 0);
        }

        var team = assignment.AssignedOfficers.Values.ToList();
        for (var i = 0; i < _team.Length; i++)
        {
            _team[i].SetShown(i < team.Count);
            _team[i].Present(m_provider, i < team.Count ? team[i] : null);
        }

        ShowState(assignment);
        if (AwayTeams.TriggerRefresh(assignment.Id))
        {
            _animator.SetTriggerSafe(Refresh);
            AwayTeams.ResetStartedAssignmentId();
        }
    }

    void ShowState(AwayAssignmentInstance assignment)
    {
        NewFlags.IsKnown(NewFlagType.AwayTeamsAssignment, assignment.Id, out var isNew);
        _animator.SetIntegerSafe(AssignmentState, (int)assignment.State);
        _animator.SetIntegerSafe(Rarity, (int)assignment.Rarity);
        _animator.SetBoolSafe(IsNew, isNew);
    }

    void OnAssignmentReactiveFlagsChanged(int dirtyFlags) => RefreshAppearance();

    void NewFlagClearedEventHandler(NewFlagType type, long id)
    {
        if (type == NewFlagType.AwayTeamsAssignment && Assignment is { } assignment)
            ShowState(assignment);
    }

    void OnViewAssignmentClicked()
    {
        if (Assignment is { } assignment)
            SectionID.AwayTeamAssignments.Enter(assignment);
    }

    void OnCollectAssignmentClicked()
    {
        if (Assignment is { } assignment)
            AwayTeams.Collect(assignment, null);
    }
}
