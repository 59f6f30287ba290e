using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>An element that can be seen.</summary>
public abstract class Graphic : Behaviour, IColored
{
    /// <summary>In pixels. What is larger shows no difference of one pixel.</summary>
    private const float LargestSmallSquare = 24;

    [Stored] private Color color = Color.White;
    [Stored(Optional = true)] private Material? material;
    [Stored] private bool raycastTarget = true;
    private readonly UiMesh mesh = new();
    private Color tint = Color.White;
    private Rect builtFor;
    private bool isDirty = true;

    public Color Color
    {
        get => color;
        set
        {
            if (color != value)
            {
                color = value;
                MarkDirty();
            }
        }
    }

    /// <summary>Null for the standard one.</summary>
    public Material? Material
    {
        get => material;
        set
        {
            material = value;
            CanvasTree.MarkChanged();
        }
    }

    /// <summary>Whether pointers find it.</summary>
    public bool RaycastTarget { get => raycastTarget; set => raycastTarget = value; }

    /// <summary>Multiplied with all that the element shows, by looks that come and go. Parts above 1 brighten.</summary>
    public Color Tint
    {
        get => tint;
        set
        {
            if (tint != value)
            {
                tint = value;
                CanvasTree.MarkChanged();
            }
        }
    }

    public Canvas? Canvas => Canvas.Above(Transform);

    internal CanvasTree.Place Place { get; set; }

    /// <summary>Has the mesh built again before it is drawn next.</summary>
    public void MarkDirty()
    {
        isDirty = true;
        CanvasTree.MarkChanged();
    }

    /// <summary>Whether a pixel of the screen lies on it. Shapes with holes may say more.</summary>
    public virtual bool IsHit(Vector2 screenPoint) => UiTransform!.ContainsScreenPoint(screenPoint);

    internal virtual void Draw(DrawList list)
    {
        var area = UiTransform!;
        var shade = Shade;
        if (shade.A * VisibleAlpha <= 0.002f || !TryClip(out var clip))
        {
            return;
        }

        if (isDirty || builtFor != area.Rect)
        {
            (isDirty, builtFor) = (false, area.Rect);
            mesh.Clear();
            BuildMesh(mesh);
            ApplyEffects();
        }

        if (mesh.VertexCount > 0)
        {
            Emit(mesh.Vertices, list.AddQuads(mesh.VertexCount, ShownTexture, UsedMaterial, clip), shade);
        }
    }

    /// <summary>Fills the empty mesh in the element's own units, for its rectangle and colour.</summary>
    protected virtual void BuildMesh(UiMesh mesh) { }

    /// <summary>The texture that the mesh shows; null for plain colour.</summary>
    protected virtual Texture? ShownTexture => null;

    /// <summary>0 for what needn't be drawn at all.</summary>
    protected virtual float VisibleAlpha => color.A;

    /// <summary>Takes over a setting, and has the element drawn anew when it is another one.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            OnSettingChanged();
        }
    }

    protected virtual void OnSettingChanged() => MarkDirty();

    /// <summary>Turns the element's own units into pixels of the screen.</summary>
    private protected virtual Matrix3x2 Placement => UiTransform!.ToScreen;

    /// <summary>For what shows a thing as it is: also where the screen is a mirror, a clock goes the right way round.</summary>
    private protected Matrix3x2 TurnBack(Matrix3x2 placement) =>
        placement.GetDeterminant() < 0 ? new Matrix3x2(-1, 0, 0, 1, 2 * UiTransform!.Rect.Center.X, 0) * placement : placement;

    /// <summary>How far the mesh reaches beyond the rectangle, in the element's own units.</summary>
    protected virtual float Overhang => 0;

    protected override void OnEnabled() => CanvasTree.MarkReordered();

    protected override void OnDisabled() => CanvasTree.MarkReordered();

    protected override void OnRectChanged() => CanvasTree.MarkChanged();

    /// <summary>
    /// From the element's own units to the screen. Upright elements are put on whole pixels, so that their edges stay sharp and
    /// neighbours meet.
    /// </summary>
    private protected Matrix3x2 PixelPlacement()
    {
        var area = UiTransform!;
        var m = Placement;
        var inner = area.Rect;
        if (m.M12 != 0 || m.M21 != 0 || inner.Width <= 0 || inner.Height <= 0)
        {
            return m;
        }

        var (from, to) = (Vector2.Transform(inner.Min, m), Vector2.Transform(inner.Max, m));
        if (IsSmallSquare(to - from))
        {
            var side = (to - from) * (Math.Max(1, MathF.Round(Math.Abs(to.X - from.X))) / Math.Abs(to.X - from.X));
            from = Round((from + to - side) / 2);
            to = Round(from + side);
        }
        else
        {
            (from, to) = (Round(from), Round(to));
        }

        var scale = (to - from) / inner.Size;
        return scale.X == 0 || scale.Y == 0
            ? m
            : new Matrix3x2(scale.X, 0, 0, scale.Y, from.X - inner.Min.X * scale.X, from.Y - inner.Min.Y * scale.Y);
    }

    /// <summary>Dots and signs in a row have to be of one size and round, wherever between two pixels each begins.</summary>
    private static bool IsSmallSquare(Vector2 pixels) =>
        Math.Abs(pixels.X) is > 0 and < LargestSmallSquare && Math.Abs(Math.Abs(pixels.X) - Math.Abs(pixels.Y)) < 0.01f;

    private static Vector2 Round(Vector2 pixels) => new(MathF.Round(pixels.X), MathF.Round(pixels.Y));

    /// <summary>Answers false when it lies off the screen or a mask hides all of it, and no clip when nothing of it is hidden.</summary>
    private protected bool TryClip(out Rect? clip)
    {
        var area = UiTransform!;
        var inner = area.Rect;
        var drawn = Rect.Around(new Rect(inner.Min - new Vector2(Overhang), inner.Size + new Vector2(Overhang * 2)), area.ToScreen);
        var mask = Place.Mask;
        var seen = mask is null ? Place.Sheet!.Seen : mask.Clip;
        clip = mask is null || seen.Contains(drawn) ? null : seen;
        return seen.Overlaps(drawn);
    }

    /// <summary>What tint and groups leave of its colours.</summary>
    private protected Color Shade => Place.Group is { } group ? tint.WithAlpha(tint.A * group.TotalAlpha) : tint;

    private Material? UsedMaterial => material == null ? null : material;

    private void ApplyEffects()
    {
        var parts = SceneObject.Components;
        for (var i = 1; i < parts.Count; i++)
        {
            if (parts[i] is IMeshEffect effect && parts[i] is Behaviour { IsActiveAndEnabled: true })
            {
                effect.ModifyMesh(mesh);
            }
        }
    }

    private void Emit(ReadOnlySpan<UiVertex> from, Span<UiVertex> to, Color shade)
    {
        var placement = PixelPlacement();
        var isPlain = shade == Color.White;
        // The corners of a quad keep their order in a mirror, too.
        var turn = placement.GetDeterminant() < 0 ? 3 : 0;
        for (var at = 0; at < from.Length; at++)
        {
            var i = at ^ turn;
            to[i] = from[at];
            var point = Vector2.Transform(new Vector2(from[at].Position.X, from[at].Position.Y), placement);
            to[i].Position = new Vector3(point, 0);
            if (!isPlain)
            {
                to[i].Color = from[at].Color * shade;
            }
        }
    }
}
