/*
 * Decodes an animated picture with Skia onto one canvas that is kept between calls. The static
 * Read accepts only files with more than one picture, and the constructor sums their durations
 * into Times. The instance Read brings the canvas up to the wanted picture and copies it out.
 * Going forward decodes just what is new; the same or an earlier picture starts again from the
 * first.
 */
using System;
using System.IO;
using SkiaSharp;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Films are animated pictures: WebP, or any other kind that Skia knows.</summary>
public sealed class FilmFile : IFilm
{
    private const double ShortestPicture = 0.01;

    private readonly SKCodec codec;
    private readonly SKBitmap canvas;
    private int painted = -1;

    private FilmFile(SKCodec codec)
    {
        this.codec = codec;
        canvas = new SKBitmap(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var pictures = codec.FrameInfo;
        Times = new double[pictures.Length + 1];
        for (var i = 0; i < pictures.Length; i++)
        {
            // Entry i is the start of picture i and the last entry the whole length: 40 ms and 0
            // ms give 0, 0.04 and 0.05. The minimum keeps the times rising.
            Times[i + 1] = Times[i] + Math.Max(pictures[i].Duration / 1000d, ShortestPicture);
        }
    }

    public int Width => canvas.Width;

    public int Height => canvas.Height;

    public double[] Times { get; }

    /// <exception cref="InvalidDataException">The bytes are no film.</exception>
    public static IFilm Read(byte[] file)
    {
        var codec = SKCodec.Create(new MemoryStream(file));
        if (codec is { FrameCount: > 1 })
        {
            return new FilmFile(codec);
        }

        codec?.Dispose();
        throw new InvalidDataException("The file is no film.");
    }

    public void Read(int picture, byte[] pixels)
    {
        // A picture tells only what has changed since the one before.
        for (var next = picture <= painted ? 0 : painted + 1; next <= picture; next++)
        {
            // The second number says which picture the canvas already holds; for the first it is
            // -1, which means none.
            codec.GetPixels(canvas.Info, canvas.GetPixels(), new SKCodecOptions(next, next - 1));
        }

        painted = picture;
        var from = canvas.GetPixelSpan();
        var row = canvas.RowBytes;
        for (var y = 0; y < Height; y++)
        {
            // Rows are written bottom up: of three rows, the canvas's first lands at 2 * row. The
            // caller's array needs at least Height * row bytes.
            from.Slice(y * row, row).CopyTo(pixels.AsSpan((Height - 1 - y) * row));
        }
    }

    public void Dispose()
    {
        codec.Dispose();
        canvas.Dispose();
    }
}
