using System;

namespace Orvex.LocalServer.Challenges;

/// <summary>How far a player has got on a ladder of ever stronger ships.</summary>
/// <param name="Id">No other player has the same one: the device remembers by it what was seen.</param>
/// <param name="Claimed">The last milestone that was paid, counted from 0; -1 for none.</param>
/// <param name="Started">When the present ship was put on the map; null while there is none.</param>
/// <param name="Gained">What the last victory has brought to the rating.</param>
internal sealed record Rung(long Id, string Player, long Ladder, long Rating, int Claimed, long Won, long Tries, DateTime? Started, long Gained);
