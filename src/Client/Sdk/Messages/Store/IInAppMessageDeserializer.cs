using System.Collections.Generic;

namespace Halvane.InAppMessaging.Provider;

public interface IInAppMessageDeserializer
{
    /// <summary>All of an answer that can be read and shown. Throws for what is no JSON at all.</summary>
    List<InAppMessage> GetInAppMessagesFromResponse(string? inAppMessageData);

    /// <summary>Null for one that can't be read.</summary>
    InAppMessage? GetInAppMessageFromJson(string inAppMessageJson);
}
