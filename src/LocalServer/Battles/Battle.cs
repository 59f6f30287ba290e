using System;
using System.Collections.Generic;

namespace Orvex.LocalServer.Battles;

/// <summary>A fight that was decided when it began, and is still to be watched.</summary>
/// <param name="Id">Also that of its report.</param>
/// <param name="Initiator">A fleet.</param>
/// <param name="Target">Likewise.</param>
/// <param name="Left">Hull and shield of each ship at the end, by its id.</param>
internal sealed record Battle(long Id, long Initiator, long Target, DateTime Start, BattleCourse Course, IReadOnlyDictionary<long, ShipLeft> Left)
{
    /// <summary>The player or the alliance whose station is the target, or empty.</summary>
    public string Besieged { get; init; } = "";

    /// <summary>The place at a mine that the initiator came for, or 0.</summary>
    public long Mine { get; init; }

    /// <summary>What helped or hindered either side, as the client counts it: see <see cref="Muster.FlagsOf"/>.</summary>
    public int Flags { get; init; }

    /// <summary>The fleets that attack beside the initiator.</summary>
    public IReadOnlyList<long> Companions { get; init; } = [];

    /// <summary>Null unless an armada attacks.</summary>
    public ArmadaFight? Armada { get; init; }
}
