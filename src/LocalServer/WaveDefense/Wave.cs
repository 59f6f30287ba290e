using System.Collections.Generic;
using Orvex.LocalServer.Inventory;

namespace Orvex.LocalServer.WaveDefense;

/// <param name="Rewards">For whoever has held it.</param>
internal sealed record Wave(IReadOnlyList<Attackers> Attackers, IReadOnlyList<Find> Rewards);
