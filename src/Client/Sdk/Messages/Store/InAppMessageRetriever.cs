using System;
using System.Collections.Generic;
using Halvane.InAppMessaging.Provider;

namespace Halvane.InAppMessaging.Retriever;

/// <summary>Takes in what the messaging server, or whoever stands in for it, answers.</summary>
public class InAppMessageRetriever(
    IInAppMessageDeserializer inAppMessageDeserializer, IInAppMessageFileStorage inAppMessageFileStorage, IInAppMessageCache inAppMessageCache, IBackgroundWork backgroundWork)
    : IInAppMessageRetriever
{
    /// <summary>Fetches the text. It calls back on the main thread, or never.</summary>
    public static Action<Action<string>>? OnInAppMessagesRawServerFetched { get; set; }

    /// <summary>Hears of each answer on the SDK's own thread.</summary>
    public static Action<List<InAppMessage>>? OnInAppMessagesRetrieved { get; set; }

    public void FetchInAppMessages() => OnInAppMessagesRawServerFetched?.Invoke(text => backgroundWork.ScheduleBackgroundWork(() => Take(text), null));

    void Take(string text)
    {
        var messages = inAppMessageDeserializer.GetInAppMessagesFromResponse(text);
        inAppMessageCache.AddToData([.. messages]);
        OnInAppMessagesRetrieved?.Invoke(messages);
        inAppMessageFileStorage.StoreInAppMessages(text);
    }
}
