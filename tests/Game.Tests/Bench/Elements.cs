using System;
using System.Linq;
using Vantro.Engine;

namespace Orvex.Game.Tests.Bench;

/// <summary>Finds what can be seen, by its name or the end of its path ("dialog/close").</summary>
internal static class Elements
{
    public static SceneObject? TryFind(string path)
    {
        var name = path[(path.LastIndexOf('/') + 1)..];
        return Scenes.FindAll<RectTransform>().Select(t => t.SceneObject).FirstOrDefault(o => o.Name == name && PathOf(o).EndsWith('/' + path, StringComparison.Ordinal));
    }

    public static string PathOf(SceneObject o) => (o.Transform.Parent is { } parent ? PathOf(parent.SceneObject) : "") + '/' + o.Name;
}
