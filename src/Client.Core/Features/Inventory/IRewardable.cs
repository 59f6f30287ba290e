using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>Whatever can be won, bought or shown in a list of items.</summary>
public interface IRewardable : IStatData
{
    RarityState Rarity { get; }
    InventoryItemType ItemType { get; }
    IdRefs? IdRefs { get; }
    long Amount { get; }
    ProgressData? Grade { get; }
    long ID { get; }

    /// <summary>The player's own of the same kind.</summary>
    IRewardable? Owned { get; }

    bool TryGetProgress(InventoryItemViewState state, [NotNullWhen(true)] out IProgressData? progress);
    IProgressData? GetProgress(InventoryItemViewState state);
}
