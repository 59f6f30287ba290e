using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Orvex.Benchmarks.Goals;

/// <summary>The texts, icons and pictures that a frame shows, each at its place. Plain panels come with what stands on them.</summary>
sealed partial class Sight
{
    /// <summary>Pixels from its last place at which a thing that still slides is read as well: less than a line.</summary>
    const float Near = 16;

    /// <summary>The share of its last opacity with which a thing that still fades in is read as well: what it covers no longer competes.</summary>
    const float Readable = 0.75f;

    readonly Dictionary<object, List<Thing>> things = [];

    /// <summary>Where something comes with a flourish, which takes its time on purpose.</summary>
    readonly List<Rect> revealed = [.. Scenes.FindAll<RevealerVisibilityController>().Select(static one => ((RectTransform)one.Transform).ScreenRect)];

    public static Sight OfThisFrame()
    {
        var sight = new Sight();
        var list = DrawList.Current;
        foreach (ref readonly var command in list.Commands)
        {
            var seen = command.Clip is { } clip ? clip.Intersect(new Rect(Vector2.Zero, Screen.Size)) : new Rect(Vector2.Zero, Screen.Size);
            if (command.Text is { } text)
                sight.Add(Clock().Replace(text.Layout.Text, "#"), text.Placement.Translation, text.Color.A, seen);
            else if (command.Icon is { } icon)
                sight.Add((nameof(icon), icon.Name), Vector2.Transform(icon.Area.Center, icon.Placement), icon.Color.A, seen);
            else if (command.Texture is { } texture)
                sight.AddQuads(texture, list.Vertices.Slice(command.First, command.Count), seen);
        }

        return sight;
    }

    /// <summary>What stands still in all of them and wasn't there before. What never rests says nothing of when a picture is full.</summary>
    public static List<Thing> FindNew(Sight before, IReadOnlyList<Sight> last)
    {
        var added = new List<Thing>();
        foreach (var (content, alike) in last[^1].things)
        {
            // The map may move under its labels.
            int known = before.things.GetValueOrDefault(content)?.Count ?? 0;
            if (alike.Count > known)
                added.AddRange(alike.Select(thing => thing with { Among = known > 0 ? alike.Count : 0 }).Where(thing => last.All(sight => sight.Shows(thing))));
        }

        return added;
    }

    public bool Shows(in Thing thing)
    {
        int found = 0;
        foreach (var one in things.GetValueOrDefault(thing.Content) ?? [])
        {
            if (one.Opacity >= thing.Opacity * Readable && (thing.Among > 0 || Vector2.DistanceSquared(one.Place, thing.Place) < Near * Near))
                found++;
        }

        return found >= Math.Max(1, thing.Among);
    }

    /// <summary>Numbers in words are mostly times, which go on.</summary>
    [GeneratedRegex(@"\d+(?=\D*\p{L})|(?<=:)\d+")]
    private static partial Regex Clock();

    void AddQuads(Texture texture, ReadOnlySpan<UiVertex> quads, in Rect seen)
    {
        for (int i = 0; i < quads.Length; i += 4)
        {
            var middle = (quads[i].Position + quads[i + 2].Position) / 2;
            Add((texture.Name, RuntimeHelpers.GetHashCode(texture), MathF.Round(quads[i].Uv0.X, 2), MathF.Round(quads[i].Uv0.Y, 2)), new(middle.X, middle.Y), quads[i].Color.A, seen);
        }
    }

    void Add(object content, Vector2 place, byte opacity, in Rect seen)
    {
        if (opacity == 0 || content is "" || !seen.Contains(place) || revealed.Exists(area => area.Contains(place)))
            return;
        if (!things.TryGetValue(content, out var alike))
            things.Add(content, alike = []);
        alike.Add(new Thing(content, place, opacity / 255f));
    }

    /// <param name="Among">So many that are alike stand somewhere; 0 for one that stands at its place.</param>
    public readonly record struct Thing(object Content, Vector2 Place, float Opacity, int Among = 0);
}
