using System.Collections.Generic;
using System.Numerics;
using System.Threading;

namespace Halvane.Canvas;

public abstract class GenericRenderable(CommonRectTransform? transform) : IRenderable
{
    /// <summary>Units of the message's canvas by which fields and pictures are rounded, as everything in the game.</summary>
    protected const float Corner = 10;

    public abstract SceneObject? Render(SceneObject parent, SchemaData data);

    public virtual void Add(IRenderable? node)
    {
    }

    public virtual List<IRenderable>? GetElements() => null;

    public virtual bool UseSafeArea() => true;

    /// <summary>An element that fills the place between its anchors.</summary>
    protected SceneObject Make(string name, SceneObject parent)
    {
        var made = new SceneObject(name, ui: true);
        made.Transform.SetParent(parent.Transform, keepWorldPlace: false);
        var area = (RectTransform)made.Transform;
        transform?.Apply(area);
        (area.SizeDelta, area.AnchoredPosition) = (Vector2.Zero, Vector2.Zero);
        return made;
    }
}

/// <summary>A part that others lie in.</summary>
public abstract class HoldingRenderable(CommonRectTransform? transform) : GenericRenderable(transform)
{
    readonly List<IRenderable> _elements = [];
    readonly Lock _lockObj = new();

    public override void Add(IRenderable? node)
    {
        if (node == null)
            return;
        lock (_lockObj)
            _elements.Add(node);
    }

    public override List<IRenderable> GetElements()
    {
        lock (_lockObj)
            return [.. _elements];
    }
}
