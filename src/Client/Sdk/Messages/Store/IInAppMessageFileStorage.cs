using System;
using System.Collections.Generic;

namespace Halvane.InAppMessaging.Provider;

/// <summary>Keeps the last messages of each player, and how often they were seen, for a start without the server.</summary>
public interface IInAppMessageFileStorage
{
    /// <summary>Writes them at once. The text is that of the server.</summary>
    void StoreInAppMessages(string inAppMessages);

    void StoreInAppMessageStats(InAppMessage inAppMessage);

    /// <param name="callback">Runs on the SDK's own thread.</param>
    void Restore(Action<List<InAppMessage>> callback);

    /// <summary>Deletes those of all players.</summary>
    void Reset();

    /// <summary>Null for one that nobody has seen.</summary>
    FrequencyState? GetInAppMessageStats(InAppMessage inAppMessage);
}
