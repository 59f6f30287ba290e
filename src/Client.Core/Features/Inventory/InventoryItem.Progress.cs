/*
 * Keeps up to five progress bars per item, one for each InventoryItemViewState, and works out
 * whether shards or parts suffice to unlock something. GetProgress makes the array at the first
 * call and refreshes all bars at each call, writing into the same objects so that whoever holds
 * one sees the new values. The shard counts from SetInstanceShardCount are kept apart from the
 * bars and decide WasJustUnlocked and, for shards, IsInstanceUnlocked. ResetCurrentInstanceShard
 * drops one bar so that the next call builds it afresh.
 */
using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>How far the player is with it, for each way to look at it.</summary>
public partial class InventoryItem
{
    /// <summary>
    /// Length of the array that the view state indexes. A state with a value of 5 or more needs a
    /// higher count, or GetProgress runs past the end.
    /// </summary>
    public const int ViewStateCount = 5;

    // Made when somebody first asks. Screens hold on to them.
    LerpableProgressData?[]? _progress;
    /// <summary>
    /// Both stay at -1 until SetInstanceShardCount runs, and a negative count is read as not
    /// counted. With 10 needed, going from 8 to 12 is an unlock, but going from 10 to 12 isn't,
    /// because 10 was enough before.
    /// </summary>
    int _previousShards = -1;
    int _currentShards = -1;

    /// <summary>Whether the officer's shards have just become enough.</summary>
    public bool WasJustUnlocked => IsShard && ShardsNeeded is { } needed && _previousShards < needed && needed <= _currentShards;

    /// <summary>Whether an officer is whole with this item. All that was won is the player's already, so without a count of its own it is taken for the last that has come.</summary>
    public bool BringsOfficer => IsOfficer && (_currentShards >= 0 ? WasJustUnlocked
        : Officer != null && ShardsNeeded is > 0 and var needed && Officer.ShardCount >= needed && Officer.ShardCount - Count < needed);

    /// <summary>There are shards or parts enough; true for what has none.</summary>
    public bool IsInstanceUnlocked => ItemType switch
    {
        InventoryItemType.InventoryBlueprint => MetadataParams != null && BlueprintSpec != null && PreviousCount + Count >= BlueprintSpec.PartsNeeded,
        InventoryItemType.InventoryOfficerShard when _currentShards < 0 => Officer != null && Officer.State != OfficerState.Locked,
        InventoryItemType.InventoryOfficerShard or InventoryItemType.InventoryForbiddenTechShard => _currentShards >= ShardsNeeded,
        _ => true
    };

    bool IsShard => ItemType is InventoryItemType.InventoryOfficerShard or InventoryItemType.InventoryForbiddenTechShard;
    bool IsTech => ItemType is InventoryItemType.InventoryForbiddenTech or InventoryItemType.InventoryForbiddenTechShard;
    bool IsOfficer => ItemType is InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard;
    long PreviousCount => MetadataParams?.PreviousCount ?? 0;
    /// <summary>
    /// Null while the officer or the tech isn't known. Comparisons with null are false, so nothing
    /// counts as unlocked by shards until then.
    /// </summary>
    int? ShardsNeeded => IsTech ? ForbiddenTech?.ForbiddenTechSpec?.ShardsToUnlock : Officer?.Spec is { } spec ? ShardsToUnlock(spec) : null;

    public IProgressData? GetProgress(InventoryItemViewState state)
    {
        _progress ??= new LerpableProgressData?[ViewStateCount];
        UpdateProgress();
        return _progress[(int)state];
    }

    public bool TryGetProgress(InventoryItemViewState state, [NotNullWhen(true)] out IProgressData? progress) => (progress = GetProgress(state)) != null;

    public void SetInstanceShardCount(LerpableProgressData data) =>
        (_previousShards, _currentShards) = ((int)data.PreviousValues.CurrentValue, (int)data.CurrentValue);

    /// <summary>The next look counts the shards anew.</summary>
    public void ResetCurrentInstanceShard()
    {
        // Only the slot is emptied. A screen that holds the old bar keeps it, but it is no longer
        // updated.
        if (_progress != null && (IsOfficer || IsTech))
            _progress[(int)InventoryItemViewState.CurrentInstanceShard] = null;
    }

    /// <summary>The player has seen that the officer joined: from now on the shards count towards the next rank.</summary>
    public void ShownInShopSummary(BaseOfficerService officers)
    {
        if (ItemType != InventoryItemType.InventoryOfficerShard || Officer == null || !IsInstanceUnlocked)
            return;

        // Cleared even when the shards didn't cross the threshold just now, since the officer has
        // been seen either way.
        Officer.JustUnlocked = false;
        if (!WasJustUnlocked || GetProgress(InventoryItemViewState.CurrentInstanceShard) is not LerpableProgressData shards)
            return;
        // Handed over only because the call wants a reference; what comes back in it isn't read.
        var limitToCurrentRank = false;
        officers.CalculateShardProgress(Officer, _currentShards, shards, ref limitToCurrentRank);
    }

    public bool HasEnoughShardsUnlockForbiddenTech() => ForbiddenTech?.ForbiddenTechSpec is { } spec && _currentShards >= spec.ShardsToUnlock;

    void UpdateProgress()
    {
        // Nobody has asked for a bar yet, so merging costs nothing here; GetProgress makes the
        // array before it calls this.
        if (_progress == null)
            return;

        SetProgress(InventoryItemViewState.Instance, Count, 1);
        SetProgress(InventoryItemViewState.Owned, Owned?.Amount ?? Count, 1);
        // What the player had before this item came: with 15 owned and a Count of 5 it is 10.
        SetProgress(InventoryItemViewState.BaseWithoutInstance, Owned != null ? Owned.Amount - Count : Count, 1);
        var (owned, current, needed) = CountShards();
        SetProgress(InventoryItemViewState.OwnedShards, owned, needed);
        // An officer's is set by whoever shows how it grows.
        if (IsOfficer && _progress[(int)InventoryItemViewState.CurrentInstanceShard] is { MaxValue: not 0 })
            return;
        // Written twice, with ResetPrevious in between, so that the bar can grow from the old
        // count to the new one. A tech with PreviousCount 30 and Count 5 gets 30 first and then
        // 35. Kinds without shards have a current of 0, and Math.Min keeps their first value from
        // lying above it. An officer gets the same value twice.
        SetProgress(InventoryItemViewState.CurrentInstanceShard, IsOfficer ? current : Math.Min(PreviousCount, current), needed);
        _progress[(int)InventoryItemViewState.CurrentInstanceShard]!.ResetPrevious();
        SetProgress(InventoryItemViewState.CurrentInstanceShard, current, needed);
    }

    (long Owned, long Current, long Needed) CountShards()
    {
        if (IsTech)
            return (Math.Max(0, ForbiddenTech?.ShardCount ?? 0), PreviousCount + Count, ForbiddenTech?.ForbiddenTechSpec?.ShardsToUnlock ?? 0);
        if (ItemType == InventoryItemType.InventoryBlueprint)
            return (Math.Max(0, Owned?.Amount ?? 0), PreviousCount + Count, BlueprintSpec?.PartsNeeded ?? 0);
        if (!IsOfficer)
            return default;
        // The maximum of 0 matters: UpdateProgress leaves an officer's bar alone once its maximum
        // isn't 0, so this one can still be filled when the officer is known.
        if (Officer == null)
            return (0, MetadataParams != null ? PreviousCount + Count : 0, 0);
        // Comes from the officer's own progress and not from Count; the cast drops fractions.
        var shards = (long)(Officer.Progress?.CurrentValue ?? 0);
        return (shards, shards, (long)(Officer.Progress?.MaxValue ?? 0));
    }

    void SetProgress(InventoryItemViewState state, long current, long max)
    {
        _progress ??= new LerpableProgressData?[ViewStateCount];
        // Changes an existing bar in place, because a new object would cut off the screens that
        // hold the old one.
        if (_progress[(int)state] is { } progress)
            (progress.CurrentValue, progress.MaxValue) = (current, max);
        else
            _progress[(int)state] = new LerpableProgressData(current, max);
    }

    void CopyProgress(InventoryItem other)
    {
        (_previousShards, _currentShards) = (other._previousShards, other._currentShards);
        if (other._progress == null)
            return;
        // Each bar is made anew, so that a later SetProgress on one item doesn't move the bar of
        // the other. Slots that were never filled stay null.
        _progress = Array.ConvertAll(other._progress, static progress =>
        {
            if (progress == null)
                return null;
            var copy = new LerpableProgressData(progress);
            copy.CopyPrevious(progress);
            return copy;
        });
    }
}
