using System;

namespace Orvex.LocalServer.Http;

/// <summary>Thrown where a request asks for what it may not have. Code and category choose what the client shows.</summary>
internal sealed class Refusal(int code, string category, string message) : Exception(message)
{
    public int Code { get; } = code;

    public string Category { get; } = category;

    /// <summary>The client knows what the code means and finds its own words, so no text belongs to it.</summary>
    public static Refusal ForClient(int code, string category, string message) => new(code, category, message);

    /// <summary>The client ends its session on this pair and signs in again.</summary>
    public static Refusal NotSignedIn() => new(102, "user_authentication", "No such session.");

    /// <summary>The same, for a game that has played on what was lost with a damaged store.</summary>
    public static Refusal WentBack() => new(104, "user_authentication", "The store goes on from its last copy.");

    /// <summary>The client takes it for a ban, and shows the reason. After any other refusal it would go on and begin a new account.</summary>
    public static Refusal CantPlay(string reason) => new(20, "account", reason);

    public static Refusal NotYours() => new(103, "user_authorisation", "This belongs to another player.");

    /// <summary>The HTTP status where it has to tell by itself, whatever the family of the path does otherwise.</summary>
    public int? Status { get; private init; }

    public static Refusal TooLarge(string what) => new(413, "request", what) { Status = 413 };

    /// <summary>Clients ask again a little later.</summary>
    public static Refusal Busy() => new(503, "request", "Too much arrives at once.") { Status = 503 };

    public static Refusal Malformed(string what) => new(400, "request", what);

    /// <summary>Nobody wrote a handler for this path yet. The client takes a plain 404 for a broken network and offers nothing but a new start.</summary>
    public static Refusal Unanswered() => new(501, "request", "nobody answers this yet");

    /// <summary>The disk is full or refuses. The client tells the player what to do.</summary>
    public static Refusal NoRoom() => new(507, "network", "The disk takes nothing more.") { Status = 507 };

    public static Refusal Failed() => new(500, "server", "The server failed. Its log says why.");
}
