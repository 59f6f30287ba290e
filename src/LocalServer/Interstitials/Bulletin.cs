using System;
using System.Collections.Generic;

namespace Orvex.LocalServer.Interstitials;

/// <summary>Something that the publisher tells players while they play.</summary>
/// <param name="Id">By which the client knows it, and whether it was shown.</param>
/// <param name="Texts">Ends the keys of its texts.</param>
internal sealed record Bulletin(string Id, string Texts)
{
    public BulletinKind Kind { get; init; }

    /// <summary>Where in the game it appears.</summary>
    public string Place { get; init; } = "";

    /// <summary>Who sees it, in the client's words; empty for everybody.</summary>
    public string Rule { get; init; } = "";

    /// <summary>The event while which it is told; empty for always.</summary>
    public string During { get; init; } = "";

    /// <summary>The offer of the shop that it speaks of; 0 for none.</summary>
    public long Offer { get; init; }

    /// <summary>The mission that it speaks of, which the player has ended; 0 for none.</summary>
    public long Mission { get; init; }

    /// <summary>Only for players who come back after so long; says what happened meanwhile.</summary>
    public TimeSpan AfterAbsence { get; init; }

    /// <summary>What it says in a language; null for what stands under its key.</summary>
    public Func<string, string>? Words { get; init; }

    /// <summary>The lowest comes first.</summary>
    public int Priority { get; init; }

    /// <summary>The picture, for layouts.</summary>
    public string Picture { get; init; } = "";

    public IReadOnlyList<(int Times, CapUnit Unit, int Every)> Caps { get; init; } = [];

    /// <summary>The key of what stands on each, and where it leads; empty for nowhere.</summary>
    public IReadOnlyList<(string Text, string To)> Buttons { get; init; } = [];
}

internal enum BulletinKind
{
    Screen,
    Dialog,
    Layout,
}

/// <summary>The client reads these names.</summary>
internal enum CapUnit
{
    TOTAL,
    SESSION,
    MINUTE,
    DAY,
    WEEK,
    MONTH,
}
