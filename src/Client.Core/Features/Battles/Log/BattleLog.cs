using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>The course of a battle.</summary>
public class BattleLog(int maxRounds)
{
    public List<BattleRound> BattleRounds { get; } = new(maxRounds);

    public BattleRound NewRound()
    {
        var round = new BattleRound();
        BattleRounds.Add(round);
        return round;
    }
}
