/*
 * Decides which cached messages may be shown now, and links the cache with the files and the
 * retriever. Init fills the cache from disk, and FetchInAppMessages has the retriever ask for
 * newer ones. GetActiveByPlacement then takes the first message of a placement that passes
 * IsAvailable: within its dates, allowed by frequency and rules, and prefetched if it has to be.
 * GetInAppMessagesPlacementStatus goes through the same checks to tell why a message is held back.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halvane.InAppMessaging.Retriever;
using Halvane.RuleEngine;

namespace Halvane.InAppMessaging.Provider;

public class InAppMessageProvider(IFrequencyService frequencyService, IInAppMessageRetriever inAppMessageRetriever, IAtomicReference<IClockProvider> clockProvider,
    IPredicateService predicateService, IInAppMessageCache inAppMessageCache, IInAppMessageFileStorage inAppMessageFileStorage) : IInAppMessageProvider
{
    HashSet<string> _prefetchedMessagesIds = [];

    DateTime Now => clockProvider.Get().GetServerTime();

    public void Init() => Restore();

    public void FetchInAppMessages() => inAppMessageRetriever.FetchInAppMessages();

    /// <summary>
    /// The order in which the cache returns the messages decides which of several available ones
    /// wins.
    /// </summary>
    public InAppMessage? GetActiveByPlacement(string placement) => inAppMessageCache.GetByPlacement(placement).Find(IsAvailable);

    public InAppMessage? GetById(string id) => inAppMessageCache.GetById(id);

    public bool InAppMessageExists(string id) => inAppMessageCache.Exists(id);

    /// <summary>
    /// Null, not an empty dictionary, means that the placement has no cached messages. Ids must be
    /// unique within a placement, since ToDictionary throws on a second one.
    /// </summary>
    public Dictionary<string, List<InAppMessageStatus>>? GetInAppMessagesPlacementStatus(string placement) =>
        inAppMessageCache.GetByPlacement(placement) is { Count: > 0 } messages ? messages.ToDictionary(static message => message.Id, message => StatusesOf(message).ToList()) : null;

    public void StoreStats(InAppMessage? inAppMessage)
    {
        if (inAppMessage != null)
            inAppMessageFileStorage.StoreInAppMessageStats(inAppMessage);
    }

    public FrequencyState? GetInAppMessageStats(string id) => GetById(id)?.Frequency?.Stats;

    /// <summary>
    /// Replaces the former ids instead of adding to them, and keeps the caller's set itself, so
    /// later changes to that set count here too.
    /// </summary>
    public void StorePrefetchedMessagesIds(HashSet<string> prefetchedMessagesIds) => _prefetchedMessagesIds = prefetchedMessagesIds;

    public bool IsActive(InAppMessage inAppMessage) =>
        HasStarted(inAppMessage) && !HasEnded(inAppMessage) && frequencyService.CanDisplay(inAppMessage) && predicateService.Eval(inAppMessage.Rules);

    /// <summary>
    /// Only TRIGGERED messages have to be prefetched; the other types pass at once.
    /// </summary>
    public bool IsMessagePrefetched(InAppMessage inAppMessage) => inAppMessage.Type != InAppMessageType.TRIGGERED || _prefetchedMessagesIds.Contains(inAppMessage.Id);

    /// <summary>
    /// The cache is filled when the storage calls back from its background job, so a lookup right
    /// after Init may still find nothing.
    /// </summary>
    public void Restore() => inAppMessageFileStorage.Restore(messages => inAppMessageCache.AddToData([.. messages]));

    public void Reset(bool flushDiskCache)
    {
        inAppMessageCache.Reset();
        if (flushDiskCache)
            inAppMessageFileStorage.Reset();
    }

    public void DeleteMessage(InAppMessage? inAppMessage)
    {
        if (inAppMessage != null)
            inAppMessageCache.RemoveInAppMessage(inAppMessage);
    }

    /// <summary>
    /// No start date means already started, and a start exactly at Now counts as started.
    /// </summary>
    bool HasStarted(InAppMessage message) => message.StartDate is not { } start || start <= Now;

    /// <summary>
    /// Comparing a null EndDate gives false, so a message without one doesn't end. At exactly
    /// EndDate it hasn't ended yet.
    /// </summary>
    bool HasEnded(InAppMessage message) => message.EndDate < Now;

    bool IsAvailable(InAppMessage message) => IsActive(message) && IsMessagePrefetched(message);

    /// <summary>All that speaks against it, not just the first.</summary>
    IEnumerable<InAppMessageStatus> StatusesOf(InAppMessage message)
    {
        // Available stands alone. Otherwise the checks below are the parts of IsAvailable one by
        // one, and each that fails adds its status.
        if (IsAvailable(message))
        {
            yield return InAppMessageStatus.Available;
            yield break;
        }

        if (!HasStarted(message))
            yield return InAppMessageStatus.NotStarted;
        if (HasEnded(message))
            yield return InAppMessageStatus.Ended;
        if (!IsMessagePrefetched(message))
            yield return InAppMessageStatus.NotPrefetched;
        if (!predicateService.Eval(message.Rules))
            yield return InAppMessageStatus.RuleEngineImparity;
        if (!frequencyService.CanDisplay(message))
            yield return InAppMessageStatus.FrequencyCapped(frequencyService.FrequencyUnitsUnfulfilled(message).Select(static unit => unit.ToString()).ToList());
    }
}
