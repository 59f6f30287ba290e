#nullable disable
using System;
using System.Text.RegularExpressions;
using Vantro.Engine;

namespace Halvane.Identity;

/// <summary>Takes the one text in which the phone tells how a sign-in ended: an address, or what went wrong.</summary>
public partial class IosAuthReceiver : Behaviour
{
    const long CancelCode = 1;
    const string Cancel = "Cancel";

    public Action<string, NativeAuthError> AuthResultHandler { get; set; }

    /// <summary>Who changes his mind has made no error.</summary>
    public void OnAuthResult(string text)
    {
        var match = NativeError().Match(text);
        if (!match.Success)
        {
            AuthResultHandler?.Invoke(text, null);
            return;
        }

        _ = long.TryParse(match.Groups["code"].ValueSpan, out var code);
        var description = match.Groups["desc"].Value;
        if (code == CancelCode && description == Cancel)
            AuthResultHandler?.Invoke(text, null);
        else
            AuthResultHandler?.Invoke(null, new NativeAuthError(code, description));
    }

    [GeneratedRegex(@"^NativeError:(?<code>[^:]*):(?<desc>.*)")]
    private static partial Regex NativeError();
}
