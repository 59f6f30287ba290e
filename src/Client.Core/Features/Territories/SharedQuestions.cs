using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Whoever asks for what is being fetched already waits for the same answer.</summary>
sealed class SharedQuestions<T>
{
    readonly Dictionary<long, List<CallbackContainer<T>>> _waiting = [];

    /// <summary>True for the first who asks, who has to send the request, and to end it with <see cref="Answer"/> or <see cref="Fail"/>.</summary>
    /// <param name="caller">Null for whoever only wants the data to come.</param>
    public bool IsNew(long id, CallbackContainer<T>? caller)
    {
        var isNew = !_waiting.TryGetValue(id, out var callers);
        if (isNew)
            _waiting[id] = callers = [];
        if (caller != null)
            callers!.Add(caller);
        return isNew;
    }

    public void Answer(long id, T? value) => Take(id).AnswerAll(caller => caller.OnSuccess?.Invoke(value!));

    public void Fail(long id, GSError? error) => Take(id).AnswerAll(caller => caller.OnError?.Invoke(error));

    public void AnswerAll(Func<long, T?> find) => _waiting.Keys.ToList().ForEach(id => Answer(id, find(id)));

    public void FailAll(GSError? error) => _waiting.Keys.ToList().ForEach(id => Fail(id, error));

    // Taken out first: whoever is answered may ask again.
    List<CallbackContainer<T>> Take(long id) => _waiting.Remove(id, out var callers) ? callers : [];
}
