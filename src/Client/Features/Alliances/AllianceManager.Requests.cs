using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.Alliances;

/// <summary>What the player can ask for. The services tell what each request does.</summary>
public partial class AllianceManager
{
    const float FarewellSeconds = 2;

    /// <summary>All that there is about an alliance, with its members.</summary>
    public void FetchAllianceProfile(long profileId, CallbackContainer<AllianceProfile>? callbacks, CallbackErrorHandling errorHandling = CallbackErrorHandling.HandleError) =>
        Service?.FetchAllianceProfile(profileId, callbacks, errorHandling);

    public void CreateAlliance(AllianceProfile profile, CallbackContainer<AllianceProfile>? callbacks) => Service?.CreateAlliance(profile, callbacks);

    /// <param name="change">Writes into a copy of the player's alliance: the alliance itself changes when the server has agreed.</param>
    public void UpdateAllianceProfile(Action<AllianceProfile> change, CallbackContainer<AllianceProfile>? callbacks) => Service?.UpdateAllianceProfile(change, callbacks);
    public void JoinAlliance(AllianceProfile profile, CallbackContainer<AllianceProfile>? callbacks) => Service?.JoinAlliance(profile, callbacks, isInvite: false);
    public void AcceptInvite(AllianceProfile profile, CallbackContainer<AllianceProfile>? callbacks) => Service?.JoinAlliance(profile, callbacks, isInvite: true);
    public void RejectInvite(AllianceProfile profile, CallbackContainer<AllianceProfile>? callbacks) => Service?.RejectInvite(profile, callbacks);

    /// <summary>Removes it here only: the alliance is gone.</summary>
    public void RemoveInvite(AllianceProfile alliance) => Service?.RemoveInvite(alliance);
    public void SendInvite(string userId, CallbackContainer<AllianceProfile>? callbackContainer) => Service?.SendInvite(userId, callbackContainer);

    /// <summary>Leaves the alliance. The others hear a farewell first, while the player can still speak to them. A chat that doesn't answer keeps nobody.</summary>
    public void LeaveAlliance(CallbackContainer<AllianceProfile>? callbacks)
    {
        var hasLeft = false;
        if (Chat.GetAllianceChannel() is { } channel)
        {
            Announce(channel.ChannelID, Texts.AllianceChatPlayerLeftContext, new CallbackContainer<string>(_ => Leave(), _ => Leave(), CallbackErrorHandling.Ignore));
            LeaveSoon().RunApart();
        }
        else
            Leave();

        IEnumerator LeaveSoon()
        {
            yield return FarewellSeconds;
            Leave();
        }

        void Leave()
        {
            if (hasLeft)
                return;
            hasLeft = true;
            Service?.LeaveAlliance(callbacks);
        }
    }

    public void ContributeResource(long resourceId, long amount, CallbackContainer<AllianceProfile>? callbacks) => Service?.ContributeResource(resourceId, amount, callbacks);
    public void SpeedupRequestedJob(string contextJobId, CallbackContainer<AllianceProfile>? callbacks) => Service?.SpeedupRequestedJob(contextJobId, callbacks);
    public void SpeedupRequestedJobs(List<string> requestedJobsFromMembers, CallbackContainer<AllianceProfile>? callbacks) => Service?.SpeedupRequestedJobs(requestedJobsFromMembers, callbacks);

    /// <param name="callback">Gets false when nothing was fetched.</param>
    public void FetchAllianceJobHelpList(AllianceProfile? profile, Action<bool>? callback)
    {
        if (Service is { } service)
            service.FetchAllianceJobHelpList(profile, callback);
        else
            callback?.Invoke(false);
    }

    /// <param name="diplomacyStatusToSet">An <see cref="AllianceDiplomacyStatus"/>.</param>
    public void SetDiplomacyStatus(long profileId, int diplomacyStatusToSet, CallbackContainer<AllianceProfile>? callbacks) =>
        Service?.ChangeDiplomacyStatus(profileId, diplomacyStatusToSet, callbacks);

    /// <summary>The player was put out.</summary>
    public void TriggerPlayerKicked() => Service?.TriggerPlayerKicked();

    /// <summary>Asks where the stations of members stand, unless that was done not long ago.</summary>
    public void UpdateData() => _allianceMemberService.Service?.UpdateData();

    /// <param name="updateInterval">Minutes between two such questions.</param>
    public void ChangeInterval(int updateInterval) => _allianceMemberService.Service?.ChangeInterval(updateInterval);

    /// <summary>Looks for a player by name.</summary>
    public void RequestLookupPlayer(string name, CallbackContainer<AllianceProfile>? callbacks) => _alliancePlatformServiceCache.Service?.RequestLookupPlayer(name, callbacks);

    public void RequestAllianceIDsMatchingCriteria(string searchName, string searchTag, bool excludePrivateAlliances, int searchRange, int searchStat,
        CallbackContainer<List<AllianceProfile>>? callbacks) =>
        _alliancePlatformServiceCache.Service?.RequestAllianceIDsMatchingCriteria(searchName, searchTag, excludePrivateAlliances, searchRange, searchStat, callbacks);

    /// <summary>Finds alliances that would suit the player.</summary>
    public void SearchPlayerMatchAlliances(bool excludePrivateAlliances, CallbackContainer<List<AllianceProfile>>? callbacks) =>
        _alliancePlatformServiceCache.Service?.SearchPlayerMatchAlliances(excludePrivateAlliances, callbacks);

    public void ClearSearchMatchingAlliances() => _alliancePlatformServiceCache.Service?.ClearSearchMatchingAlliances();

    /// <summary>The bank, fetched anew.</summary>
    public void RequestAllianceInventory(CallbackContainer<List<InventoryItem>>? callbacks) => _inventoryServiceCached.Service?.RequestAllianceInventory(callbacks);

    /// <summary>The screens hear of it when it has come. Without an alliance there is none.</summary>
    public void RequestAllianceInventory()
    {
        if (IsLocalPlayerPartOfAlliance())
            RequestAllianceInventory(null);
    }

    public void ClearAllianceInventory()
    {
        if (_mainContext != null)
            _mainContext.AllianceInventory = null;
    }
}
