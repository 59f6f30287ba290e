using System;
using System.Collections.Generic;
using System.Drawing;
using SkiaSharp;

namespace Vantro.Engine.Desktop.Text;

/// <summary>
/// Pictures of glyphs and icons on a few large pages. When all are full, the page that was unused for the longest time starts anew.
/// </summary>
public sealed class Atlas(int pageSize = 2048, int maxPages = 4) : IDisposable
{
    private readonly Dictionary<AtlasKey, AtlasImage> images = [];
    private readonly List<AtlasPage> pages = [];
    private int frame;

    public IReadOnlyList<AtlasPage> Pages => pages;

    public int PageSize => pageSize;

    /// <summary>Grows when a page starts anew, so that places on it are void.</summary>
    public int Version { get; private set; }

    /// <summary>Whether a picture found no room in this frame. It will in the next one.</summary>
    public bool LeftOut { get; private set; }

    /// <summary>Call it before the first picture of a frame is asked for. Pages used since then are kept.</summary>
    public void BeginFrame()
    {
        frame++;
        LeftOut = false;
    }

    /// <summary>Keeps a page whose pictures are shown again without being asked for.</summary>
    public void Keep(int page) => pages[page].LastUse = frame;

    public void Dispose()
    {
        foreach (var page in pages)
        {
            page.Dispose();
        }
    }

    internal bool TryFind(in AtlasKey key, out AtlasImage image)
    {
        if (!images.TryGetValue(key, out image))
        {
            return false;
        }

        if (image.Page >= 0)
        {
            pages[image.Page].LastUse = frame;
        }

        return true;
    }

    /// <summary>Adds a picture with the given bounds around the pen, y down as in the paint call.</summary>
    internal AtlasImage Add(in AtlasKey key, SKRect bounds, Action<SKCanvas> paint)
    {
        var pixels = SKRectI.Ceiling(bounds, outwards: true);
        var image = AtlasImage.None;
        if (!bounds.IsEmpty && Reserve(pixels.Width, pixels.Height, out var page, out var place))
        {
            var area = new Rectangle(place, new Size(pixels.Width, pixels.Height));
            pages[page].Paint(area, canvas =>
            {
                canvas.Translate(-pixels.Left, -pixels.Top);
                paint(canvas);
            });
            image = new AtlasImage(page, area, pixels.Left, -pixels.Top);
        }
        else if (!bounds.IsEmpty)
        {
            return image;
        }

        images.Add(key, image);
        return image;
    }

    private bool Reserve(int width, int height, out int page, out Point place)
    {
        for (page = pages.Count - 1; page >= 0; page--)
        {
            if (pages[page].TryReserve(width, height, out place))
            {
                return Use(page);
            }
        }

        if (pages.Count < maxPages)
        {
            pages.Add(new AtlasPage(pageSize));
            page = pages.Count - 1;
            return pages[page].TryReserve(width, height, out place) && Use(page);
        }

        page = 0;
        for (var i = 1; i < pages.Count; i++)
        {
            page = pages[i].LastUse < pages[page].LastUse ? i : page;
        }

        place = default;
        // What this frame already shows must stay; the rest has to wait for the next one.
        if (pages[page].LastUse == frame)
        {
            LeftOut = true;
            return false;
        }

        var cleared = page;
        foreach (var (key, image) in images)
        {
            if (image.Page == cleared)
            {
                images.Remove(key);
            }
        }

        pages[page].Clear();
        Version++;
        return pages[page].TryReserve(width, height, out place) && Use(page);
    }

    private bool Use(int page)
    {
        pages[page].LastUse = frame;
        return true;
    }
}
