using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>A texture as it is: a downloaded picture, or what an off-screen camera draws.</summary>
public sealed class RawImage : Graphic
{
    [Stored(Optional = true)] private Texture? texture;
    [Stored] private Rect uvRect = new(0, 0, 1, 1);
    [Stored] private bool preserveAspect;
    [Stored] private bool crop;
    [Stored] private bool stands;
    [Stored] private float radius;
    [Stored] private bool showsThing;

    public Texture? Texture { get => texture; set => Set(ref texture, value); }

    /// <summary>The part that is shown, as shares of the texture. A negative height turns it upside down.</summary>
    public Rect UvRect { get => uvRect; set => Set(ref uvRect, value); }

    /// <summary>Fills its place and keeps its shape: what is too wide is cut at both sides, and what is too high at the foot, as people have their heads above.</summary>
    public bool Crop { get => crop; set => Set(ref crop, value); }

    /// <summary>Where there is more height than a picture of its own shape needs, it rests on the lower edge rather than in the middle.</summary>
    public bool Stands { get => stands; set => Set(ref stands, value); }

    /// <summary>Rounds the corners; a large one makes a circle.</summary>
    public float Radius { get => radius; set => Set(ref radius, value); }

    /// <summary>Stays as it is where the screen is a mirror. People and ships turn with it, to whom they look at.</summary>
    public bool ShowsThing { get => showsThing; set => Set(ref showsThing, value); }

    protected override Texture? ShownTexture => texture == null ? null : texture;

    private protected override Matrix3x2 Placement => showsThing ? TurnBack(base.Placement) : base.Placement;

    protected override void BuildMesh(UiMesh mesh)
    {
        var (area, uv) = (UiTransform!.Rect, uvRect);
        if (ShownTexture is { } shown)
        {
            var size = new Vector2(shown.Width, shown.Height);
            if (crop)
            {
                uv = Image.Crop(uvRect, size * uvRect.Size, area.Size);
                uv = uv with { Min = uv.Min with { Y = uvRect.Max.Y - uv.Height } };
            }
            else if (preserveAspect)
            {
                area = Image.Fit(area, size);
            }
        }

        if (stands)
        {
            area = new Rect(area.Min with { Y = UiTransform!.Rect.Min.Y }, area.Size);
        }

        mesh.AddQuad(area, uv, Color);
        if (radius > 0)
        {
            new Shape(area, new Vector4(radius)).Cut(mesh.Vertices);
        }
    }
}
