using System;
using System.IO;

namespace Orvex.LocalServer;

public sealed record LocalServerOptions
{
    public static string ShippedContent => Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>Holds the players, the server's address and key, and the logs. Made when it is missing.</summary>
    public required string DataFolder { get; init; }

    /// <summary>What the content build made: asset bundles, texts and the game data tables.</summary>
    public string ContentFolder { get; init; } = ShippedContent;

    /// <summary>Makes all that the server draws come out the same each time. Null for a world that nobody can foretell.</summary>
    public int? Seed { get; init; }

    /// <summary>The story begins by itself, and leads new players by the hand. Off for whoever wants to look at or test something else.</summary>
    public bool TellsStory { get; init; }

    /// <summary>Rather doesn't start than listen on another port than before. For whoever comes back while clients are waiting.</summary>
    public bool KeepsPort { get; init; }

    /// <summary>Gives another server on the folder a while to end. For a game whose player has just closed it, and comes back at once.</summary>
    public bool AwaitsFormer { get; init; }

    /// <summary>Each name is the longest of its kind, in every language. For tests of what players can read.</summary>
    public bool HasLongestNames { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Whether what was answered is on the disk by then. Off for a world that nobody needs tomorrow.</summary>
    public bool OutlivesPowerCuts { get; init; } = true;
}
