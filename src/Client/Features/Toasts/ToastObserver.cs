#nullable enable
using System;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.Tutorial;

namespace Vantro.Orvex.HUD;

/// <summary>
/// Watches a feature and makes news of what happens there. One more is a class derived from this beside the others, and its element in
/// Toasts.master.xml.
/// </summary>
public abstract class ToastObserver : SessionListener
{
    [Stored] protected ToastLocaleSettings _localeSettings = null!;

    /// <summary>Unless the same news wait already.</summary>
    protected static void EnqueueToast(Toast toast) => EnqueueOrCombineToast(toast, static _ => { });

    /// <param name="compareCallback">Gets the news that wait already, to bring them up to date.</param>
    protected static void EnqueueOrCombineToast(Toast toast, Action<Toast> compareCallback)
    {
        if (TutorialManager.IsActive)
            return;

        var queue = ToastManager.Instance.Context.ToastQueue;
        foreach (var waiting in queue)
        {
            if (!waiting.Matches(toast))
                continue;
            compareCallback(waiting);
            return;
        }

        queue.Enqueue(toast);
    }
}
