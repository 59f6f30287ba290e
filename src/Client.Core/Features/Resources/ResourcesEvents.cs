/*
 * Passes a resources update on to listeners; ResourcesService raises it after its own amounts and
 * caps are set.
 */
namespace Vantro.OrvexServer.Events;

/// <summary>News about the player's resources.</summary>
public static class ResourcesEvents
{
    public static HubEvent<PlayerResources> ResourcesChangedEvent;

    public static void TriggerResourcesChangedEvent(PlayerResources newResources) => ResourcesChangedEvent.Raise(newResources);
}
