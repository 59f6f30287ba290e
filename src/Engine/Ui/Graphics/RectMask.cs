using System;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>Shows what lies below it only inside its own rectangle.</summary>
public sealed class RectMask : Behaviour
{
    /// <summary>Left, lower, right and upper distance by which the mask is smaller than its element.</summary>
    [Stored] private Vector4 padding;

    public Vector4 Padding
    {
        get => padding;
        set
        {
            padding = value;
            CanvasTree.MarkChanged();
        }
    }

    /// <summary>The mask around this one when the drawing order was made.</summary>
    internal RectMask? DrawnIn { get; set; }

    /// <summary>What is visible of the screen, in whole pixels.</summary>
    internal Rect Clip
    {
        get
        {
            var inner = UiTransform!.Rect;
            var min = inner.Min + new Vector2(padding.X, padding.Y);
            var area = Rect.Around(Rect.Between(min, inner.Max - new Vector2(padding.Z, padding.W)), UiTransform.ToScreen);
            area = Rect.Between(Round(area.Min), Round(area.Max));
            return DrawnIn is null ? area : area.Intersect(DrawnIn.Clip);
        }
    }

    protected override void OnEnabled() => CanvasTree.MarkReordered();

    protected override void OnDisabled() => CanvasTree.MarkReordered();

    private static Vector2 Round(Vector2 v) => new(MathF.Round(v.X), MathF.Round(v.Y));
}
