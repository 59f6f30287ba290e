using System;
using System.Collections.Concurrent;
using System.Globalization;
using System.Linq;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Control;

/// <summary>Decides which requests a fault on demand meets: all, or one in so many. The same for each seed, in whatever order they come.</summary>
internal sealed class Chance
{
    /// <summary>The words from which it is read.</summary>
    public const string Usage = "[SEED] [ONE_IN]";

    private readonly ConcurrentDictionary<int, int> _asked = new();
    private readonly int _seed;
    private readonly int _oneIn;

    public Chance(ReadOnlySpan<string> words)
    {
        _seed = words.IsEmpty ? 0 : int.Parse(words[0], CultureInfo.InvariantCulture);
        _oneIn = words.Length > 1 ? int.Parse(words[1], CultureInfo.InvariantCulture) : 1;
        if (_oneIn < 1 || words.Length > 2)
        {
            throw new FormatException();
        }
    }

    /// <summary>The dice for what else the fault does to a request that it meets; null for one that it spares.</summary>
    public Random? Meets(HttpContext context)
    {
        // Ids in the path, which are new each time, have no letters above f.
        var place = context.Request.Path.Value!.Where(static letter => letter > 'f').Sum(static letter => letter);
        var dice = new Random(_seed + (place * 1000) + _asked.AddOrUpdate(place, 1, static (_, times) => times + 1));
        return dice.Next(_oneIn) == 0 ? dice : null;
    }
}
