using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// What an action costs. A new price is written into the lines that are there, one for each resource, so that the views of a line
/// can keep it. Lines that the price no longer has stay out of sight until they are needed again.
/// </summary>
public class CostList : IList<ResourceCostData>, IReadOnlyList<ResourceCostData>
{
    readonly List<ResourceCostData> _costList;
    readonly Dictionary<long, int> _resourceIndices;

    // The places of the lines that the price has now.
    readonly List<int> _currentCostIndices;

    public CostList() : this(0)
    {
    }

    public CostList(int capacity) => (_costList, _resourceIndices, _currentCostIndices) = (new(capacity), new(capacity), new(capacity));

    public int Count => _currentCostIndices.Count;
    public bool IsReadOnly => false;

    public ResourceCostData this[int index]
    {
        get => _costList[_currentCostIndices[index]];
        set => throw new NotImplementedException();
    }

    public bool ContainsCost(long resourceId) => _resourceIndices.ContainsKey(resourceId);

    /// <summary>Makes a line that is out of sight, and answers its place.</summary>
    public int AddCost(MutableResourceData cost, ResourceData? owned)
    {
        if (!_resourceIndices.TryAdd(cost.ID, _costList.Count))
            throw new ArgumentException($"Already a cost defined with resource ID {cost.ID}");

        _costList.Add(new ResourceCostData(cost, owned));
        return _costList.Count - 1;
    }

    /// <summary>The place of the line, or -1. It keeps what it knows of the player's own.</summary>
    public int UpdateCost(long resourceId, long cost, ResourceData? owned)
    {
        if (!_resourceIndices.TryGetValue(resourceId, out var index))
            return -1;

        _costList[index].MutableCost?.UpdateAmount(cost);
        return index;
    }

    /// <param name="costs">Null for an action without a price.</param>
    /// <param name="resourcesService">Knows what the player owns.</param>
    public void UpdateList(List<MutableResourceData>? costs, ResourcesService resourcesService) =>
        UpdateFor(costs, resource => resourcesService.TryGetResourceByID(resource, out var owned) ? owned : null);

    /// <param name="costs">Null for an action without a price.</param>
    /// <param name="ownedOf">What whoever pays owns of a resource. Asked for once, so it has to follow by itself.</param>
    public void UpdateFor(List<MutableResourceData>? costs, Func<long, ResourceData?> ownedOf)
    {
        // The new costs may be the very objects of the lines.
        var amounts = (costs ?? []).ConvertAll(static cost => (Cost: cost, cost.Amount));
        foreach (var line in _costList)
            line.MutableCost?.UpdateAmount(0);
        _currentCostIndices.Clear();

        foreach (var (cost, amount) in amounts)
        {
            var owned = ownedOf(cost.ID);
            _currentCostIndices.Add(ContainsCost(cost.ID) ? UpdateCost(cost.ID, amount, owned) : AddCost(cost, owned));
        }
    }

    public void Clear()
    {
        _costList.Clear();
        _resourceIndices.Clear();
        _currentCostIndices.Clear();
    }

    public IEnumerator<ResourceCostData> GetEnumerator()
    {
        for (var i = 0; i < Count; i++)
            yield return this[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void CopyTo(ResourceCostData[] array, int arrayIndex)
    {
        if (array == null)
            throw new ArgumentNullException("array is null");
        if (arrayIndex < 0)
            throw new ArgumentOutOfRangeException("arrayIndex is less than 0");
        if (array.Length - arrayIndex < Count)
            throw new ArgumentException($"The number of elements ({Count}) is greater than the available space ({array.Length - arrayIndex}) from arrayIndex ({arrayIndex}) to the end of the destination array.");

        for (var i = 0; i < Count; i++)
            array[arrayIndex + i] = this[i];
    }

    int IList<ResourceCostData>.IndexOf(ResourceCostData item) => throw new NotImplementedException();
    void IList<ResourceCostData>.Insert(int index, ResourceCostData item) => throw new NotImplementedException();
    void IList<ResourceCostData>.RemoveAt(int index) => throw new NotImplementedException();
    void ICollection<ResourceCostData>.Add(ResourceCostData item) => throw new NotImplementedException();
    bool ICollection<ResourceCostData>.Contains(ResourceCostData item) => throw new NotImplementedException();
    bool ICollection<ResourceCostData>.Remove(ResourceCostData item) => throw new NotImplementedException();
}
