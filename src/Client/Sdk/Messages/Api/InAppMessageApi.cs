/*
 * Connects the game with the messaging service and the message provider, and hands each message to
 * whoever can show it. A trigger asks the service for the next message of a placement, and TryShow
 * picks the rich message service, the system dialog or the game's own listeners by its type. Those
 * listeners are held here, but the two fetch callbacks are static in InAppMessageRetriever, so all
 * instances share them.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using Halvane.InAppMessaging.Api.Public;
using Halvane.InAppMessaging.Provider;
using Halvane.InAppMessaging.Retriever;
using Halvane.InAppMessaging.SystemDialog;

namespace Halvane.InAppMessaging.Api.Internal;

public class InAppMessageApi(
    IInAppMessagingService inAppMessagingService, IInAppMessageProvider inAppMessageProvider, IInAppMessageSystemDialog inAppMessageSystemDialog, IRichMessageService richMessageService)
    : IInAppMessageApi
{
    /// <summary>
    /// Null while nobody listens, and then messages of type TRIGGERED can't be shown. Add and
    /// remove through Change.
    /// </summary>
    Action<string, InAppMessage>? _onTriggeredNewInAppMessage;

    /// <summary>
    /// Ends when a message was shown or the service has no more. If the first is TRIGGERED without
    /// a listener and the second a RICH_MESSAGE, the first is deleted and the second shown. The
    /// deletion has to come before the next question, or the same message could come back forever.
    /// </summary>
    public void TriggerInAppMessage(string placement)
    {
        // What nobody can show makes room for the next one.
        while (inAppMessagingService.GetInAppMessage(placement) is { } message && !TryShow(message, placement))
            inAppMessagingService.DeleteMessage(message.Id);
    }

    /// <summary>
    /// The id is passed on where a placement would be, so listeners get it as their first argument.
    /// An unknown id does nothing.
    /// </summary>
    public void ForceTriggerInAppMessage(string id)
    {
        if (inAppMessageProvider.GetById(id) is not { } message || TryShow(message, id))
            return;

        // Reached only if the message exists and nobody can show it. The id is then tried as a
        // placement.
        inAppMessagingService.DeleteMessage(id);
        TriggerInAppMessage(id);
    }

    public bool InAppMessageExists(string id) => inAppMessageProvider.InAppMessageExists(id);
    /// <summary>
    /// False for an unknown id too.
    /// </summary>
    public bool InAppMessageIsPrefetched(string id) => inAppMessageProvider.GetById(id) is { } message && inAppMessageProvider.IsMessagePrefetched(message);
    public bool InAppMessageIsActive(string id) => inAppMessageProvider.GetById(id) is { } message && inAppMessageProvider.IsActive(message);
    public void FetchInAppMessages() => inAppMessagingService.ForceFetchInAppMessages();
    public void ChangePrefetchedMessages(HashSet<string> prefetchedMessagesIds) => inAppMessageProvider.StorePrefetchedMessagesIds(prefetchedMessagesIds);
    /// <summary>
    /// Replaces the callback for every instance, as the property is static.
    /// </summary>
    public void OnInAppMessagesRawServerFetched(Action<Action<string>>? callback) => InAppMessageRetriever.OnInAppMessagesRawServerFetched = callback;
    public void OnInAppMessagesRetrieved(Action<List<InAppMessage>>? callback) => InAppMessageRetriever.OnInAppMessagesRetrieved = callback;
    public void OnTriggeredNewInAppMessage(Action<string, InAppMessage> callback) => Change(listeners => listeners + callback);
    /// <summary>
    /// Takes away one registration: a callback that was added twice is still called once per
    /// message.
    /// </summary>
    public void RemoveTriggeredNewInAppMessage(Action<string, InAppMessage> callback) => Change(listeners => listeners - callback);
    public Dictionary<string, List<InAppMessageStatus>>? GetInAppMessagesPlacementStatus(string placement) => inAppMessageProvider.GetInAppMessagesPlacementStatus(placement);

    public void HandleImpression(string id, string placement, UIScreenType screenType, string screenCategory, string screenSubcategory, string? previousScreenId, string? previousScreenName,
        string? flowName, int? flowOrder, string? screenContent) => inAppMessagingService.HandleImpression(
            id, placement, screenType, screenCategory, screenSubcategory, previousScreenId, previousScreenName, flowName, flowOrder, screenContent);

    public void HandleAction(string id, string placement, UIScreenType screenType, string screenCategory, string screenSubcategory, UIInteractionType interactionType, string interactionObject,
        string? previousScreenId, string? previousScreenName, UIInteractionObjectCategory? interactionObjectCategory, string? flowName, int? flowOrder, string? screenContent) =>
        inAppMessagingService.HandleAction(id, placement, screenType, screenCategory, screenSubcategory, interactionType, interactionObject, previousScreenId, previousScreenName,
            interactionObjectCategory, flowName, flowOrder, screenContent);

    /// <summary>
    /// Whoever listened has to register again. Until then a trigger deletes the TRIGGERED messages
    /// it meets, as nobody can show them.
    /// </summary>
    public void Reset()
    {
        _onTriggeredNewInAppMessage = null;
        OnInAppMessagesRawServerFetched(null);
        OnInAppMessagesRetrieved(null);
        inAppMessageProvider.Reset(flushDiskCache: true);
    }

    /// <summary>
    /// True means that the message was handed over, not that the player has seen it. False makes
    /// the callers delete it.
    /// </summary>
    bool TryShow(InAppMessage message, string placement)
    {
        switch (message.Type)
        {
            case InAppMessageType.RICH_MESSAGE:
                richMessageService.TriggerRichMessage(message, placement);
                return true;
            case InAppMessageType.SYSTEM_DIALOG:
                inAppMessageSystemDialog.ShowSystemDialog(placement, message);
                return true;
            // The pattern copies the field, so a listener that is removed meanwhile can't turn the
            // call into one on null.
            case InAppMessageType.TRIGGERED when _onTriggeredNewInAppMessage is { } listeners:
                listeners(placement, message);
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Delegates are immutable, so a change builds a new one and swaps it in only if the field
    /// still holds the one that was read. The function may run several times and must do nothing
    /// but compute.
    /// </summary>
    void Change(Func<Action<string, InAppMessage>?, Action<string, InAppMessage>?> change)
    {
        Action<string, InAppMessage>? before;
        do
            before = _onTriggeredNewInAppMessage;
        while (Interlocked.CompareExchange(ref _onTriggeredNewInAppMessage, change(before), before) != before);
    }
}
