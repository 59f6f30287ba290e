using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine.Content;

/// <summary>Tells what a mistyped name may have meant.</summary>
public static class Spelling
{
    /// <summary>A question to end a message with, or nothing when no known name is near.</summary>
    public static string Hint(string name, IEnumerable<string> known)
    {
        var nearest = known.Select(k => (Name: k, Distance: Distance(k.TrimStart('_'), name.TrimStart('_')))).OrderBy(static k => k.Distance).FirstOrDefault();
        return nearest.Name is null || nearest.Distance > 1 + name.Length / 4 ? "" : $" Is it '{nearest.Name}'?";
    }

    /// <summary>How many letters must be changed, added or left out, whatever their case.</summary>
    public static int Distance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (var i = 1; i <= a.Length; i++)
        {
            var (diagonal, left) = (row[0], row[0] = i);
            for (var j = 1; j <= b.Length; j++)
            {
                left = Math.Min(Math.Min(row[j], left) + 1, diagonal + (char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1));
                (diagonal, row[j]) = (row[j], left);
            }
        }

        return row[b.Length];
    }
}
