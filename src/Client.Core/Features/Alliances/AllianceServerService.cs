#nullable disable
using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class AllianceServerService(ServerContext ctx) : GSService(ctx)
{
    readonly AllianceEventContainer _eventContainer = new();

    [NotBuilt] public AllianceProfile GetAllianceProfile(long allianceId) => null;

    [NotBuilt]
    public bool TryGetLocalAllianceProfile(out AllianceProfile profile)
    {
        profile = null;
        return false;
    }

    [NotBuilt]
    public void RequestJobHelp(string jobId, CallbackContainer<string> callbacks)
    {
    }

    [NotBuilt]
    public void EnqueueAllianceProfileRequest(long allianceId)
    {
    }

    protected override void Reset(ServerContext ctx)
    {
        base.Reset(ctx);
        _eventContainer.Clear();
    }

    protected override void Tick() => _eventContainer.FireEvents(TryGetLocalAllianceProfile(out var profile) ? profile : null);

    [NotBuilt] public IList<InventoryItem> AllianceInventory => null;
    [NotBuilt] public void StartSync() { }
    [NotBuilt] public void StopSync() { }
    [NotBuilt] public void UpdateAllianceRTC() { }
    [NotBuilt] public AllianceProfile GetAllianceProfile(long allianceId, string unfetchedName) => null;

    [NotBuilt]
    public bool TryGetAllianceProfile(long allianceId, out AllianceProfile profile)
    {
        profile = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetAllianceProfiles(List<long> ids, out List<AllianceProfile> profiles)
    {
        profiles = null;
        return false;
    }

    [NotBuilt] public long GetLocalAllianceProfileId() => 0;
    [NotBuilt] public void FetchAllianceProfile(long allianceId, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void FetchAllianceProfiles(List<long> ids, CallbackContainer<List<AllianceProfile>> callbacks) { }

    [NotBuilt]
    public bool TryGetInvites(out List<AllianceProfile> invites)
    {
        invites = null;
        return false;
    }

    [NotBuilt] public void RemoveInvite(AllianceProfile profile) { }
    [NotBuilt] public void RemoveAllInvites() { }
    [NotBuilt] public void CreateAlliance(AllianceProfile profile, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void UpdateAllianceProfile(AllianceProfile profile, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void JoinAlliance(AllianceProfile profile, CallbackContainer<AllianceProfile> callbacks, bool isInvite) { }
    [NotBuilt] public void LeaveAlliance(CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void RejectInvite(AllianceProfile profile, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void SendInvite(string playerId, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void SendInvites(List<string> playerIds, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void KickMember(string playerId, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void PromoteMember(string playerId, long currentRankId, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void DemoteMember(string playerId, long currentRankId, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void TransferLeadership(string playerId, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void ContributeResource(long resourceId, long amount, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void ChangeDiplomacyStatus(long allianceId, int newDiplomacyStatus, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void SpeedupRequestedJob(string jobID, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void SpeedupRequestedJobs(List<string> jobIDs, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void FetchAllianceJobHelpList(AllianceProfile profile, Action<bool> callback) { }

    [NotBuilt]
    public bool TryGetLocalProfileMember(string memberId, out AllianceRank member)
    {
        member = null;
        return false;
    }

    [NotBuilt] public AllianceLevelSpec GetLevelDetail(int level) => null;
    [NotBuilt] public void TriggerPlayerKicked() { }
    [NotBuilt] public void RequestAllianceInventory(CallbackContainer<List<InventoryItem>> callbacks) { }
}
