using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>Finds the names that battle reports need: those of fleets that the server made up for one battle.</summary>
static class BattleContent
{
    public static readonly string[] Categories = { "entity" };

    public static List<List<long>> Collect(IEnumerable<IdRefs?> fleets) => new List<List<long>>
    {
        fleets.OfType<IdRefs>().Select(fleet => fleet.LocaId).Distinct().ToList(),
    };

    public static IEnumerable<IdRefs?> FleetsOf(BattleResult result) => result is { BattleType: BattleType.NPC_INSTANTIATED }
        ? new IdRefs?[] { result.TargetFleetData?.RefIds, result.InitiatorFleetData?.RefIds }
        : Enumerable.Empty<IdRefs?>();

    public static IEnumerable<IdRefs?> FleetsOf(JournalHeader header) => header is { BattleType: BattleType.NPC_INSTANTIATED, FleetSummaries: not null }
        ? header.FleetSummaries.Take(2).Select(summary => summary?.FleetRefIds)
        : Enumerable.Empty<IdRefs?>();
}
