using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>How the last wave defense ended.</summary>
public class WaveDefenseEndData
{
    /// <param name="data">Without its waves nothing can be said.</param>
    public WaveDefenseEndData(WaveDefenseData? data, WaveDefenseEndJSON? record)
    {
        if (data?.WavesSpec == null || record == null)
            return;

        (SystemId, IsVictory, WavesDefeated) = (data.SystemId, record.IsVictory, record.WavesDefeated);
        (TotalWavesCount, Rewards, IsNew) = (data.WavesSpec.Waves.Count, [], true);
    }

    public long SystemId { get; set; }
    public bool IsVictory { get; set; }

    /// <summary>What each wave brings that was held.</summary>
    public List<InventoryItem>? Rewards { get; set; }
    public int WavesDefeated { get; set; }
    public int TotalWavesCount { get; set; }

    /// <summary>The player hasn't seen it yet.</summary>
    public bool IsNew { get; set; }

    public void SetRewards(List<InventoryItemJson> items, InventoryService? inventoryService)
    {
        Rewards = PlayerInventoryParser.ConvertJSONItemsToProtobuf([.. items.Where(static item => item != null)]);
        foreach (var reward in Rewards)
        {
            inventoryService?.ResolveReference(reward, null);

            // A chest's name and picture have the number of its kind.
            if (reward.ChestParams is { IdRefs: null } chest)
                chest.IdRefs = new IdRefs { LocaId = reward.RefId, ArtId = reward.RefId };
        }
    }

    public void ClearNewFlag() => IsNew = false;
}
