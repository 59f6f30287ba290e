using System;
using System.Collections.Generic;

namespace Halvane.InAppMessaging.Api.Public;

/// <summary>The messages as the game deals with them.</summary>
public interface IInAppMessageApi
{
    /// <summary>The player has come to a place. Shows what there is to say there, if anything.</summary>
    void TriggerInAppMessage(string placement);

    /// <summary>Shows one whatever speaks against it.</summary>
    void ForceTriggerInAppMessage(string id);

    bool InAppMessageExists(string id);
    bool InAppMessageIsPrefetched(string id);
    bool InAppMessageIsActive(string id);

    /// <summary>Asks the server now.</summary>
    void FetchInAppMessages();

    /// <summary>Lets the game show these, and no others.</summary>
    void ChangePrefetchedMessages(HashSet<string> prefetchedMessagesIds);

    /// <summary>Who asks the server; null for nobody. There is one.</summary>
    void OnInAppMessagesRawServerFetched(Action<Action<string>>? callback);

    /// <summary>Who hears of each answer, on the SDK's own thread; null for nobody. There is one.</summary>
    void OnInAppMessagesRetrieved(Action<List<InAppMessage>>? callback);

    /// <summary>Shows the messages that the game lays out itself. Gets the place, or the id of one that was forced, and the message.</summary>
    void OnTriggeredNewInAppMessage(Action<string, InAppMessage> callback);

    void RemoveTriggeredNewInAppMessage(Action<string, InAppMessage> callback);

    /// <summary>Why each message of a place is shown or isn't, by id; null for a place without any.</summary>
    Dictionary<string, List<InAppMessageStatus>>? GetInAppMessagesPlacementStatus(string placement);

    /// <inheritdoc cref="IInAppMessagingService.HandleImpression"/>
    void HandleImpression(string id, string placement, UIScreenType screenType, string screenCategory, string screenSubcategory, string? previousScreenId = null,
        string? previousScreenName = null, string? flowName = null, int? flowOrder = null, string? screenContent = null);

    /// <inheritdoc cref="IInAppMessagingService.HandleAction"/>
    void HandleAction(string id, string placement, UIScreenType screenType, string screenCategory, string screenSubcategory, UIInteractionType interactionType, string interactionObject,
        string? previousScreenId = null, string? previousScreenName = null, UIInteractionObjectCategory? interactionObjectCategory = null, string? flowName = null, int? flowOrder = null,
        string? screenContent = null);

    /// <summary>Forgets everything, also what is stored of other players, and all who listen.</summary>
    void Reset();
}
