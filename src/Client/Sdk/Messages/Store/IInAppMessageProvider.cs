using System.Collections.Generic;

namespace Halvane.InAppMessaging.Provider;

/// <summary>Decides which message a place shows.</summary>
public interface IInAppMessageProvider
{
    /// <summary>Brings back what was stored.</summary>
    void Init();

    void FetchInAppMessages();

    /// <summary>The most urgent that may be shown now, or null.</summary>
    InAppMessage? GetActiveByPlacement(string placement);

    InAppMessage? GetById(string id);
    bool InAppMessageExists(string id);

    /// <summary>What keeps each message of a place away, by id; null for a place without any.</summary>
    Dictionary<string, List<InAppMessageStatus>>? GetInAppMessagesPlacementStatus(string placement);

    void StoreStats(InAppMessage? inAppMessage);
    FrequencyState? GetInAppMessageStats(string id);

    /// <summary>The messages for which the game has what it needs. The set stays the caller's own.</summary>
    void StorePrefetchedMessagesIds(HashSet<string> prefetchedMessagesIds);

    /// <summary>Whether the message's time has come and isn't over, it wasn't shown too often, and its rule holds.</summary>
    bool IsActive(InAppMessage inAppMessage);

    bool IsMessagePrefetched(InAppMessage inAppMessage);
    void Restore();
    void Reset(bool flushDiskCache);
    void DeleteMessage(InAppMessage? inAppMessage);
}
