using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public static class AbilityDataExtensions
{
    /// <summary>Those whose value goes by rank.</summary>
    public static void UpdateRanks(this IList<IBuffData> abilityDatas, int newRank)
    {
        for (var i = 0; i < abilityDatas?.Count; i++)
            (abilityDatas[i] as BuffData)?.UpdateRank(newRank);
    }
}
