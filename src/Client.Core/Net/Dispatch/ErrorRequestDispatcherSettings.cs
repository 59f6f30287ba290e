#if DEBUG
using System;

namespace Vantro.Networking.Core;

/// <summary>Which requests an <see cref="ErrorRequestDispatcher"/> answers itself, and with what error. The next request heeds a change.</summary>
public class ErrorRequestDispatcherSettings
{
    public enum ErrorMode
    {
        None, All, Some
    }

    public static ErrorRequestDispatcherSettings Instance { get; } = new();

    public ErrorMode Mode { get; set; }

    /// <summary>One of these must occur in the address, for <see cref="ErrorMode.Some"/>.</summary>
    public string[] UrlContains { get; set; } = [];
    public int ErrorCode { get; set; }

    /// <summary>Nothing fails without one.</summary>
    public string ErrorCategory { get; set; } = "";

    /// <summary>Seconds that the answer is held back.</summary>
    public float Delay { get; set; }

    public bool AppliesTo(HttpRequest request) => ErrorCategory != "" && Mode switch
    {
        ErrorMode.All => true,
        ErrorMode.Some => Array.Exists(UrlContains, text => request.URL.Contains(text, StringComparison.Ordinal)),
        _ => false
    };
}
#endif
