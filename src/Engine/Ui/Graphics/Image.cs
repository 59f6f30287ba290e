/*
 * Shows a sprite or a plain rectangle and tells the layout what size it prefers. A setter that
 * changes a value goes through Set, which marks the mesh dirty, and the base Draw then calls
 * BuildMesh before drawing. BuildMesh settles the area and the uv first, adds quads according to
 * the kind, and cuts them to the radius and border last. A sprite with an Icon leaves this path:
 * Draw adds one command for it and builds no mesh.
 */
using System;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>A sprite, or a plain rectangle without one. It can be cut to a rounded shape or a ring.</summary>
public class Image : Graphic, ILayoutElement, IFills
{
    [Stored(Optional = true)] private Sprite? sprite;
    [Stored] private ImageKind kind;
    [Stored] private bool preserveAspect;

    /// <summary>Cuts what is too wide or too high, so that the picture fills its place and keeps its shape.</summary>
    [Stored] private bool crop;
    /// <summary>
    /// The method, origin, amount and direction count only for the Filled kind. The direction
    /// matters only to the radial methods, as Fill ignores it for Horizontal and Vertical.
    /// </summary>
    [Stored] private FillMethod fillMethod;
    [Stored] private FillOrigin fillOrigin;
    [Stored] private float fillAmount = 1;
    [Stored] private bool clockwise = true;
    [Stored] private float radius;
    /// <summary>
    /// Not to be confused with Sprite.Border, which sets where a sliced picture is divided.
    /// </summary>
    [Stored] private float border;
    private Sprite? overrideSprite;

    public Sprite? Sprite { get => sprite; set => Set(ref sprite, value); }

    /// <summary>Shown in place of <see cref="Sprite"/> while there is one.</summary>
    public Sprite? OverrideSprite { get => overrideSprite; set => Set(ref overrideSprite, value); }

    /// <summary>What is really shown.</summary>
    public Sprite? ShownSprite => overrideSprite != null ? overrideSprite : sprite != null ? sprite : null;

    public ImageKind Kind { get => kind; set => Set(ref kind, value); }

    public bool PreserveAspect { get => preserveAspect; set => Set(ref preserveAspect, value); }

    public FillMethod FillMethod { get => fillMethod; set => Set(ref fillMethod, value); }

    public FillOrigin FillOrigin { get => fillOrigin; set => Set(ref fillOrigin, value); }

    /// <summary>From 0 to 1.</summary>
    public float FillAmount { get => fillAmount; set => Set(ref fillAmount, Math.Clamp(value, 0, 1)); }

    public bool Clockwise { get => clockwise; set => Set(ref clockwise, value); }

    /// <summary>Rounds the corners; a large one makes a circle.</summary>
    public float Radius { get => radius; set => Set(ref radius, value); }

    /// <summary>Width of the rim that alone is shown; 0 shows everything.</summary>
    public float Border { get => border; set => Set(ref border, value); }

    /// <summary>
    /// Goes through the property, so values from this side are clamped and mark the mesh dirty as
    /// well.
    /// </summary>
    float IFills.Fill { get => FillAmount; set => FillAmount = value; }

    float ILayoutElement.PreferredWidth => PreferredSize.X;

    float ILayoutElement.PreferredHeight => PreferredSize.Y;

    /// <summary>
    /// Both parts are -1 without a sprite that has a texture. Sliced and tiled pictures ask only
    /// for room for their edges: borders of 4 and 6 at 2 units per pixel give a width of 20.
    /// </summary>
    private Vector2 PreferredSize => ShownSprite is not { Texture: not null } shown
        ? new Vector2(-1)
        : kind is ImageKind.Sliced or ImageKind.Tiled
            ? new Vector2(shown.Border.X + shown.Border.Z, shown.Border.Y + shown.Border.W) * shown.UnitsPerPixel
            : shown.Size;

    protected override Texture? ShownTexture => ShownSprite?.Texture;

    /// <summary>A picture that keeps its shape shows a thing. What fills its place belongs to the screen, and turns with it.</summary>
    private protected override Matrix3x2 Placement => preserveAspect && kind == ImageKind.Simple && ShownTexture is not null ? TurnBack(base.Placement) : base.Placement;

    internal override void Draw(DrawList list)
    {
        if (ShownSprite?.Icon is not { } icon)
        {
            base.Draw(list);
            return;
        }

        // The mesh path bakes Color into the vertices and applies Shade later; an icon has no
        // vertices, so both are multiplied here.
        var color = Color * Shade;
        if (color.A > 0.002f && TryClip(out var clip))
        {
            // A picture of one by one makes Fit return the largest centred square, 30 by 30 in an
            // element of 80 by 30.
            var area = Fit(UiTransform!.Rect, Vector2.One);
            list.Add(new DrawCommand { Clip = clip, Icon = new DrawnIcon(icon, area, PixelPlacement(), color) });
        }
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var area = UiTransform!.Rect;
        var shown = ShownSprite;
        var uv = shown?.Uv ?? new Rect(0, 0, 1, 1);
        // The "or" belongs to the pattern, so this needs a sprite, preserveAspect, and one of the
        // two kinds. It takes precedence over crop: here the area shrinks and the uv stays whole,
        // while crop keeps the area and narrows the uv.
        if (shown is not null && preserveAspect && kind is ImageKind.Simple or ImageKind.Filled)
        {
            area = preserveAspect ? Fit(area, shown!.Size) : area;
        }
        else if (shown is not null && crop)
        {
            uv = Crop(uv, shown.Size, area.Size);
        }

        switch (kind)
        {
            case ImageKind.Sliced when shown is not null && shown.Border != Vector4.Zero:
                AddSlices(mesh, area, uv, shown);
                break;
            case ImageKind.Tiled when shown is not null:
                AddTiles(mesh, area, uv, shown.Size);
                break;
            case ImageKind.Filled:
                Fill.Add(mesh, area, uv, Color, fillMethod, fillOrigin, fillAmount, clockwise);
                break;
            // Also takes a sliced sprite without borders, and sliced or tiled images without a
            // sprite, as one stretched quad.
            default:
                mesh.AddQuad(area, uv, Color);
                break;
        }

        if (radius > 0 || border > 0)
        {
            // Comes last because it works on the vertices already added. It gets the fitted area,
            // so the rounding follows the picture and not the whole element.
            new Shape(area, new Vector4(radius), border).Cut(mesh.Vertices);
        }
    }

    /// <summary>
    /// The smaller of the two scales wins, so nothing sticks out: a picture of 50 by 50 in an area
    /// of 200 by 100 is scaled by 2 and centred as 100 by 100. The lower bound avoids dividing by
    /// zero.
    /// </summary>
    internal static Rect Fit(Rect area, Vector2 picture)
    {
        var scale = Math.Min(area.Width / Math.Max(picture.X, 0.001f), area.Height / Math.Max(picture.Y, 0.001f));
        var size = picture * scale;
        return new Rect(area.Center - size / 2, size);
    }

    /// <summary>
    /// Dividing by the larger share keeps that direction whole and trims the other evenly on both
    /// sides. A picture of 100 by 100 in an area of 200 by 100 has shares of 2 and 1, so the full
    /// width and the middle half of the height are seen.
    /// </summary>
    internal static Rect Crop(Rect uv, Vector2 picture, Vector2 area)
    {
        var part = area / Vector2.Max(picture, new Vector2(0.001f));
        var seen = uv.Size * part / Math.Max(Math.Max(part.X, part.Y), 0.001f);
        return new Rect(uv.Center - seen / 2, seen);
    }

    private void AddSlices(UiMesh mesh, Rect area, Rect uv, Sprite shown)
    {
        var edge = shown.Border * shown.UnitsPerPixel;
        // Edges shrink together when the element is smaller than both.
        var (x, y) = (Math.Min(1, area.Width / Math.Max(edge.X + edge.Z, 0.001f)), Math.Min(1, area.Height / Math.Max(edge.Y + edge.W, 0.001f)));
        // Four lines each way bound nine fields. With edges of 20 and 20 in a width of 30, x is
        // 0.75, each edge gets 15 and the middle column is left with no width.
        Span<float> xs = [area.Min.X, area.Min.X + edge.X * x, area.Max.X - edge.Z * x, area.Max.X];
        Span<float> ys = [area.Min.Y, area.Min.Y + edge.Y * y, area.Max.Y - edge.W * y, area.Max.Y];
        // Converts border widths to uv. The factors x and y are left out, so shrunken edges still
        // show their whole part of the texture, only smaller.
        var texel = uv.Size / shown.Rect.Size;
        Span<float> us = [uv.Min.X, uv.Min.X + shown.Border.X * texel.X, uv.Max.X - shown.Border.Z * texel.X, uv.Max.X];
        Span<float> vs = [uv.Min.Y, uv.Min.Y + shown.Border.Y * texel.Y, uv.Max.Y - shown.Border.W * texel.Y, uv.Max.Y];
        for (var i = 0; i < 9; i++)
        {
            var (column, row) = (i % 3, i / 3);
            // Leaves out fields without area, as they arise from a border of 0 or from shrunken
            // edges that meet.
            if (xs[column + 1] > xs[column] && ys[row + 1] > ys[row])
            {
                mesh.AddQuad(
                    Rect.Between(new Vector2(xs[column], ys[row]), new Vector2(xs[column + 1], ys[row + 1])),
                    Rect.Between(new Vector2(us[column], vs[row]), new Vector2(us[column + 1], vs[row + 1])), Color);
            }
        }
    }

    private void AddTiles(UiMesh mesh, Rect area, Rect uv, Vector2 tile)
    {
        const int mostTiles = 4096;
        var count = area.Size / Vector2.Max(tile, Vector2.One);
        // Keeps tiny tiles from flooding the mesh. Tiles of 8 by 8 in an area of 1024 by 1024
        // would make 16384, four times the limit, so both sides are doubled and 4096 remain.
        if (count.X * count.Y > mostTiles)
        {
            tile *= MathF.Sqrt(count.X * count.Y / mostTiles);
        }

        for (var y = area.Min.Y; y < area.Max.Y; y += tile.Y)
        {
            for (var x = area.Min.X; x < area.Max.X; x += tile.X)
            {
                // The last column and row are cut off, not squeezed: with tiles of 40 in a width
                // of 100, the third is 20 wide and shows half of the uv.
                var size = Vector2.Min(tile, area.Max - new Vector2(x, y));
                mesh.AddQuad(new Rect(new Vector2(x, y), size), new Rect(uv.Min, uv.Size * size / tile), Color);
            }
        }
    }
}
