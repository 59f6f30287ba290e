using System.Collections.Generic;
using Vantro.Engine;

namespace Vantro.Client.Core;

public static partial class CameraUtility
{
    static readonly int IgnoreLayer = Layers.IndexOf("NotForShipFraming");
    static readonly List<Renderer> _renderers = new();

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
}
