using System;
using System.Collections.Generic;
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

    /// <summary>What can be clicked now, each by the shortest path that finds it. Of several alike in a list only the first has one.</summary>
    public static IEnumerable<string> Buttons() =>
        Scenes.FindAll<Selectable>().Select(static button => button.SceneObject).Where(static button => TakesClicks(button, out _)).Select(ShortestPathTo).OfType<string>();

    private static string? ShortestPathTo(SceneObject wanted)
    {
        var path = wanted.Name;
        for (var parent = wanted.Transform.Parent; TryFind(path) != wanted; parent = parent.Parent)
        {
            if (parent is null)
            {
                return null;
            }

            path = parent.SceneObject.Name + '/' + path;
        }

        return path;
    }

    public static string PathOf(SceneObject o) => (o.Transform.Parent is { } parent ? PathOf(parent.SceneObject) : "") + '/' + o.Name;
}
