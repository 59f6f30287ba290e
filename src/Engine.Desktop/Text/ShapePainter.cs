using System;
using SkiaSharp;

namespace Vantro.Engine.Desktop.Text;

/// <summary>Paints white shapes into the atlas, which take their colour when they are drawn on the screen.</summary>
internal sealed class ShapePainter(Atlas atlas) : IDisposable
{
    private readonly SKPaint paint = new() { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round };

    /// <param name="shape">Lies around the pen, in pixels, y down.</param>
    public AtlasImage Paint(in AtlasKey key, SKPath shape)
    {
        var look = key.Look;
        var bounds = shape.TightBounds;
        if (!bounds.IsEmpty)
        {
            bounds.Inflate(look.Rim + look.Blur * 2, look.Rim + look.Blur * 2);
        }

        return atlas.Add(key, bounds, canvas =>
        {
            using var blur = look.Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, look.Blur / 2f) : null;
            paint.MaskFilter = blur;
            paint.Style = look.Rim > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
            paint.StrokeWidth = look.Rim * 2;
            canvas.DrawPath(shape, paint);
            paint.MaskFilter = null;
        });
    }

    public void Dispose() => paint.Dispose();
}
