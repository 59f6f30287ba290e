using System;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

public static class CallbackContainerExtensions
{
    /// <summary>
    /// Gives those who share a question their answer: <c>askers.AnswerAll(asker => asker.OnSuccess?.Invoke(answer))</c>. One that fails at it
    /// keeps it from nobody. Take the askers out of their list before, as whoever is answered may ask again.
    /// </summary>
    public static void AnswerAll<T>(this IEnumerable<CallbackContainer<T>?> askers, Action<CallbackContainer<T>> tell)
    {
        foreach (var asker in askers)
            if (asker != null)
                // The log then names the class that asked.
                OneByOne.Try((object?)asker.OnSuccess ?? (object?)asker.OnError ?? asker, "when its question was answered", _ => tell(asker));
    }
}
