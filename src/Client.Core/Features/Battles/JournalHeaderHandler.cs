using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>One list of report headers. The server always sends the whole list, and this finds out what is new in it and what is gone.</summary>
public sealed class JournalHeaderHandler(int size) : IDisposable
{
    readonly HashSet<long> _addedIds = new();
    readonly HashSet<long> _removedIds = new();

    /// <summary>The headers that were taken over, by id.</summary>
    public HashSet<long> CachedHeaderIds { get; } = new();

    /// <summary>The headers of the reply that is being handled.</summary>
    public Dictionary<long, JournalHeader> ReceivedJournalHeaders { get; } = new(size);

    public Dictionary<long, IBattleResultHeader> ResultHeaders { get; } = new(size);

    /// <summary>The newest first.</summary>
    public List<IBattleResultHeader> ResultHeadersSortedByTime { get; } = new(size);

    public void AddNewReceivedEntry(JournalHeader header) => ReceivedJournalHeaders.TryAdd(header.ID, header);

    /// <summary>A reply without any header for this list says nothing about it.</summary>
    public void PopulateAddedAndRemovedLists()
    {
        if (ReceivedJournalHeaders.Count == 0)
            return;
        _addedIds.UnionWith(ReceivedJournalHeaders.Keys.Except(CachedHeaderIds));
        _removedIds.UnionWith(CachedHeaderIds.Except(ReceivedJournalHeaders.Keys));
    }

    public void BuildNewHeadersToAddToCache(Func<JournalHeader, IBattleResultHeader> build, INewFlagsHandler<NewFlagType>? newFlagsHandler)
    {
        // A new header is counted with all that are there.
        RemovedOldHeadersFromCache();
        foreach (long id in _addedIds)
        {
            var header = build(ReceivedJournalHeaders[id]);
            ResultHeaders[id] = header;
            ResultHeadersSortedByTime.Add(header);
            header.IsNew = IsNew(header, newFlagsHandler);
        }

        TriggerReceivedEvent();
    }

    public void RemovedOldHeadersFromCache()
    {
        foreach (long id in _removedIds)
            RemoveEntryFromFinal(id);
    }

    public void RemoveEntryFromFinal(long id)
    {
        if (ResultHeaders.Remove(id, out var header))
            ResultHeadersSortedByTime.Remove(header);
    }

    public void TriggerReceivedEvent()
    {
        SortListByTime();
        var added = _addedIds.Where(ResultHeaders.ContainsKey).Select(id => ResultHeaders[id]).ToList();
        UpdateCached();
        foreach (var header in added)
        {
            if (header.BattleType == BattleType.HAZARD)
                BattleResultEvents.TriggerHazardResultHeaderReceivedEvent(header);
            else
                BattleResultEvents.TriggerBattleResultHeadersReceivedEvent(header);
        }
    }

    public void UpdateCached()
    {
        CachedHeaderIds.UnionWith(_addedIds);
        CachedHeaderIds.ExceptWith(_removedIds);
    }

    public void SortListByTime() => ResultHeadersSortedByTime.Sort(static (a, b) => b.BattleStartTime.CompareTo(a.BattleStartTime));

    public void ClearNonCachedLists()
    {
        _addedIds.Clear();
        _removedIds.Clear();
        ReceivedJournalHeaders.Clear();
    }

    public void ClearCachedLists()
    {
        ResultHeaders.Clear();
        ResultHeadersSortedByTime.Clear();
        CachedHeaderIds.Clear();
    }

    public void ClearAll()
    {
        ClearNonCachedLists();
        ClearCachedLists();
    }

    public void Dispose() => ClearAll();

    static bool IsNew(IBattleResultHeader header, INewFlagsHandler<NewFlagType>? newFlagsHandler)
    {
        if (newFlagsHandler == null)
            return false;
        var type = header.BattleType == BattleType.HAZARD ? NewFlagType.InboxHazardReports : NewFlagType.InboxBattleReports;
        if (newFlagsHandler.IsKnown(type, header.ID, out bool isNew))
            return isNew;
        newFlagsHandler.SetNew(type, header.ID, true);
        return true;
    }
}
