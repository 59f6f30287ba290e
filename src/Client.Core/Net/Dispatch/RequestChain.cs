using System;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>Requests that follow each other as long as they succeed. Good for one run.</summary>
public class RequestChain<T>
{
    readonly List<Action<CallbackContainer<T>>> _requests = new();
    readonly CallbackContainer<T> _callback;
    bool _started;
    int _counter;

    public RequestChain() => _callback = new CallbackContainer<T>(OnRequestSuccess, OnRequestError);

    /// <summary>Gets the result of the last request.</summary>
    public Action<T>? OnComplete { get; set; }

    /// <summary>Gets the first error, which ends the chain.</summary>
    public Action<GSError?>? OnError { get; set; }

    public void AddRequest(Action<CallbackContainer<T>> request)
    {
        if (_started)
            throw new InvalidOperationException("Cannot add new requests after the chain has started!");
        _requests.Add(request);
    }

    public void Start()
    {
        if (_started)
            throw new InvalidOperationException("Cannot start chain, Chain already started!");
        if (_requests.Count == 0)
            throw new InvalidOperationException("Cannot start chain, Chain has no requests!");
        _started = true;
        _requests[0](_callback);
    }

    void OnRequestSuccess(T result)
    {
        if (++_counter < _requests.Count)
        {
            _requests[_counter](_callback);
            return;
        }
        OnComplete?.Invoke(result);
        CleanUp();
    }

    void OnRequestError(GSError? error)
    {
        OnError?.Invoke(error);
        CleanUp();
    }

    void CleanUp()
    {
        _requests.Clear();
        OnComplete = null;
        OnError = null;
    }
}
