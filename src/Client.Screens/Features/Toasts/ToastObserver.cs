using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>
/// Watches a feature and makes news of what happens there. One more is a class derived from this, beside its feature, and its text in
/// <see cref="ToastLocaleSettings"/>; it is found by its type.
/// </summary>
public abstract class ToastObserver : SessionListener
{
    /// <summary>Seconds in which the map shows how a fight ends whose result the server has told already.</summary>
    const double LongestEnd = 2;

    protected ToastLocaleSettings _localeSettings = null!;

    static ToastManager Toasts => ToastManager.Instance;

    public static void AddAll(SceneObject holder, ToastLocaleSettings texts)
    {
        OneByOne.Do(typeof(ToastObserver).Assembly.GetTypes().Where(static type => !type.IsAbstract && type.IsSubclassOf(typeof(ToastObserver))), "while it was made",
            type => ((ToastObserver)holder.AddComponent(type))._localeSettings = texts);
    }

    /// <summary>Shows it, unless the same news wait already.</summary>
    protected static void EnqueueToast(Toast toast) => EnqueueOrCombineToast(toast, static _ => { });

    /// <param name="compareCallback">Gets the news that wait already, to bring them up to date.</param>
    protected static void EnqueueOrCombineToast(Toast toast, Action<Toast> compareCallback)
    {
        if (TutorialManager.IsBlockingInput && !toast.WaitsForLearners)
            return;

        var queue = Toasts.Context.ToastQueue;
        foreach (var waiting in queue)
        {
            if (!waiting.Matches(toast))
                continue;
            compareCallback(waiting);
            return;
        }

        queue.Enqueue(toast);
        if (!toast.ComesFirst && FleetsManager.Instance.HaveFleetsInCombat())
            Toasts.Context.QuietUntil = Clock.UnscaledTime + LongestEnd;
        if (toast.ComesFirst)
            Sort(queue);
    }

    /// <summary>Too old to be news.</summary>
    protected static bool IsExpired(DateTime happened, string kind) => Toasts.IsToastExpired(happened, kind);
    protected static bool IsExpired(Notification notification, string kind) => IsExpired(notification.CreatedTimestamp.ToDateTime(), kind);

    static void Sort(Queue<Toast> queue)
    {
        // A victory and the level that it brings come at once.
        var sorted = queue.OrderByDescending(static news => news.ComesFirst).ThenBy(static news => news.State == ToastState.LevelReached).ToList();
        queue.Clear();
        foreach (var news in sorted)
            queue.Enqueue(news);
    }
}
