using System;

namespace Orvex.LocalServer.GameNews;

/// <summary>Something on the notice board.</summary>
/// <param name="Id">Names its texts.</param>
/// <param name="After">How long after a player's own beginning it appears.</param>
/// <param name="Lasts">How long it hangs there.</param>
internal sealed record Article(int Id, TimeSpan After, TimeSpan Lasts)
{
    /// <summary>The first day of an article that comes each year.</summary>
    public DateTime? Opens { get; init; }

    public string Picture { get; init; } = "";

    /// <summary>Names a picture that isn't part of the game.</summary>
    public string File { get; init; } = "";

    public bool IsPinned { get; init; }

    public bool IsImportant { get; init; }

    /// <summary>When it hangs there for somebody who has begun at <paramref name="created"/>: the last time that has begun, or the first.</summary>
    public (DateTime Start, DateTime End) For(DateTime created, DateTime now)
    {
        if (Opens is not { } opens)
        {
            return (created + After, created + After + Lasts);
        }

        var start = opens.AddYears(now.Year - opens.Year);
        start = start > now ? start.AddYears(-1) : start;
        return (start, start + Lasts);
    }
}
