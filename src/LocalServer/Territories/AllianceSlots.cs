using System.Collections.Generic;

namespace Orvex.LocalServer.Territories;

/// <summary>Where an alliance is bound.</summary>
/// <param name="Territories">With whether it owns them; for the others it fights.</param>
internal sealed record AllianceSlots(long Alliance, int Size, IReadOnlyDictionary<long, bool> Territories);
