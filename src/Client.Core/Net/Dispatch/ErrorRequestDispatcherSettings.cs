#nullable disable
using System;

namespace Vantro.Networking.Core;

/// <summary>Which requests fail, and how, when an <see cref="ErrorRequestDispatcher"/> sends them.</summary>
public class ErrorRequestDispatcherSettings
{
    public enum ErrorMode
    {
        None, All, Some
    }

    public static ErrorRequestDispatcherSettings Instance { get; } = new();

    public ErrorMode Mode { get; set; }

    /// <summary>In the mode "some": texts of which one must occur in the URL.</summary>
    public string[] UrlContains { get; set; } = [];

    public int errorCode { get; set; }

    /// <summary>Nothing fails without one.</summary>
    public string errorCategory { get; set; }

    /// <summary>Seconds until the answer.</summary>
    public float delay { get; set; }

    public bool AppliesTo(HttpRequest request) => errorCategory != null && Mode switch
    {
        ErrorMode.All => true,
        ErrorMode.Some => Array.Exists(UrlContains, text => request.URL.Contains(text, StringComparison.Ordinal)),
        _ => false,
    };
}
