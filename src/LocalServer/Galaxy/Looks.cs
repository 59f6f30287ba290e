/*
 * Loads the looks once, when constructed, into a dictionary keyed by kind and name, and then only
 * reads from it. Each look is an asset number plus the ranges that ReadRange makes from its other
 * attributes. Has lets a loader check a name first; AssetOf and Of index the dictionary directly
 * and throw for an unknown one. Of turns the ranges into concrete values with a random generator
 * seeded from the place, so nothing has to be stored for a place to keep its appearance.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer.GameData;

namespace Orvex.LocalServer.Galaxy;

/// <summary>
/// content/server/looks.xml: what the client needs to draw a star, a body or a sky. The ranges of a look give each place values of its own, so
/// that no two systems look alike.
/// </summary>
internal sealed class Looks
{
    public const string Star = "star";
    public const string Body = "body";
    public const string Sky = "sky";

    private readonly Dictionary<(string Kind, string Name), Look> _looks = [];

    public Looks(LocalServerOptions options)
    {
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "looks.xml"));
        foreach (var element in file.Root.Elements())
        {
            var kind = element.Name.LocalName;
            var parameters = element.Attributes()
                .Where(attribute => attribute.Name.LocalName is not ("name" or "asset"))
                .Select(attribute => ReadRange(file, attribute))
                .ToList();
            // The kind is tested first, so an unknown element never enters the dictionary. A star
            // and a sky may share a name, because the kind is part of the key.
            if (kind is not (Star or Body or Sky) || !_looks.TryAdd((kind, file.Text(element, "name")), new Look(file.Read<int>(element, "asset"), parameters)))
            {
                file.Fault(element, $"A <{kind}> of this name can't stand here, or stands here twice.");
            }
        }

        file.Check();
    }

    public bool Has(string kind, string name) => _looks.ContainsKey((kind, name));

    public int AssetOf(string kind, string name) => _looks[(kind, name)].Asset;

    /// <summary>The attributes that a node of the client's map carries, with <paramref name="prefix"/> before each.</summary>
    /// <param name="place">The same id always looks the same.</param>
    public IEnumerable<(string Name, string Value)> Of(string kind, string name, string prefix, long place)
    {
        // As this is an iterator, an unknown look throws only when the result is enumerated.
        var look = _looks[(kind, name)];
        yield return (prefix + "asset_id", look.Asset.ToString(CultureInfo.InvariantCulture));
        // The length of the kind separates a system's star from its sky: for place 12 the seeds
        // are 95032 and 95031.
        var dice = new Random((int)(place * 7919 + kind.Length));
        foreach (var range in look.Parameters)
        {
            // Drawn for whole ranges too, which therefore use up two draws. Dropping one, or
            // reordering a look's attributes, would change the values that follow at every place.
            var value = range.From + dice.NextDouble() * (range.To - range.From);
            // The upper bound of NextInt64 is exclusive, hence the + 1: "2..4" gives 2, 3 or 4.
            yield return (prefix + range.Name, range.IsWhole
                ? dice.NextInt64((long)range.From, (long)range.To + 1).ToString(CultureInfo.InvariantCulture)
                : value.ToString("0.0##", CultureInfo.InvariantCulture));
        }
    }

    private static Range ReadRange(TableFile file, XAttribute attribute)
    {
        file.Know(attribute);
        var ends = attribute.Value.Split("..");
        var numbers = ends.Select(end => double.TryParse(end, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : double.NaN).ToList();
        // A single number such as "5" is both first and last, a range of one value. NaN needs its
        // own test, since comparing with it is always false.
        if (ends.Length > 2 || numbers.Any(double.IsNaN) || numbers[0] > numbers[^1])
        {
            file.Fault(attribute, $"\"{attribute.Value}\" is neither a number nor a range such as \"0.5..2.0\".");
        }

        // The ".." goes first so that only decimal points count: "1..3" is whole, "1.0..3" is not.
        return new Range(attribute.Name.LocalName, numbers[0], numbers[^1], !attribute.Value.Replace("..", "").Contains('.'));
    }

    private sealed record Look(int Asset, List<Range> Parameters);

    private sealed record Range(string Name, double From, double To, bool IsWhole);
}
