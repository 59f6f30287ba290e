using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>Names of the 32 layers that objects are sorted into. A new name takes the next free one.</summary>
public static class Layers
{
    private static readonly List<string> Names = ["Default"];

    public const int All = -1;

    public static int IndexOf(string name)
    {
        lock (Names)
        {
            var at = Names.IndexOf(name);
            if (at < 0)
            {
                if (Names.Count == 32)
                {
                    throw new InvalidOperationException($"There is no room for a layer '{name}': all 32 have names.");
                }

                at = Names.Count;
                Names.Add(name);
            }

            return at;
        }
    }

    /// <summary>A bit for each layer.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
        {
            mask |= 1 << IndexOf(name);
        }

        return mask;
    }

    /// <summary>Puts an object and all below it into a layer.</summary>
    public static void Set(SceneObject o, int layer)
    {
        o.Layer = layer;
        foreach (var child in o.Transform.Children)
        {
            Set(child.SceneObject, layer);
        }
    }
}
