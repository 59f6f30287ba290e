using System;
using System.Collections.Specialized;

namespace Halvane.Identity;

/// <summary>Takes one visit of the browser.</summary>
public interface IHttpListener
{
    void Start();
    bool IsListening { get; }

    /// <summary>Whether the listener could not begin.</summary>
    bool IsFatalError { get; }

    int Port { get; }
    void Stop();

    /// <summary>Makes the page that the browser gets. Called on the listener's thread.</summary>
    event Func<NameValueCollection, LocalAuthResponse> OnRequestQueryReceived;
}

public class LocalAuthResponse
{
    public string Body { get; set; } = "";

    /// <summary>Shown instead of the body.</summary>
    public string? RedirectUrl { get; set; }
}
