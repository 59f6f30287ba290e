using System.Collections.Generic;

namespace Halvane.InAppMessaging.Provider;

/// <summary>The messages that there are, by id and by place. Any thread may ask.</summary>
public interface IInAppMessageCache
{
    InAppMessage? GetById(string id);
    bool Exists(string id);

    /// <summary>The list itself, in the order in which they came; null for a place that was never named.</summary>
    IReadOnlyCollection<string>? GetIdsByPlacement(string placement);

    /// <summary>The most urgent first.</summary>
    List<InAppMessage> GetByPlacement(string placement);

    void Reset();

    /// <summary>Puts these in place of all others. What was counted of them stays.</summary>
    void AddToData(HashSet<InAppMessage> newInAppMessages);

    void RemoveInAppMessage(InAppMessage inAppMessage);
}
