using System;
using System.Collections;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>The last third of a fight, in which everything counts twice.</summary>
static class BoostMode
{
    /// <summary>Tells whether it is on: now, and when it begins and ends.</summary>
    public static IEnumerator Follow(TerritoryTakeover takeover, Action<bool> tell)
    {
        tell(takeover.BoostModeActive);
        foreach (var change in (DateTime[])[takeover.BoostModeStartTime, takeover.EndDateTime])
        {
            if (change <= DateTimeUtils.UtcNow)
                continue;

            yield return (float)(change - DateTimeUtils.UtcNow).TotalSeconds;
            tell(takeover.BoostModeActive);
        }
    }
}
