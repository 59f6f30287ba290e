using System;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Identity;

/// <summary>
/// What a program wants to know and where it waits for the answer. Codes go only to programs of this machine, and only whoever asked can turn one
/// into tokens (RFC 7636).
/// </summary>
internal sealed record Wish(string RedirectUri, string State, string Challenge)
{
    /// <summary>The name by which the game introduces itself.</summary>
    public const string Client = "orvex";

    private const string Scheme = "drevan";

    /// <param name="field">Reads a parameter: from the address of the page, later from its form.</param>
    public static Wish Read(Func<string, string> field)
    {
        var wish = new Wish(field("redirect_uri"), field("state"), field("code_challenge"));
        return field("client_id") == Client && field("response_type") == "code" && field("code_challenge_method") == "S256"
            && wish.Challenge is not "" && wish.State is not "" && IsOurs(wish.RedirectUri)
            ? wish
            : throw Refusal.Malformed("This page is opened by the game: choose the sign-in in its settings.");
    }

    public string Answer(string name, string value) =>
        $"{RedirectUri}?{name}={Uri.EscapeDataString(value)}&state={Uri.EscapeDataString(State)}";

    /// <summary>A program that listens on this machine, or the game by its own kind of link.</summary>
    private static bool IsOurs(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Query is "" && uri.Fragment is "" && uri.UserInfo is ""
        && ((uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback) || uri.Scheme == Scheme);
}
