using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>A loaded set of scene objects.</summary>
public sealed class Scene
{
    private readonly List<SceneObject> roots = [];

    internal Scene(string name) => Name = name;

    public string Name { get; }

    public bool IsLoaded { get; internal set; }

    public IReadOnlyList<SceneObject> Roots => roots;

    internal void AddRoot(SceneObject o) => roots.Add(o);

    /// <summary>Looks from the end: that is where a scene begins to end.</summary>
    internal void RemoveRoot(SceneObject o)
    {
        if (roots.LastIndexOf(o) is >= 0 and var at)
        {
            roots.RemoveAt(at);
        }
    }

    internal int IndexOf(SceneObject o) => roots.IndexOf(o);

    internal void MoveRoot(SceneObject o, int index)
    {
        if (roots.Remove(o))
        {
            roots.Insert(System.Math.Clamp(index, 0, roots.Count), o);
        }
    }
}
