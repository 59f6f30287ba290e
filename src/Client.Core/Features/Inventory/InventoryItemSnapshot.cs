using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>An item as it was, or as it would be with a reward added. What its owner has of the same kind is still the live one.</summary>
public sealed class InventoryItemSnapshot : IRewardable, IDisposable
{
    readonly IProgressData?[] _progressDatas = new IProgressData?[InventoryItem.ViewStateCount];
    readonly StatDataSnapshot _statData = new();

    public InventoryItemSnapshot(InventoryItem source) : this((IRewardable)source)
    {
        for (var state = 0; state < _progressDatas.Length; state++)
        {
            if (source.GetProgress((InventoryItemViewState)state) is { } progress)
                _progressDatas[state] = new ProgressDataSnapshot(progress);
        }
    }

    public InventoryItemSnapshot(IRewardable source, IRewardable diff) : this(source)
    {
        for (var state = 0; state < _progressDatas.Length; state++)
        {
            if (source.TryGetProgress((InventoryItemViewState)state, out var before) && diff.TryGetProgress((InventoryItemViewState)state, out var added))
                _progressDatas[state] = new ProgressDataSnapshot(before, added);
        }
    }

    InventoryItemSnapshot(IRewardable source)
    {
        (ID, Rarity, ItemType, Owned, IdRefs) = (source.ID, source.Rarity, source.ItemType, source.Owned, source.IdRefs);
        Grade = source.Grade is { } grade ? new ProgressData(grade) : null;
    }

    public long ID { get; }
    public long Id => ID;
    public RarityState Rarity { get; }
    public InventoryItemType ItemType { get; }
    public IdRefs? IdRefs { get; }
    public ProgressData? Grade { get; }
    public IRewardable? Owned { get; }
    public long Amount => (long)GetProgress(InventoryItemViewState.Owned).CurrentValue;

    public bool TryGetProgress(InventoryItemViewState state, [NotNullWhen(true)] out IProgressData? progress)
    {
        progress = _progressDatas[(int)state] ?? ProgressData.Null;
        return _progressDatas[(int)state] != null;
    }

    public IProgressData GetProgress(InventoryItemViewState state) => _progressDatas[(int)state] ?? ProgressData.Null;
    public IProgressData GetStat(StatType type) => _statData.GetStat(type);
    public IProgressData GetStat(StatType type, int level) => _statData.GetStat(type, level);
    public IProgressData GetStat(StatType type, int level, int tier) => _statData.GetStat(type, level, tier);
    public StatType[] GetSupportedStats() => _statData.GetSupportedStats();

    public void Dispose()
    {
    }
}
