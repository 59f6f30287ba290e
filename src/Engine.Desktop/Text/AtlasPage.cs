using System;
using System.Collections.Generic;
using System.Drawing;
using SkiaSharp;

namespace Vantro.Engine.Desktop.Text;

/// <summary>One square picture of the atlas: premultiplied RGBA, its first row at the top.</summary>
public sealed class AtlasPage : IDisposable
{
    /// <summary>Keeps neighbours out when a picture is drawn between two pixels.</summary>
    private const int Gap = 1;

    /// <summary>A shelf takes in what is a little lower than itself.</summary>
    private const int ShelfStep = 4;

    private readonly SKBitmap _bitmap;
    private readonly SKCanvas _canvas;
    private readonly List<(int Top, int Height, int Right)> _shelves = [];
    private int _bottom;

    internal AtlasPage(int size)
    {
        _bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        _canvas = new SKCanvas(_bitmap);
        Clear();
    }

    public int Size => _bitmap.Width;

    public ReadOnlySpan<byte> Pixels => _bitmap.GetPixelSpan();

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
        _canvas.Dispose();
        _bitmap.Dispose();
    }

    internal void Clear()
    {
        _bitmap.Erase(SKColors.Transparent);
        _shelves.Clear();
        _bottom = 0;
        Dirty = new Rectangle(0, 0, Size, Size);
    }

    internal bool TryReserve(int width, int height, out Point place)
    {
        place = default;
        width += Gap;
        height += Gap;
        int best = -1;
        for (int i = 0; i < _shelves.Count; i++)
        {
            var shelf = _shelves[i];
            bool fits = height <= shelf.Height && height > shelf.Height * 3 / 4 - ShelfStep && shelf.Right + width <= Size;
            if (fits && (best < 0 || shelf.Height < _shelves[best].Height))
                best = i;
        }
        if (best < 0)
        {
            int shelfHeight = (height + ShelfStep - 1) / ShelfStep * ShelfStep;
            if (_bottom + shelfHeight > Size || width > Size)
                return false;
            best = _shelves.Count;
            _shelves.Add((_bottom, shelfHeight, 0));
            _bottom += shelfHeight;
        }
        var chosen = _shelves[best];
        _shelves[best] = chosen with { Right = chosen.Right + width };
        place = new Point(chosen.Right, chosen.Top);
        return true;
    }

    /// <summary>Has something painted into a reserved place, with the origin at its top left corner.</summary>
    internal void Paint(Rectangle area, Action<SKCanvas> paint)
    {
        _canvas.Save();
        _canvas.ClipRect(new SKRect(area.Left, area.Top, area.Right, area.Bottom));
        _canvas.Translate(area.Left, area.Top);
        paint(_canvas);
        _canvas.Restore();
        Dirty = Dirty.IsEmpty ? area : Rectangle.Union(Dirty, area);
    }
}
