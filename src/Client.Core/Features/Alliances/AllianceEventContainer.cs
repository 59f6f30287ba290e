using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>Gathers what happened in the alliances until the end of the tick, and tells it in a fixed order: whoever has left hears no more of the alliance.</summary>
public class AllianceEventContainer
{
    readonly List<AllianceRank> _memberRanksChanged = [];
    readonly List<long> _invitesReceived = [];
    readonly List<long> _invitesExpired = [];
    readonly List<long> _invitesAccepted = [];
    readonly List<long> _invitesRejected = [];
    readonly List<string> _invitesSent = [];
    readonly List<AllianceProfile> _updatedDiplomaticAlliances = [];
    readonly List<AllianceProfile> _updatedAllianceProfiles = [];
    int _dirtyEventFlags;
    bool _userActionDiplomacyUpdate;

    public static class EventFlags
    {
        public const int JOB_UPDATED = 1;
        public const int MEMBER_RANK_CHANGED = 4;
        public const int SYNCED = 8;
        public const int PLAYER_LEFT = 16;
        public const int PLAYER_JOINED = 32;
        public const int CONTRIBUTION_UPDATED = 64;
        public const int PLAYER_KICKED = 128;
        public const int INVITE_RECEIVED = 256;
        public const int INVITE_EXPIRED = 512;
        public const int INVITE_UPDATED = 1024;
        public const int INVITE_ACCEPTED = 2048;
        public const int INVITE_REJECTED = 4096;
        public const int DIPLOMACY_UPDATED = 8192;
        public const int INVITE_SENT = 16384;
    }

    public void TriggerSynced() => _dirtyEventFlags |= EventFlags.SYNCED;
    public void TriggerPlayerKicked() => _dirtyEventFlags |= EventFlags.PLAYER_KICKED;
    public void TriggerPlayerJoined() => _dirtyEventFlags |= EventFlags.PLAYER_JOINED;
    public void TriggerPlayerLeft() => _dirtyEventFlags |= EventFlags.PLAYER_LEFT;
    public void TriggerContributionUpdated() => _dirtyEventFlags |= EventFlags.CONTRIBUTION_UPDATED;
    public void TriggerJobUpdated() => _dirtyEventFlags |= EventFlags.JOB_UPDATED;
    public void TriggerInviteUpdated() => _dirtyEventFlags |= EventFlags.INVITE_UPDATED;
    public void AddMemberRankChanged(AllianceRank rank) => AddOnce(_memberRanksChanged, rank, EventFlags.MEMBER_RANK_CHANGED);
    public void AddInviteReceived(long allianceId) => AddOnce(_invitesReceived, allianceId, EventFlags.INVITE_RECEIVED);
    public void AddInviteExpired(long allianceId) => AddOnce(_invitesExpired, allianceId, EventFlags.INVITE_EXPIRED);
    public void AddInviteAccepted(long allianceId) => AddOnce(_invitesAccepted, allianceId, EventFlags.INVITE_ACCEPTED);
    public void AddInviteRejected(long allianceId) => AddOnce(_invitesRejected, allianceId, EventFlags.INVITE_REJECTED);
    public void AddInvitesSent(List<string> playerIds) => playerIds?.ForEach(player => AddOnce(_invitesSent, player, EventFlags.INVITE_SENT));
    public void AddAllianceProfileUpdated(List<AllianceProfile> profiles) => _updatedAllianceProfiles.AddRange(profiles);

    public void TriggerDiplomacyUpdated(AllianceProfile updatedProfile, bool isUserAction)
    {
        _userActionDiplomacyUpdate |= isUserAction;
        _updatedDiplomaticAlliances.Add(updatedProfile);
        _dirtyEventFlags |= EventFlags.DIPLOMACY_UPDATED;
    }

    /// <param name="localProfile">Null for a player without an alliance.</param>
    public void FireEvents(AllianceProfile localProfile)
    {
        if (_updatedAllianceProfiles.Count > 0)
            AllianceEvents.TriggerAllianceProfilesUpdatedEvent(_updatedAllianceProfiles.ToList());
        if (Has(EventFlags.INVITE_RECEIVED))
            AllianceEvents.TriggerAllianceInviteReceivedEvent(_invitesReceived);
        if (Has(EventFlags.INVITE_EXPIRED))
            AllianceEvents.TriggerAllianceInviteExpiredEvent(_invitesExpired);
        if (Has(EventFlags.INVITE_UPDATED))
            AllianceEvents.TriggerAllianceInviteUpdatedEvent();
        if (Has(EventFlags.INVITE_REJECTED))
            AllianceEvents.TriggerAllianceInviteRejectedEvent(_invitesRejected);
        if (Has(EventFlags.INVITE_ACCEPTED))
            AllianceEvents.TriggerAllianceInviteAcceptedEvent(_invitesAccepted);
        if (Has(EventFlags.INVITE_SENT))
            AllianceEvents.TriggerAllianceInvitesSentEvent(_invitesSent);
        if (Has(EventFlags.PLAYER_LEFT))
            AllianceEvents.TriggerAllianceLeftEvent();
        if (Has(EventFlags.PLAYER_KICKED))
            AllianceEvents.TriggerAllianceKickedEvent();
        if (localProfile != null)
            FireEventsOfMember(localProfile, Has(EventFlags.PLAYER_LEFT | EventFlags.PLAYER_KICKED));
        if (Has(EventFlags.PLAYER_LEFT | EventFlags.PLAYER_KICKED | EventFlags.PLAYER_JOINED))
            AllianceEvents.TriggerOwnAllianceChangedEvent();
        Clear();
    }

    public void Clear()
    {
        _dirtyEventFlags = 0;
        _memberRanksChanged.Clear();
        _invitesReceived.Clear();
        _invitesExpired.Clear();
        _invitesAccepted.Clear();
        _invitesRejected.Clear();
        _invitesSent.Clear();
        _updatedDiplomaticAlliances.Clear();
        _updatedAllianceProfiles.Clear();
    }

    void FireEventsOfMember(AllianceProfile localProfile, bool isOut)
    {
        if (Has(EventFlags.SYNCED))
            AllianceEvents.TriggerLocalAllianceSyncedEvent(localProfile);
        if (Has(EventFlags.JOB_UPDATED))
            AllianceEvents.TriggerAllianceJobsUpdatedEvent();
        if (Has(EventFlags.PLAYER_JOINED) && !isOut)
            AllianceEvents.TriggerAllianceJoinedEvent(localProfile);
        if (Has(EventFlags.MEMBER_RANK_CHANGED) && !isOut)
            _memberRanksChanged.ForEach(AllianceEvents.TriggerAllianceMemberRankChangedEvent);
        if (Has(EventFlags.CONTRIBUTION_UPDATED) && !isOut)
            AllianceEvents.TriggerAllianceContributedEvent(localProfile);
        if (!Has(EventFlags.DIPLOMACY_UPDATED))
            return;
        AllianceEvents.TriggerAllianceDiplomacyUpdatedEvent(_updatedDiplomaticAlliances, _userActionDiplomacyUpdate);
        _userActionDiplomacyUpdate = false;
    }

    bool Has(int flags) => (_dirtyEventFlags & flags) != 0;

    void AddOnce<T>(List<T> list, T news, int flag)
    {
        if (list.Contains(news))
            return;
        list.Add(news);
        _dirtyEventFlags |= flag;
    }
}
