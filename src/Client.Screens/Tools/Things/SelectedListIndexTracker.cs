using System.Collections;

namespace Vantro.Orvex.Inventories;

/// <summary>A place in a list that may change at any time. It goes round at both ends.</summary>
public sealed class SelectedListIndexTracker(ICollection? targetList, int startingIndex)
{
    int _index = startingIndex;

    /// <summary>-1 for an empty list; the last place when the list has become shorter.</summary>
    public int Index => targetList is not { Count: > 0 } ? -1 : _index < targetList.Count ? _index : _index = targetList.Count - 1;

    public bool IsValid => Index >= 0;

    public void IncrementSelectedIndex()
    {
        if (targetList is { Count: > 0 })
            _index = (_index + 1) % targetList.Count;
    }

    public void DecrementSelectedIndex()
    {
        if (targetList is { Count: > 0 })
            _index = _index > 0 ? _index - 1 : targetList.Count - 1;
    }

    public void ResetSelection() => _index = 0;
}
