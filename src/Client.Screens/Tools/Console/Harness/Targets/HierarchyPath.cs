using System.Collections.Generic;
using System.Linq;

namespace Halvane.Tessaro;

/// <summary>Says where an object stands in its scene, so that another run of the game finds it again.</summary>
public sealed class HierarchyPath
{
    [Stored] public string sceneName = "";

    /// <summary>The object first, its topmost ancestor last.</summary>
    [Stored] public List<HierarchyPathNode> nodes = [];

    public HierarchyPath()
    {
    }

    public HierarchyPath(SceneObject target)
    {
        sceneName = target.Scene?.Name ?? "";
        for (var at = target.Transform; at != null; at = at.Parent)
            nodes.Add(new HierarchyPathNode { name = at.SceneObject.Name, nameSiblingIndex = CountTwinsBefore(at) });
    }

    public int Depth => nodes.Count;

    /// <summary>Null when it isn't there now. Several topmost objects of one name are tried one after the other.</summary>
    public SceneObject? Find()
    {
        if (Depth == 0)
            return null;

        var scenes = Scenes.Loaded.Append(Scenes.Kept).Where(scene => scene.Name == sceneName).ToList();
        if (scenes.Count == 0)
            Log.Info($"TESSARO: Sought object requires scene [{sceneName}] that isn't loaded");
        return scenes.SelectMany(static scene => scene.Roots).Where(root => root.Name == nodes[^1].name).Select(Descend).FirstOrDefault(static found => found != null);
    }

    public static SceneObject? FindChild(SceneObject parent, HierarchyPathNode node) =>
        parent.Transform.Children.Select(static child => child.SceneObject).Where(child => child.Name == node.name).ElementAtOrDefault(node.nameSiblingIndex);

    public override string ToString() => string.Join('/', Enumerable.Reverse(nodes));

    SceneObject? Descend(SceneObject root)
    {
        var at = root;
        for (var i = Depth - 2; i >= 0 && at != null; i--)
            at = FindChild(at, nodes[i]);
        return at;
    }

    /// <summary>Topmost objects count as the first of their name.</summary>
    static int CountTwinsBefore(Transform place) => place.Parent == null ? 0
        : place.Parent.Children.TakeWhile(sibling => !ReferenceEquals(sibling, place)).Count(sibling => sibling.SceneObject.Name == place.SceneObject.Name);
}
