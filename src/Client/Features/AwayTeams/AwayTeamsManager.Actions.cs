using System;
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Orvex.AwayTeams;

/// <summary>What buttons ask for: to see the tasks, to call a team back early, and to hear how it went.</summary>
public partial class AwayTeamsManager : IActionHandler, IClaimableOwner
{
    /// <summary>The preference that names the team that was asked how it went, until the player has read that.</summary>
    const string Unheard = "away_team_unheard";

    /// <summary>The rewards of the team that has just told how it went.</summary>
    GenericRewardContext? _rewardContext;

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => ActionStatus.Unknown;

    public bool RequestAction(IActionData? target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, null, behaviourMask, callback);

    /// <param name="target">The job of a task, or null for the one that has waited longest.</param>
    /// <param name="costs">Play no part in it.</param>
    public bool RequestAction(IActionData? target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (type == ActionType.Manage)
        {
            SectionID.Missions_AwayTeamsList.Enter();
            return true;
        }

        if (type != ActionType.Claim)
        {
            Debug.LogErrorFormat(LogGroup, "ActionType not implemented by AwayTeamsManager: {0}", type);
            return false;
        }

        if (!behaviourMask.HasFlag(ActionBehaviour.Speedup))
            return behaviourMask.HasFlag(ActionBehaviour.Collect) && Collect(target, callback);

        // Time from the inventory is offered first. Else the player is told the price.
        if (behaviourMask.HasFlag(ActionBehaviour.RequestConfirmation) && target?.GetInstantCost(type) is { Cost.Amount: > 0 and var price })
        {
            if (target is not IJob job || !Hub.InventoryManager.ShowSpeedupPopup(job, type, CollectWhenBack))
                MessageUtility.ShowHardCurrencySpendConfirmation(price, () => RequestAction(target, type, index, costs,
                    behaviourMask & ~ActionBehaviour.RequestConfirmation | ActionBehaviour.HardCurrencySpendConfirmed, callback));
            return true;
        }

        return Hub.JobsManager.RequestAction(target, ActionType.Claim, index, behaviourMask, CollectWhenBack);

        void CollectWhenBack(bool isDone, ActionBehaviour behaviour)
        {
            // The job may be shorter only.
            if (!isDone || GetAssignment(target as Job) is not { State: AwayAssignmentState.ReadyForCollection })
                callback?.Invoke(isDone, behaviour);
            else
                Collect(target, callback);
        }
    }

    /// <summary>Asks the team how it went, and shows it.</summary>
    public bool Collect(AwayAssignmentInstance assignment, Action<bool, ActionBehaviour>? callback)
    {
        if (assignment.State != AwayAssignmentState.ReadyForCollection)
        {
            Debug.LogErrorFormat(LogGroup,
                "Cannot complete Collect action here as the related Assignment with ID {0} is not in the ReadyForCollection state (state = {1})", assignment.Id, assignment.State);
            callback?.Invoke(false, ActionBehaviour.Default);
            return false;
        }

        NoteUnheard($"{assignment.Id}");
        RequestCollect(assignment, new CallbackContainer<AwayAssignmentInstance>(collected =>
        {
            callback?.Invoke(true, ActionBehaviour.Default);
            Claim(collected);
        }, _ =>
        {
            callback?.Invoke(false, ActionBehaviour.Default);
            Debug.LogErrorFormat(LogGroup, "Failed to collect the Assignment {0}", assignment.Id);
        }, CallbackErrorHandling.HandleError));
        return true;
    }

    /// <summary>Offers to end the task for which the officer is away. A team that is back only wants to be heard.</summary>
    /// <param name="whileAway">Asks whether to speed it up.</param>
    /// <param name="onRefusal">Also when nobody knows of such a task.</param>
    public void OfferToCallBack(Officer officer, MessageBoxContext whileAway, Action<bool, ActionBehaviour>? callback, Action? onRefusal = null)
    {
        var assignment = GetAssignmentWithOfficer(officer);
        var isBack = assignment?.State == AwayAssignmentState.ReadyForCollection;
        if (assignment == null || !isBack && assignment.Job == null)
        {
            Debug.LogErrorFormat(LogGroup, "Officer {0} is away for a task that isn't known ({1})", officer.Id, officer.AwayAssignmentInstanceId);
            onRefusal?.Invoke();
            return;
        }

        var question = SettingsAsset.Create<MessageBoxContext>();
        question.Copy(isBack ? _localeSettings.OfficerBackFromAwayTeam : whileAway);
        question.DescriptionContext.TextParameters = [LocaleUtilities.Localize(_localeSettings.NameOf(officer), false, false)];
        question.Ask(() =>
        {
            // They may have come back while the player thought about it.
            if (assignment is { State: AwayAssignmentState.InProgress, Job: { } job })
                RequestAction(job, ActionType.Claim, 0, ActionBehaviour.Speedup | ActionBehaviour.RequestConfirmation, callback);
            else
                Collect(assignment, callback);
        }, onRefusal);
    }

    /// <summary>The player has seen how it went.</summary>
    public void TriggerClaim()
    {
        if (_rewardContext == null || _rewardContext.ClaimAction is not { } claim)
            return;
        claim(_rewardContext.ClaimData, null);
        _rewardContext.ResetClaimState();
        SectionManager.GoBack();
    }

    bool Collect(IActionData? target, Action<bool, ActionBehaviour>? callback)
    {
        if ((target is Job job ? GetAssignment(job) : GetNextReadyToCollectAssignment()) is { } assignment)
            return Collect(assignment, callback);

        Debug.LogErrorFormat(LogGroup, "Cannot complete Collect action here as there is no Assignment for target Job ({0})", (target as Job)?.Uuid);
        callback?.Invoke(false, ActionBehaviour.Default);
        return false;
    }

    /// <summary>Whoever ended the game just then hears it now. A team that still waits has its badge, and another device may have heard this one and a later one since.</summary>
    void TellUnheard()
    {
        if (!long.TryParse(UserPrefs.GetString(Unheard, addUserKey: true), CultureInfo.InvariantCulture, out var id))
            return;
        if (GetAssignment(id) != null)
            NoteUnheard("");
        else
            RequestCollect(new AwayAssignmentInstance { Id = id }, new CallbackContainer<AwayAssignmentInstance>(Claim, static error =>
            {
                if (error?.Type == GSError.ErrorType.SERVER)
                    NoteUnheard("");
            }, CallbackErrorHandling.LeaveToCaller));
    }

    static void NoteUnheard(string team)
    {
        UserPrefs.SetString(Unheard, team, addUserKey: true);
        Preferences.Save();
    }

    /// <summary>A team that comes back with empty hands is seen off as the others are.</summary>
    void Claim(AwayAssignmentInstance assignment)
    {
        var isSuccess = assignment.Outcome is AwayAssignmentOutcome.Success or AwayAssignmentOutcome.CriticalSuccess;
        var figures = assignment.Parameters;
        _rewardContext = SettingsAsset.Create<GenericRewardContext>();
        _rewardContext.SkinType = GenericRewardContext.RewardSkinType.AwayTeams;
        _rewardContext.TitleContext = _localeSettings.GetRewardPopUpTextContext(assignment.Outcome);
        _rewardContext.DescriptionContext = AwayTeamsLocaleSettings.StoryOf(assignment, isSuccess);
        _rewardContext.SetSemaphoreIds(AwayTeamsRequestCollectSemaphore, assignment.Id);
        _rewardContext.SetRewardItems(assignment.Outcome == AwayAssignmentOutcome.CriticalSuccess ? [.. figures.AllRewardsList] : isSuccess ? [.. figures.RewardsList] : []);
        _rewardContext.SetClaimAction((_, _) => RemoveCollectedAssignment(assignment), assignment, this, ClaimBehaviour.ClaimOnCollect);
        UIManager.Instance.ShowAnimatedRewardsAwayTeams(_rewardContext);
    }
}
