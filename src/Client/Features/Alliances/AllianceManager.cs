#nullable disable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Alliances;

[NotBuilt]
public class AllianceManager
{
    public static AllianceManager Instance { get; } = new();

    public AllianceSettings AllianceSettings { get; } = new();

    public long GetLocalAllianceProfileId() => 0;
    public AllianceProfile GetLocalAllianceProfile() => null;
    public bool IsLocalPlayerPartOfAlliance() => false;
    public bool HasPermissionToPerformAction(AlliancePermission permission) => false;

    public void RemoveInvite(AllianceProfile alliance)
    {
    }

    public void ShowAllianceProfile(long allianceId)
    {
    }

    public void ShowAllianceProfile(PlayerAllianceInfo profile)
    {
    }

    /// <summary>How the local player's alliance stands to that one, as its profile has it.</summary>
    public bool TryGetAllianceDiplomacyStatus(long allianceId, out AllianceProfile allianceProfile)
    {
        allianceProfile = null;
        return false;
    }

    public void SendInvite(string userId, CallbackContainer<AllianceProfile> callbackContainer)
    {
    }

    [NotBuilt]
    public bool TryGetLocalProfileMember(string memberId, out AllianceRank member)
    {
        member = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetAllianceProfile(long profileId, out AllianceProfile profile)
    {
        profile = null;
        return false;
    }

    [NotBuilt] public AllianceProfile GetAllianceProfile(long profileId) => null;

    [NotBuilt]
    public bool TryGetInvites(out List<AllianceProfile> invites)
    {
        invites = null;
        return false;
    }

    [NotBuilt] public AllianceJobHolder GetLocalAllianceJobs() => null;
    [NotBuilt] public bool IsJobTypeAllowed(JobType jobType) => false;
    [NotBuilt] public bool IsJobIDinAskHelpList(string jobID) => false;
    [NotBuilt] public bool IsLocalUserInUserHelpers(string jobID) => false;
    [NotBuilt] public IList<AllianceProfile> GetLocalAllianceDiplomacyList() => null;
    [NotBuilt] public AllianceConfig GetAllianceConfig() => null;
    [NotBuilt] public int GetMaximumAllianceLevel() => 0;
    [NotBuilt] public AllianceLevelSpec GetLevelDetail(int level) => null;
    [NotBuilt] public bool HasPermissionToManageMembers() => false;
    [NotBuilt] public bool CanCreateAlliance() => false;
    [NotBuilt] public void FetchAllianceProfile(long profileId, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void UpdateAllianceProfile(AllianceProfile profile, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void CreateAlliance(AllianceProfile profile, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void JoinAlliance(AllianceProfile profile, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void AcceptInvite(AllianceProfile profile, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void RejectInvite(AllianceProfile profile, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void LeaveAlliance(CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void ContributeResource(long resourceId, long amount, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void SpeedupRequestedJob(string contextJobId, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void SetDiplomacyStatus(long profileId, int diplomacyStatusToSet, CallbackContainer<AllianceProfile> callbacks) { }
    [NotBuilt] public void TriggerPlayerKicked() { }
    [NotBuilt] public void OnClickAlliance() { }
    [NotBuilt] public bool ShowAlliancePowerLeaderboard() => false;
    [NotBuilt] public List<Bundle> GetContributionBundles() => [];
    [NotBuilt] public bool IsAllianceBundleAvailable(Bundle bundle) => false;
    [NotBuilt] public void ClearAllianceInventory() { }
}
