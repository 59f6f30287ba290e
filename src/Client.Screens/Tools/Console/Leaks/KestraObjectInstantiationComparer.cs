using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Vantro.Client.Tools;

/// <summary>
/// Finds leaks: it counts all engine objects that somebody still holds, by name and type, and tells of which there are more the second time.
/// Those that are destroyed but held count apart.
/// </summary>
public class KestraObjectInstantiationComparer
{
    readonly Dictionary<string, int> _snapShotA = [];
    readonly Dictionary<string, int> _snapShotB = [];
    readonly List<KeyValuePair<string, int>> _diff = [];

    public bool HasChanges => _diff.Count > 0;

    public void SnapshotA()
    {
        SnapShot(_snapShotA);
        _snapShotB.Clear();
        _diff.Clear();
    }

    public void SnapshotB()
    {
        SnapShot(_snapShotB);
        CreateDiff();
    }

    public void SnapShot(Dictionary<string, int> target)
    {
        GC.Collect();
        target.Clear();
        foreach (var o in LivingObjects.List())
        {
            var key = $"{o.Name} - {o.GetType().FullName}{(o.IsDestroyed ? ", destroyed" : "")}";
            target[key] = target.GetValueOrDefault(key) + 1;
        }
    }

    /// <summary>What has grown, the most first.</summary>
    public void CreateDiff()
    {
        _diff.Clear();
        _diff.AddRange(_snapShotB
            .Select(entry => KeyValuePair.Create(entry.Key, entry.Value - _snapShotA.GetValueOrDefault(entry.Key)))
            .Where(static entry => entry.Value > 0)
            .OrderByDescending(static entry => entry.Value));
    }

    /// <param name="max">-1 for all.</param>
    public string GetResultsAsText(int max)
    {
        var text = new StringBuilder("Object count delta from A to B\n");
        if (_diff.Count == 0)
            text.Append("No Changes");
        foreach (var (key, delta) in max < 0 ? _diff : _diff.Take(max))
            text.Append($"{key} : {delta}\n");
        return text.ToString();
    }
}
