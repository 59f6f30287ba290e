using System;
using System.Collections.Generic;
using System.Drawing;
using SkiaSharp;

namespace Vantro.Engine.Desktop.Text;

/// <summary>One square picture of the atlas: a byte a pixel tells how much of it is covered. Its first row is at the top.</summary>
public sealed class AtlasPage : IDisposable
{
    /// <summary>Keeps neighbours out when a picture is drawn between two pixels.</summary>
    private const int Gap = 1;

    /// <summary>A shelf takes in what is a little lower than itself.</summary>
    private const int ShelfStep = 4;

    private readonly SKBitmap bitmap;
    private readonly SKCanvas canvas;
    private readonly List<(int Top, int Height, int Right)> shelves = [];
    private int bottom;

    internal AtlasPage(int size)
    {
        bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Alpha8, SKAlphaType.Premul));
        canvas = new SKCanvas(bitmap);
        Clear();
    }

    public int Size => bitmap.Width;

    public ReadOnlySpan<byte> Pixels => bitmap.GetPixelSpan();

    /// <summary>The frame in which something of the page was last asked for.</summary>
    internal int LastUse { get; set; }

    private Rectangle Dirty { get; set; }

    /// <summary>Answers what was painted since the last call, for the copy on the graphics card.</summary>
    public bool TakeDirty(out Rectangle area)
    {
        area = Dirty;
        Dirty = Rectangle.Empty;
        return !area.IsEmpty;
    }

    public void Dispose()
    {
        canvas.Dispose();
        bitmap.Dispose();
    }

    internal void Clear()
    {
        bitmap.Erase(SKColors.Transparent);
        shelves.Clear();
        bottom = 0;
        Dirty = new Rectangle(0, 0, Size, Size);
    }

    internal bool TryReserve(int width, int height, out Point place)
    {
        place = default;
        width += Gap;
        height += Gap;
        var best = -1;
        for (var i = 0; i < shelves.Count; i++)
        {
            var shelf = shelves[i];
            var fits = height <= shelf.Height && height > shelf.Height * 3 / 4 - ShelfStep && shelf.Right + width <= Size;
            if (fits && (best < 0 || shelf.Height < shelves[best].Height))
            {
                best = i;
            }
        }

        if (best < 0)
        {
            var shelfHeight = (height + ShelfStep - 1) / ShelfStep * ShelfStep;
            if (bottom + shelfHeight > Size || width > Size)
            {
                return false;
            }

            best = shelves.Count;
            shelves.Add((bottom, shelfHeight, 0));
            bottom += shelfHeight;
        }

        var chosen = shelves[best];
        shelves[best] = chosen with { Right = chosen.Right + width };
        place = new Point(chosen.Right, chosen.Top);
        return true;
    }

    /// <summary>Has something painted into a reserved place, with the origin at its top left corner.</summary>
    internal void Paint(Rectangle area, Action<SKCanvas> paint)
    {
        canvas.Save();
        canvas.ClipRect(new SKRect(area.Left, area.Top, area.Right, area.Bottom));
        canvas.Translate(area.Left, area.Top);
        paint(canvas);
        canvas.Restore();
        Dirty = Dirty.IsEmpty ? area : Rectangle.Union(Dirty, area);
    }
}
