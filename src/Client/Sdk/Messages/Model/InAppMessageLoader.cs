/*
 * Collects messages made in code and hands them over as one JSON answer, as the server would. Add
 * them first, then let LoadInAppMessagues run; it needs InAppMessageApi, so the package must have
 * been started.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Halvane.InAppMessaging.Provider;

namespace Halvane.InAppMessaging.Utils;

/// <summary>Answers in the messaging server's place, with messages that were made in code.</summary>
public class InAppMessageLoader
{
    readonly List<InAppMessage> _inAppMessages = [];
    readonly HashSet<string> _prefetchedInAppMessagesIds = [];

    public int DelayInSeconds { get; set; }

    /// <param name="isPrefetched">Whether the game needs nothing more to show it.</param>
    public void AddInAppMessage(InAppMessage inAppMessage, bool isPrefetched)
    {
        _inAppMessages.Add(inAppMessage);
        if (isPrefetched)
            _prefetchedInAppMessagesIds.Add(inAppMessage.Id);
    }

    /// <summary>Reads the messages over several frames.</summary>
    public IEnumerator LoadInAppMessagues(Action<string> callback)
    {
        // Nothing runs before the first step of the enumerator, so the delay may be changed until
        // then.
        yield return (float)DelayInSeconds;
        // Told before the answer goes out, so the ids are known when the messages arrive.
        InAppMessagingPackage.InAppMessageApi!.ChangePrefetchedMessages(_prefetchedInAppMessagesIds);
        foreach (var placement in _inAppMessages.SelectMany(static message => message.Placements).Distinct())
            DebugInAppMessagesByPlacement(placement);
        // Two messages give { "messages":[a,b]}, none gives an empty list.
        callback($$"""{ "messages":[{{string.Join(',', _inAppMessages.Select(InAppMessageJsonSerializer.JsonString))}}]}""");
    }

    static void DebugInAppMessagesByPlacement(string placement)
    {
        // A place without messages gives null, which becomes an empty loop here.
        foreach (var (id, statuses) in InAppMessagingPackage.InAppMessageApi!.GetInAppMessagesPlacementStatus(placement) ?? [])
            ZRLogger.LogTrace($"{id}: {string.Join(',', statuses.Select(static status => status.Status))}");
    }
}
