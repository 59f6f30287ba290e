using System;
using Orvex.ContentPacker.Hulls;
using SkiaSharp;
using Vantro.Engine;

namespace Orvex.ContentPacker.Plans;

/// <summary>Paints a ship as what it is before it is built: white lines on a blue sheet.</summary>
internal static class PlanPicture
{
    /// <summary>The sheet at its own size.</summary>
    private const int Size = 256;

    private static readonly SKRect s_sheet = new(20, 36, 236, 220);
    private static readonly SKRect s_ship = new(34, 56, 222, 186);
    private static readonly SKColor s_ink = new(0xD8, 0xF0, 0xFF);

    public static byte[] Paint(Mesh hull, float scale)
    {
        using var plan = new SKBitmap((int)(Size * scale), (int)(Size * scale));
        using (var canvas = new SKCanvas(plan))
        {
            canvas.Scale(scale);
            PaintSheet(canvas);
            using var full = HullPicture.Paint(hull, (int)(s_ship.Width * scale), (int)(s_ship.Height * scale));
            using var lines = Trace(full);
            canvas.DrawBitmap(lines, s_ship, SKSamplingOptions.Default);
        }
        using var png = plan.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    private static void PaintSheet(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true };
        using (var glow = SKShader.CreateRadialGradient(new SKPoint(128, 128), 126, [new SKColor(0x5F, 0xB4, 0xDF, 0x6B), new SKColor(0x5F, 0xB4, 0xDF, 0)], SKShaderTileMode.Clamp))
        {
            paint.Shader = glow;
            canvas.DrawCircle(128, 128, 126, paint);
        }
        using (var blue = SKShader.CreateLinearGradient(new SKPoint(20, 36), new SKPoint(236, 220), [new SKColor(0x2F, 0x6F, 0xA8), new SKColor(0x16, 0x38, 0x62)], SKShaderTileMode.Clamp))
        {
            paint.Shader = blue;
            canvas.DrawRoundRect(s_sheet, 8, 8, paint);
        }
        paint.Shader = null;

        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, 1, s_ink.WithAlpha(0x26));
        for (float at = 18; at < s_sheet.Width; at += 18)
            canvas.DrawLine(s_sheet.Left + at, s_sheet.Top, s_sheet.Left + at, s_sheet.Bottom, paint);
        for (float at = 18; at < s_sheet.Height; at += 18)
            canvas.DrawLine(s_sheet.Left, s_sheet.Top + at, s_sheet.Right, s_sheet.Top + at, paint);

        (paint.StrokeWidth, paint.Color) = (2.5f, s_ink.WithAlpha(0xC0));
        canvas.DrawRoundRect(s_sheet, 8, 8, paint);
        // The measure below the ship, with its ends.
        paint.StrokeWidth = 2;
        canvas.DrawLine(48, 200, 208, 200, paint);
        canvas.DrawLine(48, 194, 48, 206, paint);
        canvas.DrawLine(208, 194, 208, 206, paint);
    }

    /// <summary>A line wherever the ship ends or grows much lighter or darker, and a wash between them.</summary>
    private static SKBitmap Trace(SKBitmap ship)
    {
        var traced = new SKBitmap(new SKImageInfo(ship.Width, ship.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        for (int y = 0; y < ship.Height; y++)
        {
            for (int x = 0; x < ship.Width; x++)
            {
                var (here, right, below) = (At(x, y), At(x + 1, y), At(x, y + 1));
                float edge = Math.Abs(here.Cover - right.Cover) + Math.Abs(here.Cover - below.Cover) + 2.2f * (Math.Abs(here.Light - right.Light) + Math.Abs(here.Light - below.Light));
                float ink = Math.Clamp(edge, 0, 1) * 0.95f + here.Cover * (0.12f + 0.3f * here.Light);
                traced.SetPixel(x, y, s_ink.WithAlpha((byte)(Math.Clamp(ink, 0, 1) * 255)));
            }
        }
        return traced;

        (float Cover, float Light) At(int x, int y)
        {
            var color = ship.GetPixel(Math.Min(x, ship.Width - 1), Math.Min(y, ship.Height - 1));
            float cover = color.Alpha / 255f;
            return (cover, cover * (0.3f * color.Red + 0.59f * color.Green + 0.11f * color.Blue) / 255);
        }
    }
}
