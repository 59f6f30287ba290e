using System;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>The body of panels and controls: a rounded rectangle with a shade of colour, a border and a shadow or glow.</summary>
public sealed class Box : Graphic
{
    [Stored] private float radius = 8;

    /// <summary>The upper left, upper right, lower right and lower left corner, as shares of <see cref="radius"/>.</summary>
    [Stored] private Vector4 corners = Vector4.One;

    /// <summary>The colour changes to this one from the upper to the lower edge. Without alpha it stays one colour.</summary>
    [Stored] private Color lowerColor;
    [Stored] private float border;
    [Stored] private Color borderColor = Color.White;
    [Stored] private float shadow;
    [Stored] private Color shadowColor = new(0, 0, 0, 0.5f);
    [Stored] private Vector2 shadowOffset;

    public float Radius { get => radius; set => Set(ref radius, value); }

    public Color LowerColor { get => lowerColor; set => Set(ref lowerColor, value); }

    /// <summary>The border's width, inwards from the edge.</summary>
    public float Border { get => border; set => Set(ref border, value); }

    public Color BorderColor { get => borderColor; set => Set(ref borderColor, value); }

    /// <summary>How far it reaches around the element.</summary>
    public float Shadow { get => shadow; set => Set(ref shadow, value); }

    public Color ShadowColor { get => shadowColor; set => Set(ref shadowColor, value); }

    public Vector2 ShadowOffset { get => shadowOffset; set => Set(ref shadowOffset, value); }

    protected override float VisibleAlpha =>
        Math.Max(Color.A, Math.Max(lowerColor.A, Math.Max(border > 0 ? borderColor.A : 0, shadow > 0 ? shadowColor.A : 0)));

    protected override float Overhang => shadow > 0 ? shadow + Math.Max(Math.Abs(shadowOffset.X), Math.Abs(shadowOffset.Y)) : 0;

    protected override void BuildMesh(UiMesh mesh)
    {
        var area = UiTransform!.Rect;
        if (area.Width <= 0 || area.Height <= 0)
        {
            return;
        }

        var radii = corners * radius;
        if (shadow > 0 && shadowColor.A > 0)
        {
            new Shape(area with { Min = area.Min + shadowOffset }, radii + new Vector4(shadow / 2), Blur: shadow * 2).Add(mesh, shadowColor, shadowColor);
        }

        if (Color.A > 0 || lowerColor.A > 0)
        {
            new Shape(area, radii).Add(mesh, Color, lowerColor.A > 0 ? lowerColor : Color);
        }

        if (border > 0 && borderColor.A > 0)
        {
            new Shape(area, radii, border).Add(mesh, borderColor, borderColor);
        }
    }
}
