using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>Waits for the managers of badges, in real time, and asks the store for what they want to count.</summary>
public class PipScheduler : Behaviour
{
    /// <summary>Somebody else is fetching the same offers, and the store tells everybody of them.</summary>
    const int AlreadyFetching = 10;

    readonly List<(Action Received, Action<GSError?> Failed)> _waiting = [];
    ShopCategoryMask _wanted;

    /// <summary>Lets a faction's offers count again after a while.</summary>
    /// <param name="delay">In seconds.</param>
    public void StartCountdownForCategory(PipType pipType, long delay)
    {
        if (pipType is >= PipType.FactionsAmaryn and <= PipType.FactionsOmbrel)
            StartRoutine(CategoryCountdown(delay, () => Hub.PipManager.GetTypeManager<FactionsPipManager>()?.FetchBundles()));
    }

    /// <summary>Whatever is wanted in a frame goes into one request: at the start of the game that is nearly every shelf.</summary>
    public void FetchOffers(ShopCategoryMask categories, Action received, Action<GSError?> failed)
    {
        if (_waiting.Count == 0)
            StartRoutine(FetchWanted());
        _wanted |= categories;
        _waiting.Add((received, failed));
    }

    /// <summary>The player has gone.</summary>
    public void Forget()
    {
        StopAllRoutines();
        _waiting.Clear();
        _wanted = default;
    }

    static IEnumerator CategoryCountdown(long delay, Action callback)
    {
        var end = Clock.RealTime + delay;
        while (Clock.RealTime < end)
            yield return null;
        callback();
    }

    IEnumerator FetchWanted()
    {
        yield return null;
        var (categories, waiting) = (_wanted, _waiting.ToArray());
        _waiting.Clear();
        _wanted = default;
        if (!Hub.App.Services.HasService<ShopService>())
            yield break;

        OrvexApp.Service<ShopService>().FetchBundles("virtual", categories, new CallbackContainer<List<Bundle>>(
            _ => OneByOne.Do(waiting.Select(static one => one.Received), "when its offers came", static received => received()),
            error =>
            {
                if (error is not { Code: AlreadyFetching })
                    OneByOne.Do(waiting.Select(static one => one.Failed), "when its offers didn't come", failed => failed(error));
            },
            CallbackErrorHandling.HandleError));
    }
}
