using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Desktop.Ui;

/// <summary>A few rectangles that cover all changes of a frame, so that two small ones far apart don't cost the whole window.</summary>
internal sealed class ChangedAreas
{
    private const int Most = 4;

    private readonly List<Rect> areas = [];

    public ReadOnlySpan<Rect> All => CollectionsMarshal.AsSpan(areas);

    public void Clear() => areas.Clear();

    /// <summary>Adds it to the one that grows the least by it, or as a new one.</summary>
    public void Add(in Rect area)
    {
        var (best, growth) = (-1, float.MaxValue);
        for (var i = 0; i < areas.Count; i++)
        {
            var more = SizeOf(Around(areas[i], area)) - SizeOf(areas[i]);
            if (more < growth)
            {
                (best, growth) = (i, more);
            }
        }

        if (best >= 0 && (areas.Count == Most || growth <= SizeOf(area) * 2))
        {
            areas[best] = Around(areas[best], area);
        }
        else
        {
            areas.Add(area);
        }
    }

    private static Rect Around(in Rect a, in Rect b) => Rect.Between(Vector2.Min(a.Min, b.Min), Vector2.Max(a.Max, b.Max));

    private static float SizeOf(in Rect area) => area.Width * area.Height;
}
