using System;
using System.Globalization;
using Reason = Vantro.Client.UI.SemaphoreManager.Reason;

namespace Vantro.Orvex.Missions;

/// <summary>A mission is paid once: at a tap, or on a screen of its own when there is something to look at.</summary>
public partial class MissionManager : IClaimableOwner
{
    const int missionsToCompleteBeforeDialogCount = 9;
    const string completed_missions_key = "completed_missions_count_for_permission_dialog";

    CachedService<InventoryService> _inventoryServiceCache;
    IMission? _rewardMissionData;

    /// <summary>The mission whose rewards are being shown.</summary>
    public IMission? RewardMissionData => _rewardMissionData;

    /// <summary>The server refused to pay.</summary>
    public Action<IMission, GSError?>? OnMissionCompleteFail { get; set; }

    /// <summary>The player collects what the screen shows.</summary>
    public void TriggerClaim()
    {
        if (_rewardContext.FetchStatus == DataStatus.Loading)
            return;

        var (category, id) = (_rewardContext.SemaphoreCategory, _rewardContext.SemaphoreIdentifier);
        SemaphoreManager.RaiseSemaphore(category, id);
        _rewardContext.ClaimAction?.Invoke(_rewardContext.ClaimData, new CallbackContainer<long>(
            _ => SemaphoreManager.ClearSemaphore(category, id, Reason.Success),
            _ => SemaphoreManager.ClearSemaphore(category, id, Reason.Error), CallbackErrorHandling.HandleError));
    }

    /// <summary>Collects at once, without the screen.</summary>
    public void CompleteMission(IMission missionData)
    {
        Lock(missionData, ActionType.Claim);
        if (missionData is ITournament tournament)
        {
            Tournaments.ClaimRewards(tournament, new CallbackContainer<long>(_ =>
            {
                missionData.IsClosed = true;
                Unlock(missionData, ActionType.Claim, Reason.Success);
            }, _ => Unlock(missionData, ActionType.Claim, Reason.Error), CallbackErrorHandling.HandleError), forceRefresh: true);
            return;
        }

        CompleteMission(missionData.SpecId, GetCompleteMissionCallbacks(missionData));
    }

    public void CompleteMission(long missionId, CallbackContainer<long> callback) => Service?.CompleteMission(missionId, callback);

    public CallbackContainer<long> GetCompleteMissionCallbacks(IMission missionData) => new(mission =>
    {
        Unlock(missionData, ActionType.Claim, Reason.Success);
        OnCompleteMissionSuccess(mission);
    }, error =>
    {
        // The first press is still on its way, and its answer counts.
        if (error is { IsOfTwin: true })
            return;
        Unlock(missionData, ActionType.Claim, Reason.Error);
        OnMissionCompleteFail?.Invoke(missionData, error);
    }, CallbackErrorHandling.HandleError);

    /// <summary>The player has left the screen of the rewards.</summary>
    public void RewardCollectedShowHUD()
    {
        _rewardMissionData = null;
        if (_rewardScreenHideHUD)
            (Gestures.IsBlocked, MissionsViewActive, _rewardScreenHideHUD) = (false, false, false);
    }

    /// <summary>Asks players who have done a few missions whether they want to hear of the game while they are away.</summary>
    public static void CheckForLocalNotificationsPermissions(long missionId)
    {
        var done = Prefs.GetStringList(completed_missions_key, true) ?? [];
        var id = missionId.ToString(CultureInfo.InvariantCulture);
        if (done.Contains(id))
            return;

        if (done.Count + 1 >= missionsToCompleteBeforeDialogCount)
            PushNotificationManager.TryToApproveNotifications();
        else
            Prefs.SetStringList(completed_missions_key, [.. done, id], true);
    }

    void ShowRewards(IMission mission)
    {
        _rewardContext.DescriptionContext.TextParameters = [TitleOf(mission)];
        _rewardContext.SetRewardItems([.. mission.GetRewards(RewardTypes.All) ?? []]);
        _rewardContext.SetSemaphoreIds(mission.GetCategoryHash(ActionType.Claim), mission.Id);
        _rewardContext.SetClaimAction(OnClaimMission, mission, this, ClaimBehaviour.ClaimOnCollect);
        AddShards(1);
        Popups.ShowAnimatedRewards(_rewardContext);
    }

    void OnClaimMission(object? data, CallbackContainer<long> callbacks)
    {
        if (data is not IMission mission)
        {
            Debug.LogErrorFormat("MissionManager –\u00a0OnClaimMission: Cannot claim mission as the passed data is {0}!", data == null ? "null" : "not an IMission");
            return;
        }

        CompleteMission(mission.Id, new CallbackContainer<long>(id =>
        {
            OnCompleteMissionSuccess(id);
            callbacks.OnSuccess?.Invoke(id);
        }, error =>
        {
            AddShards(-1);
            OnMissionCompleteFail?.Invoke(mission, error);
            callbacks.OnError?.Invoke(error);
        }, CallbackErrorHandling.HandleError));
    }

    /// <summary>Adds the shards that come with the pay, as the screen shows how many there are with them.</summary>
    void AddShards(int sign)
    {
        foreach (var item in _rewardContext.CurrentItemsList ?? [])
        {
            if (item is { ItemType: InventoryItemType.InventoryOfficerShard, Officer: { } officer })
                officer.ShardCount += sign * (int)item.Amount;
            else if (item is { ItemType: InventoryItemType.InventoryForbiddenTechShard, ForbiddenTech: { } tech })
                tech.ShardCount += sign * (int)item.Amount;
            else
                continue;
            _inventoryServiceCache.Service?.ResolveReference(item, null);
        }
    }

    void OnCompleteMissionSuccess(long missionId)
    {
        ForgetMarks(missionId);
        CheckForLocalNotificationsPermissions(missionId);
    }

    /// <summary>The mission's notice went with the press. It comes back, as the pay still waits.</summary>
    void OnCompleteMissionFailed(IMission missionData, GSError? error)
    {
        error.Show(missionData);
        if (IsMissionActive(missionData.Id))
            HandleNewNotification(MissionNotificationPriority.MissionComplete, missionData, null);
    }
}
