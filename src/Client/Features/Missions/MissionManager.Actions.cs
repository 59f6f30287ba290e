using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Reason = Vantro.Client.UI.SemaphoreManager.Reason;

namespace Vantro.Orvex.Missions;

/// <summary>What the buttons of missions do: take one, go on with it, decide, get what it pays.</summary>
public partial class MissionManager : IActionHandler
{
    CachedService<PlatformSettingsService> _platformSettingsServiceCache;

    /// <summary>False while an answer of the server is waited for: that opens the button again.</summary>
    bool _clearSemaphoreAfterAction = true;

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        target is not IMissionObjective objective ? ActionStatus.Ready
        : type == ActionType.Recall ? StatusOfRecall(target)
        : WorkFor(objective) is not { } work ? ActionStatus.Ready
        : work.State == JobState.Complete ? ActionStatus.Complete
        : ActionStatus.InProgress;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, CostsOf(target, type, behaviourMask), behaviourMask, callback);

    /// <returns>Whether it was done at once.</returns>
    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        _clearSemaphoreAfterAction = true;
        Lock(target, type);
        try
        {
            return target.Domain == Domain.Missions
                ? RequestMissionDomainAction(target, type, behaviourMask)
                : RequestNonMissionDomainAction(target, type, index, costs, behaviourMask);
        }
        finally
        {
            if (_clearSemaphoreAfterAction)
                Unlock(target, type, Reason.Success);
        }
    }

    /// <param name="fleetId">Goes along when the mission needs a ship.</param>
    public void AcceptMission(IMission missionData, long fleetId, Action<long>? acceptMissionSuccess)
    {
        var mission = missionData.SpecId;
        var callbacks = new CallbackContainer<long>(value =>
        {
            NewFlagType.Missions.SetNew(mission);
            NewFlagType.Missions.SetSeen(mission);
            UpdatePipManager();
            acceptMissionSuccess?.Invoke(value);
        }, error => OnAcceptMissionFailed(missionData, error), CallbackErrorHandling.HandleError);

        AnalyticsSystem.PostTap("Mission", mission.ToString(CultureInfo.InvariantCulture), "Accept");
        if (missionData.FleetRequired)
            Service?.AcceptMission(mission, fleetId, callbacks);
        else
            Service?.AcceptMission(mission, callbacks);
    }

    /// <param name="nextObjectiveIndex">Which answer the player gave; -1 when there was no question.</param>
    public void CompleteObjective(IMission missionData, long nextObjectiveIndex) => CompleteObjective(missionData.Id, nextObjectiveIndex);

    /// <inheritdoc cref="CompleteObjective(IMission, long)"/>
    public void CompleteObjective(long missionID, long nextObjectiveIndex)
    {
        // Words that are only tried out belong to no mission.
        if (IsMissionActive(missionID))
            CompleteActiveObjective(missionID, nextObjectiveIndex, new CallbackContainer<long>(null, error => OnObjectiveCompleteFailure(missionID, error), CallbackErrorHandling.HandleError));
    }

    public void CompleteActiveObjective(long missionId, long completionOption, CallbackContainer<long> callback) => Service?.CompleteActiveObjective(missionId, completionOption, callback);

    /// <summary>Nobody can have more missions of a station than the server allows, also not by buying them.</summary>
    public bool CanBuyBundleWithMissions(Bundle targetBundle) => targetBundle.Missions is not { Count: > 0 } missions
        || missions.Count + GetNumberOfActiveMissionsOfType(MissionType.ContractStation) <= _platformSettingsServiceCache.Required.PlatformConfig?.FeaturesConfig.NumberOfMaximumMissions;

    bool RequestMissionDomainAction(IActionData target, ActionType type, ActionBehaviour behaviourMask)
    {
        if (target is not IMission mission)
        {
            Debug.LogError($"Trying to {type} a Mission that can't be cast to IMission");
            return false;
        }

        if (type == ActionType.Add)
        {
            _clearSemaphoreAfterAction = false;
            AcceptMission(mission, Fleets.GetSelectedFleetID(), _ => Unlock(mission, ActionType.Add, Reason.Unspecified));
        }
        else if (type == ActionType.Claim && target is ITournament { IsDailyMilestone: true } day)
            Tournaments.ClaimRewardsWithPopup(day);
        else if (type == ActionType.Claim && IsToBeToldOf(mission))
        {
            QueueAllOf(mission);
            LeaveLists();
            return false;
        }
        else if (type == ActionType.Claim && (behaviourMask & ActionBehaviour.RequestConfirmation) != 0)
        {
            ShowRewards(mission);
            return false;
        }
        else if (type == ActionType.Claim)
        {
            _clearSemaphoreAfterAction = false;
            CompleteMission(mission);
        }
        else if (type == ActionType.Manage)
            ShowInList(mission);
        else if (type == ActionType.Recall)
            UnarchiveMission(mission.Id, fireEvent: true);
        else
            return false;
        return true;
    }

    void OnAcceptMissionFailed(IMission missionData, GSError? error)
    {
        error.Show(missionData);
        Unlock(missionData, ActionType.Add, Reason.Unspecified);
    }

    /// <summary>The words that would follow a decision aren't true then: the player is asked again.</summary>
    void OnObjectiveCompleteFailure(long missionId, GSError? error)
    {
        TryGetActiveMissionData(missionId, out var mission);
        if (error != null && Errors.DoesErrorHaveCustomHandler(error))
            error.Show(mission);
        if (mission is not { ActiveObjective: { DilemmaObj: { } dilemma }, PreviousObjective: { } previous })
            return;

        var untrue = dilemma.NextObjectives.Select(static answer => answer?.Objective.ObjectiveStart).OfType<DialogueData>().ToList();
        if (untrue.Contains(_prependedDialogue!))
            _prependedDialogue = null;
        if (untrue.Contains(_currentDialogue!))
            DialogueSystem.Stop();
        OnObjectiveComplete(mission, previous);
    }

    void ShowInList(IMission mission)
    {
        var view = mission.Type switch
        {
            MissionType.None => MissionListView.None,
            MissionType.Acquired or MissionType.ContractStation or MissionType.ContractSession => MissionListView.Accepted,
            MissionType.DailyMilestone or MissionType.DailyGoal => MissionListView.Daily,
            _ => throw new ArgumentOutOfRangeException(nameof(mission), mission.Type, null)
        };
        if (TryGetSectionMeta(view, NodeAddress.InvalidAddress, out var meta))
            meta!.SelectedId = mission.Id;
        (view == MissionListView.Daily ? SectionID.Missions_DailyGoals : SectionID.Missions_AcceptedList).Enter(meta);
    }

    static List<ResourceCostData> CostsOf(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        (behaviourMask & (ActionBehaviour.Instant | ActionBehaviour.Speedup)) == 0 ? [.. target.GetActionCost(type) ?? []]
        : target.GetInstantCost(type) is { } cost && !ResourcesUtilities.IsNullOrFree(cost) ? [cost] : [];

    static void Lock(IActionData target, ActionType type) => SemaphoreManager.RaiseSemaphore(target.GetCategoryHash(type), target.Id);
    static void Unlock(IActionData target, ActionType type, Reason reason) => SemaphoreManager.ClearSemaphore(target.GetCategoryHash(type), target.Id, reason);
}
