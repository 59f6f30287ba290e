using System;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.Tutorial;

namespace Vantro.Orvex.HUD;

/// <summary>
/// Watches a feature and makes news of what happens there. One more is a class derived from this, beside its feature, and its text in
/// <see cref="ToastLocaleSettings"/>; it is found by its type.
/// </summary>
public abstract class ToastObserver : SessionListener
{
    protected ToastLocaleSettings _localeSettings = null!;

    public static void AddAll(SceneObject holder, ToastLocaleSettings texts)
    {
        foreach (var type in typeof(ToastObserver).Assembly.GetTypes().Where(static type => !type.IsAbstract && type.IsSubclassOf(typeof(ToastObserver))))
            ((ToastObserver)holder.AddComponent(type))._localeSettings = texts;
    }

    /// <summary>Unless the same news wait already.</summary>
    protected static void EnqueueToast(Toast toast) => EnqueueOrCombineToast(toast, static _ => { });

    /// <param name="compareCallback">Gets the news that wait already, to bring them up to date.</param>
    protected static void EnqueueOrCombineToast(Toast toast, Action<Toast> compareCallback)
    {
        if (TutorialManager.IsBlockingInput && !toast.WaitsForLearners)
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
