using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Buffs;

/// <summary>Something that makes a ship better.</summary>
/// <param name="Ranks">From 0 on; what is worth something at several of them is worth their sum.</param>
/// <param name="Officer">Whose talent it is, or 0.</param>
internal readonly record struct ShipBonus(BuffSpec Buff, IReadOnlyList<int> Ranks, long Officer = 0)
{
    public ShipBonus(BuffSpec buff, int rank, long officer = 0)
        : this(buff, [rank], officer)
    {
    }

    /// <summary>The forbidden tech that it comes from, or 0.</summary>
    public long Tech { get; init; }

    // BuffSpec.target_code: enemies and their officers.
    public bool IsAgainstEnemies => Buff.TargetCode is >= 6 and <= 10;

    public double Value => Ranks.Sum(Worth) * (Buff.Op is BuffOperation.Sub or BuffOperation.MultiplySub ? -1 : 1);

    /// <summary>How likely it is of use in a fight, from 0 to 1.</summary>
    public double Chance => Ranks.Sum(Likelihood);

    private double Worth(int rank) => Buff.RankedBuffValues[int.Min(rank, Buff.RankedBuffValues.Count - 1)];

    private double Likelihood(int rank) => Buff.RankedChances.Count == 0 ? 0 : Buff.RankedChances[int.Min(rank, Buff.RankedChances.Count - 1)];
}
