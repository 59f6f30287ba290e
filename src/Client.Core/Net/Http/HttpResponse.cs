/*
 * Holds one reply: status, headers, error, measurements and a body that is kept as a stream and
 * turned into text on demand. Update fills it in steps and leaves alone what it gets no value for;
 * Reset empties it for the next request. Text and stream belong together: setting a new stream
 * drops the text made from the old one.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using System.Text;

namespace Vantro.Networking.Core;

/// <summary>A reply. The client reuses it as soon as the callback that got it is done with it.</summary>
public class HttpResponse
{
    public enum CallbackWaitState
    {
        DontWait, WaitForCallback, WaitingForCallback, Complete
    }

    public struct HTTPMetrics
    {
        public DateTime StartTime;
        public DateTime EndTime;
        public ulong UploadedBytes;
        public ulong DownloadedBytes;
        public long ResponseCode;
        public bool IsError;
    }

    /// <summary>
    /// Used whenever no headers are passed in. Names are found in upper or lower case; a dictionary
    /// from outside keeps its own way of comparing.
    /// </summary>
    readonly Dictionary<string, string> _ownHeaders = new(StringComparer.OrdinalIgnoreCase);
    string? _body;
    Stream? _responseStream;

    public HTTPMetrics Metrics;

    public HttpResponse() => Headers = _ownHeaders;

    public HttpResponse(HttpRequest request, long responseCode, Stream? responseStream, Dictionary<string, string>? headers)
        : this(request, (int)responseCode, responseStream, null, headers)
    {
    }

    public HttpResponse(HttpRequest request, int responseCode, Stream? responseStream, string? errorBody, Dictionary<string, string>? headers)
    {
        Request = request;
        ResponseCode = responseCode;
        Headers = headers ?? _ownHeaders;
        _responseStream = responseStream;
        // Takes precedence over the stream, as Body returns text that is there already.
        _body = errorBody;
        if (responseStream != null)
            responseStream.Position = 0;
    }

    /// <summary>There from when the response leaves the pool until it goes back.</summary>
    [AllowNull] public HttpRequest Request { get => Late.Of(field); set; }
    public int ResponseCode { get; set; }

    /// <summary>The body comes from the copy on disk.</summary>
    public bool IsCachedResponse { get; set; }

    public HTTPClientError Error { get; set; }
    public Dictionary<string, string> Headers { get; set; }
    public CallbackWaitState CallbackWait { get; set; }

    public Stream? ResponseStream
    {
        get => _responseStream;
        set => (_responseStream, _body) = (value, null);
    }

    public int Length => _body?.Length ?? (int)(_responseStream?.Length ?? 0);

    public string Body
    {
        get
        {
            if (_body != null || _responseStream is not { Length: > 0 })
                return _body ?? "";
            // Someone may have read from the stream before, so it is rewound first. It stays open
            // and is left at its end: whoever reads it next must rewind it too.
            _responseStream.Position = 0;
            using var reader = new StreamReader(_responseStream, Encoding.UTF8, false, -1, leaveOpen: true);
            return _body = reader.ReadToEnd();
        }
    }

    public void Update(HttpRequest request, long code, Stream? stream, Dictionary<string, string>? headers)
    {
        Request = request;
        // A negative code stands for none: after Reset the code is -1, an update with 200 sets it,
        // and a further one with -1 keeps the 200.
        if (code >= 0)
            ResponseCode = (int)code;
        if (stream != null)
            ResponseStream = stream;
        if (headers != null)
            Headers = headers;
    }

    /// <summary>The caller is done with the response.</summary>
    public void CallbackComplete() => CallbackWait = CallbackWaitState.Complete;

    public void Reset()
    {
        // The setter drops the text as well. The stream is only let go of here, not disposed.
        ResponseStream = null;
        // Only the own dictionary is cleared; one that came from outside keeps its entries.
        Headers = _ownHeaders;
        _ownHeaders.Clear();
        Metrics = default;
        Request = null;
        ResponseCode = -1;
        IsCachedResponse = false;
        Error = default;
    }
}
