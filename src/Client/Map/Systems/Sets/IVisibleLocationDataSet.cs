using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core.Collections;

/// <summary>
/// Records of one kind that the map shows, or those of them that changed in this frame. One system fills it, those that stand behind it in the
/// list read it.
/// </summary>
public class IVisibleLocationDataSet : TrackedRuntimeSet<IVisibleLocationData>
{
    /// <summary>Takes out this very record, or else the first that stands for the same thing.</summary>
    public override bool Remove([NotNullWhen(true)] IVisibleLocationData? record)
    {
        if (record == null)
            return false;

        var place = _concreteItems.PlaceOf(record);
        if (place < 0)
            place = _concreteItems.FindIndex(one => one.ID == record.ID);
        if (place >= 0)
            RemoveAt(place);
        return place >= 0;
    }

    /// <summary>Whether a member stands for the thing with this id.</summary>
    public bool Has(long id)
    {
        foreach (var record in Span)
            if (record.ID == id)
                return true;
        return false;
    }

    /// <summary>Puts a newer record in the place of the one with the same id. Nobody is told.</summary>
    public bool Replace(IVisibleLocationData record)
    {
        for (var i = 0; i < _concreteItems.Count; i++)
        {
            if (_concreteItems[i].ID != record.ID)
                continue;

            _concreteItems[i] = record;
            return true;
        }

        return false;
    }

    /// <summary>Takes out and puts in what has gathered since the last frame, and empties both.</summary>
    public void Apply(HashSet<IVisibleLocationData> removed, HashSet<IVisibleLocationData> added)
    {
        if (removed.Count > 0)
        {
            for (var i = _concreteItems.Count - 1; i >= 0; i--)
                if (removed.Contains(_concreteItems[i]))
                    RemoveAt(i);
            removed.Clear();
        }

        if (added.Count == 0)
            return;

        foreach (var record in added)
            Add(record);
        added.Clear();
    }

    /// <summary>Takes out all of them one by one, so that each is among the removed ones.</summary>
    public void RemoveAll()
    {
        for (var i = _concreteItems.Count - 1; i >= 0; i--)
            RemoveAt(i);
    }
}
