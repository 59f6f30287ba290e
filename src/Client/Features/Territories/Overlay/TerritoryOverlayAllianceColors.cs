using System;
using System.Collections.Generic;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>
/// Gives each alliance that has territories a colour of its own. Which one depends only on who else has some: alliances choose in the order of their ids,
/// each from a place that its id tells. A change moves the colours of later ones at most.
/// </summary>
public sealed class TerritoryOverlayAllianceColors(TerritoryOverlayColors overlayColors)
{
    readonly List<long> _sortedAllianceIds = [];
    readonly HashSet<long> _dirtyAlliances = [];

    /// <summary>Which alliance has a colour to itself.</summary>
    readonly Dictionary<int, long> _holders = [];
    readonly Dictionary<long, int> _allianceColorIndices = [];
    readonly ReferenceCounter<long> _allianceReferenceCounter = new();

    /// <summary>The first that needs a new colour.</summary>
    int _dirtyIndex;

    public bool AreColorsDirty => _dirtyIndex < _sortedAllianceIds.Count;

    public void Reset()
    {
        _dirtyIndex = 0;
        _sortedAllianceIds.Clear();
        _dirtyAlliances.Clear();
        _holders.Clear();
        _allianceColorIndices.Clear();
        _allianceReferenceCounter.Clear();
    }

    /// <summary>Nobody is 0, and an owner who isn't known yet below.</summary>
    public void TerritoryUpdated(long previousAllianceId, long newAllianceId)
    {
        if (previousAllianceId == newAllianceId)
            return;

        if (previousAllianceId > 0)
            RemovedAllianceReference(previousAllianceId);
        if (newAllianceId > 0)
            AddedAllianceReference(newAllianceId);
    }

    /// <returns>Whose territories have to be painted anew.</returns>
    public IReadOnlySet<long> GetAlliancesWithNewColours()
    {
        _dirtyAlliances.Clear();
        for (var i = _dirtyIndex; i < _sortedAllianceIds.Count; i++)
            Release(_sortedAllianceIds[i]);

        for (var i = _dirtyIndex; i < _sortedAllianceIds.Count; i++)
        {
            var id = _sortedAllianceIds[i];
            var former = _allianceColorIndices.TryGetValue(id, out var slot) ? slot : -1;
            slot = i < overlayColors.ColorCount ? Choose(id) : Share(i);
            _allianceColorIndices[id] = slot;
            if (slot != former)
                _dirtyAlliances.Add(id);
        }

        _dirtyIndex = _sortedAllianceIds.Count;
        return _dirtyAlliances;
    }

    public Color32 GetAllianceColor(long allianceId)
    {
        if (_allianceColorIndices.TryGetValue(allianceId, out var slot))
            return overlayColors.GetColor(slot);

        Debug.LogErrorFormat("{0}::GetAllianceColor - no color has been assigned to alliance {1}", nameof(TerritoryOverlayAllianceColors), allianceId);
        return default;
    }

    /// <summary>False for whoever has no territory.</summary>
    public bool HasColor(long allianceId) => _allianceColorIndices.ContainsKey(allianceId);

    void AddedAllianceReference(long id)
    {
        if (!_allianceReferenceCounter.Contains(id))
        {
            var place = ~_sortedAllianceIds.BinarySearch(id);
            _sortedAllianceIds.Insert(place, id);
            _dirtyIndex = Math.Min(_dirtyIndex, place);
        }

        _allianceReferenceCounter.IncrementCount(id);
    }

    void RemovedAllianceReference(long id)
    {
        if (!_allianceReferenceCounter.Contains(id))
        {
            Debug.LogErrorFormat("{0}::TerritoryUpdated - Cannot remove alliance {1}, it was never assigned a color", nameof(TerritoryOverlayAllianceColors), id);
            return;
        }

        _allianceReferenceCounter.DecrementCount(id);
        if (_allianceReferenceCounter.Contains(id))
            return;

        var place = _sortedAllianceIds.BinarySearch(id);
        _dirtyIndex = Math.Min(_dirtyIndex, place);
        Release(id);
        _allianceColorIndices.Remove(id);
        _sortedAllianceIds.RemoveAt(place);
    }

    void Release(long id)
    {
        if (_allianceColorIndices.TryGetValue(id, out var slot) && _holders.GetValueOrDefault(slot) == id)
            _holders.Remove(slot);
    }

    int Choose(long id)
    {
        var slot = (int)(Math.Abs((long)((int)id ^ (int)(id >> 32))) % overlayColors.ColorCount);
        while (!_holders.TryAdd(slot, id))
            slot = (slot + 1) % overlayColors.ColorCount;
        return slot;
    }

    int Share(int place)
    {
        Debug.LogErrorFormat("{0}::GetAlliancesWithNewColours - unique alliance count exceeds unique colors", nameof(TerritoryOverlayAllianceColors));
        return place % overlayColors.ColorCount;
    }
}
