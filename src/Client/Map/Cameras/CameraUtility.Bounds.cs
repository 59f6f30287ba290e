using System;
using System.Collections.Generic;

namespace Vantro.Client.Core;

public static partial class CameraUtility
{
    static readonly List<Renderer> _renderers = new();

    /// <summary>Objects on it stay out of framing.</summary>
    public static int IgnoreLayer { get; } = Layers.IndexOf("NotForShipFraming");

    /// <summary>The box around all that is drawn of an object; an empty one at the origin when nothing is.</summary>
    /// <param name="ignoreNotForShipFramingLayer">Leaves out what must not count when the object is framed.</param>
    public static Bounds CalculateBounds(SceneObject go, bool ignoreNotForShipFramingLayer)
    {
        go.GetComponentsInChildren(_renderers);
        Bounds? box = null;
        foreach (var renderer in _renderers)
            if (!ignoreNotForShipFramingLayer || renderer.SceneObject.Layer != IgnoreLayer)
                box = box?.Including(renderer.Bounds) ?? renderer.Bounds;
        _renderers.Clear();
        return box ?? default;
    }

    /// <summary>Encloses them all; there must be one.</summary>
    public static Bounds CalculateBounds(ReadOnlySpan<Bounds> bounds)
    {
        var box = bounds[0];
        foreach (var other in bounds[1..])
            box = box.Including(other);
        return box;
    }

    public static Bounds[] CalculateBoundsList(SceneObject go) => Array.ConvertAll(go.GetComponentsInChildren<Renderer>().ToArray(), static renderer => renderer.Bounds);
}
