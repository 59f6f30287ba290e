using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Sections;

/// <summary>
/// The way that the player came, oldest first. No section is in it twice: whoever returns to one has gone back to it. Only a page that
/// was open before the way led to the map or the station is a new step from there.
/// </summary>
public class SectionNavHistory
{
    const int _historyMaxLength = 40;

    /// <summary>A page that the player came by.</summary>
    /// <param name="Kept">What it has put down for the way back, if anything.</param>
    /// <param name="OpenedWith">What it was opened with.</param>
    public readonly record struct Entry(SectionID Id, object? Kept, object? OpenedWith);

    readonly List<Entry> _history = new();

    public int Count => _history.Count;

    /// <summary>The newest one; <see cref="SectionID.AppInit"/> says that there is none.</summary>
    public SectionID Last => _history.LastOrDefault().Id;

    /// <summary>What was taken out last.</summary>
    public Entry Taken { get; internal set; }

    public void Add(SectionID id, object? kept = null, object? openedWith = null)
    {
        if (!Utils.IsCoreSection(id) && _history.FindLastIndex(static entry => Utils.IsCoreSection(entry.Id)) > IndexOf(id))
            Forget(page => page == id);
        else if (PopToFirstThatIs(id))
            _history.RemoveAt(_history.Count - 1);

        _history.Add(new Entry(id, kept, openedWith));
        if (_history.Count > _historyMaxLength)
            _history.RemoveAt(0);
    }

    public void Clear() => _history.Clear();

    /// <summary>No way leads back there.</summary>
    public void Forget(Predicate<SectionID> closed) => _history.RemoveAll(entry => closed(entry.Id));

    public SectionID PopLast()
    {
        var last = Last;
        RemoveLast();
        return last;
    }

    public void RemoveLast()
    {
        if (_history.Count == 0)
            return;

        Taken = _history[^1];
        _history.RemoveAt(_history.Count - 1);
    }

    /// <summary>Makes the section the newest one, when the player has been there.</summary>
    public bool PopToFirstThatIs(SectionID id)
    {
        var at = IndexOf(id);
        if (at < 0)
            return false;

        _history.RemoveRange(at + 1, _history.Count - at - 1);
        return true;
    }

    /// <summary>The newest one of this kind.</summary>
    public SectionID FindLast(Predicate<SectionID> match) => _history.FindLast(entry => match(entry.Id)).Id;

    /// <summary>The newest one that isn't to be ignored; the oldest when all are.</summary>
    public SectionID FindToLastThatIsNot(ICollection<SectionID> toIgnore)
    {
        if (_history.Count == 0)
        {
            Debug.LogError("Section History was empty");
            return SectionID.Starbase_Interior;
        }

        var at = _history.FindLastIndex(entry => !toIgnore.Contains(entry.Id));
        return _history[at < 0 ? 0 : at].Id;
    }

    public void RemoveUntilNot(ICollection<SectionID> toSkip)
    {
        while (_history.Count > 0 && toSkip.Contains(Last))
            RemoveLast();
    }

    public SectionID PopToLastThatIsNot(ICollection<SectionID> toIgnore)
    {
        RemoveUntilNot(toIgnore);
        return PopLast();
    }

    int IndexOf(SectionID id) => _history.FindIndex(entry => entry.Id == id);
}
