/*
 * Crosses each mining slot that holds a resource with each player fleet that has a ship, and
 * writes one row for each such pair. ExtractData takes the slots from the nodes that the mining
 * service has cached, so the result depends on what was loaded before. One Describe gives the
 * cells of the slot, the other those of the ship, and both halves together follow the header's
 * order.
 */
using System;
using System.Linq;
using System.Text;

namespace Vantro.Utilities.DataExtraction;

/// <summary>The mines of the systems on view last, and how long each of the player's ships would work there for the same amount.</summary>
public class MiningDataExtractor : DataExtractor
{
    const int Amount = 1000;

    static CachedService<MiningService> _miningService;
    static CachedService<FleetService> _fleetService;
    static CachedService<BuffService> _buffService;
    static CachedService<GameWorldService> _gameWorldService;

    public static void ExtractData()
    {
        var mines = _miningService.Required.CachedNodes.SelectMany(static mine => mine.MiningSlots).Where(static slot => slot.SlotResourceData != null).ToList();
        // Thrown before SaveFile, so a file written earlier stays as it was; DataExtractionPanel
        // shows the message.
        if (mines.Count == 0)
            throw new InvalidOperationException("None are known yet. Look into a system that has some.");

        var output = new StringBuilder($"System,Mine,Resource,Grade,Left,Per Hour,Ship,Its Rate,Time For {Amount}\n");
        foreach (var mine in mines)
        {
            foreach (var fleet in _fleetService.Required.GetAllPlayerFleets().Where(static fleet => fleet.HasShip))
                AddLine(output, Describe(mine), Describe(mine, fleet));
        }

        SaveFile(output.ToString(), "Mines");
    }

    static string Describe(MiningSlotData mine) => Cells(
        Text("title_{0}", "entity", _gameWorldService.Required.TryGetGalaxyNode(mine.NodeAddress, out var system) ? system.TranslationId ?? 0 : 0),
        mine.NodeAddress.NodeID, mine.SlotResourceData?.Spec.IdStr, mine.RequiredMiningComponentGrade,
        mine.SlotResourceData?.Amount, mine.SlotData.PerHourRate);

    static string Describe(MiningSlotData mine, FleetPlayerData fleet)
    {
        // At 250 an hour, 1000 take 1000 / 250 * 3600 = 14400 seconds, written as 04:00:00. At a
        // rate of zero or less the time's cell stays empty.
        var rate = mine.SlotData.PerHourRate * _buffService.Required.GetBuffedMiningRate(fleet, mine.SlotResourceData?.ID ?? 0, fleet);
        return Cells(Text("ship_name_{0}", "ships", fleet.Ship?.IdRefs?.LocaId ?? 0), rate, rate > 0 ? TimeSpan.FromSeconds(Math.Round(Amount / rate * 3600)) : null);
    }
}
