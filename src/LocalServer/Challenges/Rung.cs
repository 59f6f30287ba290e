using System;

namespace Orvex.LocalServer.Challenges;

/// <summary>How far a player has got on a ladder.</summary>
/// <param name="Id">Of no other player's: his device remembers by it what he has seen.</param>
/// <param name="Claimed">The last milestone that he has been paid for, counted from 0; -1 for none.</param>
/// <param name="Started">When the ship that he is after was put on the map; null while he is after none.</param>
/// <param name="Gained">What the last victory has brought to the rating.</param>
internal sealed record Rung(long Id, string Player, long Ladder, long Rating, int Claimed, long Won, long Tries, DateTime? Started, long Gained);
