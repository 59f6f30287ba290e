using System;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>
/// One request. Repeated attempts send the same object, so that the server knows them by their id. Two requests that ask for
/// the same thing are equal.
/// </summary>
public abstract class HttpRequest
{
    public enum RequestPriority
    {
        HIGH = -1, NORMAL = 0
    }

    public const int DEFAULT_NUM_RETRIES = 5;
    public const string TransactionHeader = "X-TRANSACTION-ID";

    protected HttpRequest(string url, string path, string? rawPath, RequestMethod method)
    {
        ROOT_URL = url;
        Path = path;
        RawPath = string.IsNullOrEmpty(rawPath) ? path : rawPath;
        URL = string.IsNullOrEmpty(path) ? url : url + "/" + path;
        Method = method;
        Headers = new Dictionary<string, string> { [TransactionHeader] = Uid };
    }

    public string Uid { get; } = Guid.NewGuid().ToString();
    public string ROOT_URL { get; }
    public string Path { get; }

    /// <summary>The path before its values were filled in. Statistics name requests by it.</summary>
    public string RawPath { get; }

    public string URL { get; }
    public RequestMethod Method { get; set; }
    public RequestTimeoutTolerance TimeoutPolicy { get; set; } = RequestTimeoutTolerance.DEFAULT;
    public EtagConfigData EtagConfigData { get; set; }
    public RequestPriority Priority { get; set; }

    /// <summary>The kinds of records, by their numbers, without which a reply answers nothing, whatever its status says.</summary>
    public int[] NeededRecords { get; set; } = [];

    /// <summary>The kinds of records in its last reply, by their numbers.</summary>
    public IReadOnlySet<int> BroughtRecords { get; set; } = new HashSet<int>();

    public int MaxRetries { get; set; } = DEFAULT_NUM_RETRIES;

    /// <summary>A refusal is an answer: only one that never came is asked for again.</summary>
    public bool TakesRefusals { get; set; }

    public int CurrentRetries { get; private set; }

    /// <summary>When it last left and when its reply was there, as timestamps of <see cref="Clock.Source"/>. The caller hears of both frames later.</summary>
    public (long Sent, long Answered) Travel { get; set; }

    public Dictionary<string, string> Headers { get; }
    public OnRetry? OnRetry { get; set; }

    /// <summary>The caller says itself when it is done with the response (<see cref="HttpResponse.CallbackComplete"/>).</summary>
    public bool AsyncCallback { get; set; }

    /// <summary>Those who wait for the answer to a question, as a list of their callbacks. Null for an order.</summary>
    public object? Askers { get; set; }

    /// <summary>The reply doesn't wait for those of earlier requests.</summary>
    public bool IgnoreCallbackOrdering { get; set; }

    public abstract string MethodVerb { get; }

    public virtual bool ShouldCompress
    {
        get => false;
        set { }
    }

    public string SerialisedCacheFilename =>
        string.IsNullOrEmpty(EtagConfigData.CachedResponseFilenameOverride) ? URL : EtagConfigData.CachedResponseFilenameOverride;

    public void IncrementCurrentRetryAndTriggerCallback()
    {
        CurrentRetries++;
        OnRetry?.Invoke(CurrentRetries, MaxRetries);
    }

    public virtual WebRequest CreateWebRequest()
    {
        var request = new WebRequest(URL, MethodVerb) { Name = $"{MethodVerb} {RawPath}" };
        foreach (KeyValuePair<string, string> header in Headers)
            request.SetHeader(header.Key, header.Value);
        return request;
    }

    public override bool Equals(object? obj) => ReferenceEquals(this, obj);

    public override int GetHashCode() => HashOf(URL);

    public override string ToString() => $"[HttpRequest: Uid={Uid}, URL={SecretMask.Apply(URL)}]";

    protected static int HashOf(string? text) => text == null ? 0 : TwoLaneHash.Of(text);

    protected bool IsSameAs(HttpRequest? other) => other?.GetType() == GetType() && other.GetHashCode() == GetHashCode();
}
