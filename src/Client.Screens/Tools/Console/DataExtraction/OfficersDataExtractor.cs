/*
 * Writes one row for each officer in the player's inventory, with the present stats and what one
 * step more would add. ExtractData asks Gain for level + 1 at the same rank to fill the columns of
 * a level up, and for rank + 1 at the same level to fill those of a promotion.
 * OfficersAbilitiesDataExtractor reads its officers from Items as well.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Vantro.Utilities.DataExtraction;

/// <summary>Everybody who can fly with the player, and what their next step would bring.</summary>
public class OfficersDataExtractor : DataExtractor
{
    /// <summary>
    /// Without an inventory this is empty, and the file gets only its header.
    /// </summary>
    internal static IEnumerable<InventoryItem> Items => Hub.InventoryManager.GetInventory(InventoryId.Officers)?.Items ?? Enumerable.Empty<InventoryItem>();

    public static void ExtractData()
    {
        var output = new StringBuilder(
            "Id,Name,Name Short,Level,Rank,Rank Name,Strength,Attack,Defense,Health,Ability Values,Level Up Costs,Strength Promote,Max Level,Shards,Promote Costs\n");
        foreach (var officer in Items.Select(static item => item.Officer))
        {
            // The rank counts from zero but is shown from one: a 2 is written as 3, and its name
            // is looked up by 3 too.
            var (level, rank, names) = (officer.Level, officer.CurrentRank, officer.Spec.IdRefs.LocaId);
            AddLine(output,
                Cells(officer.Id, OfficerUtils.GetOfficerLongName(names), OfficerUtils.GetOfficerShortName(names), level, rank + 1,
                    Text("officer_rank_{0}", OfficersLocaleSettings.OfficersCategory, rank + 1)),
                Gain(officer, StatType.OfficerStrength, level + 1, rank), Gain(officer, StatType.Attack, level + 1, rank),
                Gain(officer, StatType.Defense, level + 1, rank), Gain(officer, StatType.Health, level + 1, rank),
                Cells(ExtractBuffs(officer.Abilities), ExtractActionCosts(officer, ActionType.Upgrade)),
                Gain(officer, StatType.OfficerStrength, level, rank + 1), Gain(officer, StatType.OfficerMaxLevel, level, rank + 1),
                Pair(officer.Progress?.CurrentValue, officer.Progress?.MaxValue),
                Cells(ExtractActionCosts(officer, ActionType.Promote)));
        }

        SaveFile(output.ToString(), "Officers");
    }

    /// <summary>What it is, and how much more it would be.</summary>
    static string Gain(Officer officer, StatType stat, int level, int rank)
    {
        // A stat is filled anew by whoever asks for the same.
        var current = officer.GetStat(stat).CurrentValue;
        // With 100 now and 120 after the step the cell reads [100,20]: the gain, not the new
        // value.
        return Pair(current, officer.GetStat(stat, level, rank).CurrentValue - current);
    }
}
