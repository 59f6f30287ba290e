using System.Collections.Generic;
using Orvex.LocalServer.Inventory;

namespace Orvex.LocalServer.Tournaments;

/// <summary>A prize of an event: for so many points, or for these places.</summary>
/// <param name="From">The best place that gets it; nothing for points.</param>
/// <param name="To">The last place that gets it, or the points that it takes.</param>
/// <param name="Crate">By which the client knows what it is made of, when that is more than one thing; otherwise 0.</param>
internal sealed record EventStep(long From, long To, IReadOnlyList<Find> Goods, long Crate);
