using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>Where things of the user interface lie, by name or id, for effects that fly there. The newest comes first.</summary>
public class UIRegistry
{
    readonly Dictionary<long, List<RectTransform>> _transforms = new();

    public void Register(long nameHash, RectTransform t)
    {
        if (!_transforms.TryGetValue(nameHash, out var list))
            _transforms.Add(nameHash, list = new List<RectTransform>());
        list.Insert(0, t);
    }

    public void Unregister(long nameHash, RectTransform t)
    {
        if (!_transforms.TryGetValue(nameHash, out var list))
            return;

        // Compared by reference: it may be on its way out.
        var last = list.FindLastIndex(held => ReferenceEquals(held, t));
        if (last >= 0)
            list.RemoveAt(last);
        if (list.Count == 0)
            _transforms.Remove(nameHash);
    }

    public List<RectTransform>? GetTransforms(long nameHash) => _transforms.GetValueOrDefault(nameHash);
    public RectTransform? GetTransformWithIndex(string name, int index) => GetTransformWithIndex(NameHash.Of(name), index);
    public RectTransform? GetTransformWithIndex(long nameHash, int index) => GetTransforms(nameHash)?[index];
    public RectTransform? GetFirstTransform(string name) => GetTransformWithIndex(name, 0);
    public RectTransform? GetFirstTransform(long nameHash) => GetTransformWithIndex(nameHash, 0);
}
