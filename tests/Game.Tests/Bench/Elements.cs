using System;
using System.Linq;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Orvex.Game.Tests.Bench;

/// <summary>Finds what can be seen, by its name or the end of its path ("dialog/close").</summary>
internal static class Elements
{
    public static SceneObject? TryFind(string path)
    {
        var name = path[(path.LastIndexOf('/') + 1)..];
        return Scenes.FindAll<RectTransform>().Select(t => t.SceneObject).FirstOrDefault(o => o.Name == name && PathOf(o).EndsWith('/' + path, StringComparison.Ordinal));
    }

    /// <summary>Whether a click on its middle would reach it.</summary>
    /// <param name="hit">What it would reach; null for nothing.</param>
    public static bool TakesClicks(SceneObject wanted, out SceneObject? hit)
    {
        hit = EventSystem.Current?.Raycast(((RectTransform)wanted.Transform).ScreenRect.Center)?.Target;
        return hit is not null && (PathOf(hit).StartsWith(PathOf(wanted), StringComparison.Ordinal) || PathOf(wanted).StartsWith(PathOf(hit), StringComparison.Ordinal));
    }

    public static string PathOf(SceneObject o) => (o.Transform.Parent is { } parent ? PathOf(parent.SceneObject) : "") + '/' + o.Name;
}
