using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>News about the player's station, and the alliance's modules.</summary>
public static class StarbaseEvents
{
    public static HubEvent<List<int>> OnStarbaseModulesChange;

    /// <summary>All modules that can be built or upgraded now.</summary>
    public static HubEvent<List<ModuleData>> DidMeetUpgradeRequirementEvent;

    public static HubEvent<List<Job>> DidChangeStarbaseRelatedJobs;

    /// <summary>The request is about to be sent.</summary>
    public static HubEvent<ModuleData> RequestHarvestResourcesEvent;

    public static HubEvent<ModuleData, ResourceData> ResourceHarvestedEvent;
    public static HubEvent<StarbaseShieldData> StarbaseShieldActivatedEvent;
    public static HubEvent StarbaseShieldDisabledEvent;
    public static HubEvent<StarbaseShieldData> StarbaseShieldChanged;
    public static HubEvent StarbaseAttackIncomingEvent;
    public static HubEvent StarbaseCeaseFireChangedEvent;
    public static HubEvent<int> OnResourceCollected;
    public static HubEvent<Starbase> PlayerStarbaseUpdated;
    public static HubEvent<StarbaseData> PlayerStarbaseDataUpdated;

    public static void TriggerStarbaseModulesChange(List<int> updatedModules) => OnStarbaseModulesChange.Raise(updatedModules);
    public static void OnDidMeetUpgradeRequirementEvent(List<ModuleData> moduleData) => DidMeetUpgradeRequirementEvent.Raise(moduleData);
    public static void OnDidChangeStarbaseRelatedJobsEvent(List<Job> jobData) => DidChangeStarbaseRelatedJobs.Raise(jobData);
    public static void TriggerRequestHarvestResourcesStateEvent(ModuleData moduleData) => RequestHarvestResourcesEvent.Raise(moduleData);
    public static void TriggerResourceHarvestedEvent(ModuleData moduleData, ResourceData resourceData) => ResourceHarvestedEvent.Raise(moduleData, resourceData);
    public static void TriggerStarbaseShieldActivatedEvent(StarbaseShieldData shieldData) => StarbaseShieldActivatedEvent.Raise(shieldData);
    public static void TriggerStarbaseShieldDisabledEvent() => StarbaseShieldDisabledEvent.Raise();
    public static void OnStarbaseShieldChangedEvent(StarbaseShieldData shieldData) => StarbaseShieldChanged.Raise(shieldData);
    public static void TriggerStarbaseAttackIncomingEvent() => StarbaseAttackIncomingEvent.Raise();
    public static void TriggerStarbaseCeaseFireChangedEvent() => StarbaseCeaseFireChangedEvent.Raise();
    public static void TriggerResourceCollected(int moduleId) => OnResourceCollected.Raise(moduleId);
    public static void TriggerPlayerStarbaseUpdated(Starbase starbase) => PlayerStarbaseUpdated.Raise(starbase);
    public static void TriggerPlayerStarbaseDataUpdated(StarbaseData starbaseData) => PlayerStarbaseDataUpdated.Raise(starbaseData);
}
