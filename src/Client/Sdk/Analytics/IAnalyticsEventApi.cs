using System.Collections.Generic;

namespace Halvane;

/// <summary>
/// Takes down what happens. Every operation returns at once; whoever calls never hears whether the event arrived. External parameters
/// are copied, and their keys become small letters.
/// </summary>
public interface IAnalyticsEventApi
{
    void TrackCustomEvent(string eventName, Dictionary<string, object?> parameters, EventPriority priority);
    void TrackCustomEvent(EventType eventType, string eventName, Dictionary<string, object?> parameters, EventPriority priority);
    void TrackAppOpen(string deeplinkId, Dictionary<string, object?>? parameters = null);

    void TrackUI(
        string screenId, string screenName, UIScreenType screenType, string screenCategory, string screenSubcategory, UIInteractionType interactionType,
        string interactionObject, string? previousScreenId = null, string? previousScreenName = null, string? previousScreenCategory = null,
        UIInteractionObjectCategory? interactionObjectCategory = null, string? flowName = null, int? flowOrder = null, string? screenContent = null,
        string? screenSection = null, Dictionary<string, object?>? externalParameters = null);

    void TrackDeviceProperty(string propertyName, object? propertyValue);

    /// <summary>For what the server has to know while the player is still signed in. All else waits until there is more of it.</summary>
    void SendNow();
}
