using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public static class AbilityDataExtensions
{
    /// <summary>Brings the buffs whose value depends on the rank to the new one.</summary>
    public static void UpdateRanks(this IList<IBuffData> abilityDatas, int newRank)
    {
        for (var i = 0; i < abilityDatas?.Count; i++)
            (abilityDatas[i] as BuffData)?.UpdateRank(newRank);
    }
}
