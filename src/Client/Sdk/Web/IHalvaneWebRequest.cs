using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>One HTTP exchange of the SDK. Nothing is wrong while it runs and after a success; afterwards at most one flag says what was.</summary>
public interface IHalvaneWebRequest : IDisposable
{
    /// <summary>Goes with what nobody but the player may ask or say.</summary>
    const string SessionHeader = "X-AUTH-SESSION-ID";

    /// <summary>The server said no.</summary>
    bool isHttpError { get; }

    /// <summary>Nobody answered.</summary>
    bool isNetworkError { get; }

    string url { get; set; }

    /// <summary>Whole seconds; 0 for none.</summary>
    int timeout { get; set; }

    long responseCode { get; }
    string method { get; set; }
    string? error { get; }
    byte[] uploadData { set; }
    byte[] Data { get; }
    string Text { get; }

    /// <summary>Sends it; a routine can wait for the answer.</summary>
    IWait SendWebRequest();

    void SetRequestHeader(string name, string value);

    void SetRequestHeaders(Dictionary<string, string> headers)
    {
        foreach (var (name, value) in headers)
            SetRequestHeader(name, value);
    }

    bool HasError() => isHttpError || isNetworkError;
}
