using System;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.TerritoryCapture;

/// <param name="SharedBridgeIndex">The texel of the border between the two.</param>
public readonly record struct Neighbour(int TerritoryIndex, int SharedBridgeIndex);

/// <summary>The neighbours of each territory, written as "TERRITORY:BRIDGE".</summary>
public sealed class TerritoryNeighboursJaggedArray : ContiguousJaggedArray<Neighbour>, IParsable<TerritoryNeighboursJaggedArray>
{
    public static TerritoryNeighboursJaggedArray Parse(string s, IFormatProvider? provider)
    {
        var made = new TerritoryNeighboursJaggedArray();
        made.Populate(s, static pair => pair.Split(':').Select(static number => int.Parse(number, CultureInfo.InvariantCulture)).ToArray() is [var territory, var bridge]
            ? new Neighbour(territory, bridge) : throw new FormatException("A neighbour is written as TERRITORY:BRIDGE."));
        return made;
    }

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out TerritoryNeighboursJaggedArray result) => throw new NotSupportedException();
}
