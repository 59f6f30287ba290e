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
    private readonly Dictionary<AtlasKey, AtlasImage> _images = [];
    private readonly List<AtlasPage> _pages = [];
    private int _frame;

    public IReadOnlyList<AtlasPage> Pages => _pages;

    public int PageSize => pageSize;

    /// <summary>Grows when a page starts anew, so that places on it are void.</summary>
    public int Version { get; private set; }

    /// <summary>Whether a picture found no room in this frame. It will in the next one.</summary>
    public bool LeftOut { get; private set; }

    /// <summary>Call it before the first picture of a frame is asked for. Pages used since then are kept.</summary>
    public void BeginFrame()
    {
        _frame++;
        LeftOut = false;
    }

    /// <summary>Keeps a page whose pictures are shown again without being asked for.</summary>
    public void Keep(int page) => _pages[page].LastUse = _frame;

    public void Dispose()
    {
        foreach (var page in _pages)
            page.Dispose();
    }

    internal bool TryFind(in AtlasKey key, out AtlasImage image)
    {
        if (!_images.TryGetValue(key, out image))
            return false;
        if (image.Page >= 0)
            _pages[image.Page].LastUse = _frame;
        return true;
    }

    /// <summary>Adds a picture with the given bounds around the pen, y down as in the paint call.</summary>
    internal AtlasImage Add(in AtlasKey key, SKRect bounds, Action<SKCanvas> paint)
    {
        var pixels = SKRectI.Ceiling(bounds, outwards: true);
        var image = AtlasImage.None;
        if (!bounds.IsEmpty && Reserve(pixels.Width, pixels.Height, out int page, out var place))
        {
            var area = new Rectangle(place, new Size(pixels.Width, pixels.Height));
            _pages[page].Paint(area, canvas =>
            {
                canvas.Translate(-pixels.Left, -pixels.Top);
                paint(canvas);
            });
            image = new AtlasImage(page, area, pixels.Left, -pixels.Top);
        }
        else if (!bounds.IsEmpty)
            return image;
        _images.Add(key, image);
        return image;
    }

    private bool Reserve(int width, int height, out int page, out Point place)
    {
        for (page = _pages.Count - 1; page >= 0; page--)
        {
            if (_pages[page].TryReserve(width, height, out place))
                return Use(page);
        }
        if (_pages.Count < maxPages)
        {
            _pages.Add(new AtlasPage(pageSize));
            page = _pages.Count - 1;
            return _pages[page].TryReserve(width, height, out place) && Use(page);
        }
        page = 0;
        for (int i = 1; i < _pages.Count; i++)
            page = _pages[i].LastUse < _pages[page].LastUse ? i : page;
        place = default;
        // What this frame already shows must stay; the rest has to wait for the next one.
        if (_pages[page].LastUse == _frame)
        {
            LeftOut = true;
            return false;
        }
        int cleared = page;
        foreach (var (key, image) in _images)
        {
            if (image.Page == cleared)
                _images.Remove(key);
        }
        _pages[page].Clear();
        Version++;
        return _pages[page].TryReserve(width, height, out place) && Use(page);
    }

    private bool Use(int page)
    {
        _pages[page].LastUse = _frame;
        return true;
    }
}
