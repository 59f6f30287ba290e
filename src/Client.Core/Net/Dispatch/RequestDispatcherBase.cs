/*
 * Keeps the headers common to all requests and passes jobs between their senders and the HTTP
 * client. A job's Send arrives at SendRequest through the interface, the client executes the
 * request, and the job's callback stores the response before it calls HTTPCallback. The generic
 * class casts the job on both ways, so that derived classes get it with its typed parameters.
 * SendRequest adds no headers itself: AddDefaultHeadersAndFields must be called for that.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>Sends requests to a server, with the headers that all of them have. What becomes of the answer is left to derived classes.</summary>
public abstract class RequestDispatcherBase : IRequestDispatcherActions
{
    protected readonly IHttpClient _httpClient;
    readonly Dictionary<string, string> _defaultHeaders = new();

    protected RequestDispatcherBase(IHttpClient httpClient) => _httpClient = httpClient;

    public void SetDefaultHeader(string key, string value)
    {
        ArgumentNullException.ThrowIfNull(key);
        // A null or empty value goes out as "unset"; setting a key again replaces its value.
        _defaultHeaders[key] = string.IsNullOrEmpty(value) ? "unset" : value;
    }

    public void AddDefaultHeadersAndFields(HttpRequest request)
    {
        foreach (KeyValuePair<string, string> header in _defaultHeaders)
            request.Headers.Add(header.Key, header.Value);
        request.EtagConfigData = default;
    }

    void IRequestDispatcherActions.SendRequest(RequestDispatcherJob job) => SendRequest(job);

    void IRequestDispatcherActions.HTTPCallback(RequestDispatcherJob job) => HTTPCallback(job);

    protected virtual void SendRequest(RequestDispatcherJob job) => _httpClient.ExecuteRequest(job.Request, job.HTTPCompleteCallback, false);

    protected abstract void HTTPCallback(RequestDispatcherJob job);
}

/// <summary>Sends jobs that carry something for their caller.</summary>
public abstract class RequestDispatcherBase<T> : RequestDispatcherBase
{
    protected RequestDispatcherBase(IHttpClient httpClient) : base(httpClient)
    {
    }

    protected virtual RequestDispatcherJob<T> GetJob() => new(this);

    protected sealed override void SendRequest(RequestDispatcherJob job) => SendRequest((RequestDispatcherJob<T>)job);

    protected sealed override void HTTPCallback(RequestDispatcherJob job) => HTTPCallback((RequestDispatcherJob<T>)job);

    /// <summary>
    /// "base." is needed: a plain SendRequest(job) would pick this same overload and never end.
    /// </summary>
    protected virtual void SendRequest(RequestDispatcherJob<T> job) => base.SendRequest(job);

    protected abstract void HTTPCallback(RequestDispatcherJob<T> job);
}
