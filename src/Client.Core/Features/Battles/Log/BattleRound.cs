using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public class BattleRound
{
    public List<BattleSubRound> SubRounds { get; } = [];

    public BattleSubRound NewSubRound()
    {
        var subRound = new BattleSubRound();
        SubRounds.Add(subRound);
        return subRound;
    }
}
