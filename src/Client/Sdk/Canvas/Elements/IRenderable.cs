using System.Collections.Generic;

namespace Halvane.Canvas;

/// <summary>A part of a layout that draws itself.</summary>
public interface IRenderable
{
    /// <summary>What was made; null for nothing.</summary>
    SceneObject? Render(SceneObject parent, SchemaData data);

    void Add(IRenderable? node);

    /// <summary>Null for what can hold nothing.</summary>
    List<IRenderable>? GetElements();

    /// <summary>Whether it keeps away from the screen's edges, where a device may hide it.</summary>
    bool UseSafeArea();
}
