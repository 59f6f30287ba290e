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

    internal void RemoveRoot(SceneObject o) => roots.TakeOut(o);

    internal int IndexOf(SceneObject o) => roots.PlaceOf(o);

    internal void MoveRoot(SceneObject o, int index)
    {
        if (roots.TakeOut(o))
        {
            roots.Insert(System.Math.Clamp(index, 0, roots.Count), o);
        }
    }
}
