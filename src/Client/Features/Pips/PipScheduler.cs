using System;
using System.Collections;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Notifications;

/// <summary>Waits for the managers of badges, in real time.</summary>
public class PipScheduler : Behaviour
{
    /// <summary>Then a faction's offers count again.</summary>
    /// <param name="delay">In seconds.</param>
    public void StartCountdownForCategory(PipType pipType, long delay)
    {
        if (pipType is >= PipType.FactionsAmaryn and <= PipType.FactionsOmbrel)
            StartRoutine(CategoryCountdown(delay, () => Hub.PipManager.GetTypeManager<FactionsPipManager>()?.FetchBundles()));
    }

    static IEnumerator CategoryCountdown(long delay, Action callback)
    {
        var end = Clock.RealTime + delay;
        while (Clock.RealTime < end)
            yield return null;
        callback();
    }
}
