using System.Collections.Generic;

namespace Orvex.LocalServer.Territories;

/// <summary>In which territories an alliance has a place, and how many it can have.</summary>
/// <param name="Territories">With whether it owns them; for the others it fights.</param>
internal sealed record AllianceSlots(long Alliance, int Size, IReadOnlyDictionary<long, bool> Territories);
