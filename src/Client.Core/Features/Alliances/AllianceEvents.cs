using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>News about the player's alliance, its invitations, its diplomacy and its station.</summary>
public static class AllianceEvents
{
    public static HubEvent AllianceJobsUpdatedEvent;

    /// <summary>Somebody has risen or fallen, come or gone.</summary>
    public static HubEvent<AllianceRank> AllianceMemberRankChangedEvent;
    public static HubEvent<AllianceProfile> LocalAllianceSyncedEvent;

    /// <summary>The player is in another alliance than before, or in none. Whoever needs to know how that came about hears the three below, which come first.</summary>
    public static HubEvent OwnAllianceChangedEvent;
    public static HubEvent AllianceLeftEvent;
    public static HubEvent AllianceKickedEvent;
    public static HubEvent<AllianceProfile> AllianceJoinedEvent;

    public static HubEvent<AllianceProfile> AllianceContributedEvent;
    public static HubEvent<List<string>> AllianceInvitesSentEvent;
    public static HubEvent<List<long>> AllianceInviteReceivedEvent;
    public static HubEvent<List<long>> AllianceInviteExpiredEvent;
    public static HubEvent AllianceInviteUpdatedEvent;
    public static HubEvent<List<long>> AllianceInviteAcceptedEvent;
    public static HubEvent<List<long>> AllianceInviteRejectedEvent;
    public static HubEvent<List<AllianceProfile>, bool> AllianceDiplomacyUpdatedEvent;
    public static HubEvent AllianceStarbaseBuiltEvent;
    public static HubEvent AllianceModulesUpdatedEvent;
    public static HubEvent<Starbase> AllianceStarbaseRelocate;
    public static HubEvent AllianceStarbaseRemovedEvent;
    public static HubEvent<IReadOnlyList<AllianceProfile>> OnAllianceProfilesUpdatedEvent;

    public static void TriggerAllianceJobsUpdatedEvent() => AllianceJobsUpdatedEvent.Raise();
    public static void TriggerAllianceMemberRankChangedEvent(AllianceRank rank) => AllianceMemberRankChangedEvent.Raise(rank);
    public static void TriggerLocalAllianceSyncedEvent(AllianceProfile profile) => LocalAllianceSyncedEvent.Raise(profile);
    public static void TriggerOwnAllianceChangedEvent() => OwnAllianceChangedEvent.Raise();
    public static void TriggerAllianceLeftEvent() => AllianceLeftEvent.Raise();
    public static void TriggerAllianceJoinedEvent(AllianceProfile profile) => AllianceJoinedEvent.Raise(profile);
    public static void TriggerAllianceContributedEvent(AllianceProfile profile) => AllianceContributedEvent.Raise(profile);
    public static void TriggerAllianceKickedEvent() => AllianceKickedEvent.Raise();
    public static void TriggerAllianceInvitesSentEvent(List<string> playersGotInvited) => AllianceInvitesSentEvent.Raise(playersGotInvited);
    public static void TriggerAllianceInviteReceivedEvent(List<long> invitesReceived) => AllianceInviteReceivedEvent.Raise(invitesReceived);
    public static void TriggerAllianceInviteExpiredEvent(List<long> invitesExpired) => AllianceInviteExpiredEvent.Raise(invitesExpired);
    public static void TriggerAllianceInviteUpdatedEvent() => AllianceInviteUpdatedEvent.Raise();
    public static void TriggerAllianceInviteAcceptedEvent(List<long> invitesAccepted) => AllianceInviteAcceptedEvent.Raise(invitesAccepted);
    public static void TriggerAllianceInviteRejectedEvent(List<long> invitesRejected) => AllianceInviteRejectedEvent.Raise(invitesRejected);
    public static void TriggerAllianceDiplomacyUpdatedEvent(List<AllianceProfile> updatedDiplomaticAlliances, bool isUserAction) =>
        AllianceDiplomacyUpdatedEvent.Raise(updatedDiplomaticAlliances, isUserAction);
    public static void TriggerAllianceStarbaseBuiltEvent() => AllianceStarbaseBuiltEvent.Raise();
    public static void TriggerAllianceModulesUpdatedEvent() => AllianceModulesUpdatedEvent.Raise();
    public static void TriggerAllianceStarbaseRelocate(Starbase starbase) => AllianceStarbaseRelocate.Raise(starbase);
    public static void TriggerAllianceStarbaseRemovedEvent() => AllianceStarbaseRemovedEvent.Raise();
    public static void TriggerAllianceProfilesUpdatedEvent(IReadOnlyList<AllianceProfile> allianceProfiles) => OnAllianceProfilesUpdatedEvent.Raise(allianceProfiles);
}
