using System;
using System.Linq;
using System.Runtime.InteropServices;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>
/// An avatar in a frame, put together once for all who show it: cut to the shape that the frame leaves free, with the frame painted over it. So a
/// list of players costs one plain picture each. Where light runs over one of them there is each as a layer with a material, for large displays.
/// </summary>
public sealed class Portrait
{
    const int Side = 256;

    readonly FrameAndAvatarsManager _manager;
    readonly PortraitSheet _sheet;
    readonly PortraitArt _avatar;
    readonly PortraitArt _frame;

    /// <summary>How many pictures the portrait was last put together from.</summary>
    int _composed = -1;
    byte[]? _small;
    bool _waitsToTryAgain;
    bool _isGone;

    internal Portrait(Cosmetic? avatar, Cosmetic? frame, FrameAndAvatarsManager manager)
    {
        (_manager, _sheet) = (manager, manager.Sheet);
        _avatar = new PortraitArt(avatar, FrameAndAvatarsManager.AvatarTextureTemplate, null, FrameAndAvatarsManager.AvatarEffectTextureTemplate, manager.AvatarEffects, OnArtChanged);
        _frame = new PortraitArt(frame, FrameAndAvatarsManager.FrameTextureTemplate, FrameAndAvatarsManager.FrameAvatarMaskTemplate,
            FrameAndAvatarsManager.FrameEffectTextureTemplate, manager.FrameEffects, OnArtChanged);
    }

    /// <summary>Raised when it can be shown, or never will be.</summary>
    public HubEvent Changed;

    public DataStatus AvatarStatus => StatusOf(_avatar);
    public DataStatus FrameStatus => StatusOf(_frame);

    /// <summary>Null until it is there.</summary>
    public Texture? Picture { get; private set; }

    /// <summary>The portrait's place among the small ones, over which no light runs; -1 while it has none.</summary>
    public int SmallPlace { get; private set; } = -1;

    /// <summary>The picture's material; null for the usual one.</summary>
    public Material? AvatarMaterial => _avatar.Material;

    /// <summary>Lies over the picture; null where it is a part of it.</summary>
    public Texture? FrameLayer { get; private set; }
    public Material? FrameMaterial => _frame.Material;

    /// <summary>Displays that show it now.</summary>
    internal int Users { get; set; }

    bool IsLayered => _avatar.HasEffect || _frame.HasEffect;

    /// <summary>Begins to load, or tries again what has failed.</summary>
    internal void Load()
    {
        if (_isGone)
            return;
        _avatar.Load();
        _frame.Load();
        if (SmallPlace < 0)
            PutSmall();
    }

    /// <summary>A portrait that nobody shows is tried again by who shows it next.</summary>
    internal void TryAgain()
    {
        _waitsToTryAgain = false;
        if (Users > 0)
            Load();
    }

    internal void Destroy()
    {
        _isGone = true;
        _avatar.Clear();
        _frame.Clear();
        _sheet.GiveBack(SmallPlace);
        SmallPlace = -1;
        EngineObject.Destroy(Picture);
        EngineObject.Destroy(FrameLayer);
    }

    DataStatus StatusOf(PortraitArt art) => art.Status == DataStatus.Done && Picture == null ? DataStatus.Loading : art.Status;

    /// <summary>What has failed is left out until it comes; only without its avatar there is no portrait.</summary>
    void OnArtChanged()
    {
        if (_isGone || !_avatar.IsSettled || !_frame.IsSettled)
            return;

        var count = _avatar.Count + _frame.Count;
        if (_avatar.Status == DataStatus.Error)
        {
            Changed.Raise();
        }
        else if (count != _composed)
        {
            _composed = count;
            var isLayered = IsLayered;
            Activity.Run("portrait", () => Compose(count, isLayered));
        }

        if (_waitsToTryAgain || _avatar.IsWhole && _frame.IsWhole)
            return;
        _waitsToTryAgain = true;
        _manager.TryAgainLater(this);
    }

    void Compose(int count, bool isLayered)
    {
        var whole = Empty("portrait");
        Texture[] layers = isLayered ? [Empty("portrait without its frame"), Empty("portrait's frame")] : [];
        Span<uint> avatar = stackalloc uint[Side], frame = stackalloc uint[Side], mask = stackalloc uint[Side];
        for (var y = 0; y < Side; y++)
        {
            PortraitArt.ReadRow(_avatar.Picture, y, Side, avatar);
            PortraitArt.ReadRow(_frame.Picture, y, Side, frame);
            if (_frame.Mask != null)
            {
                PortraitArt.ReadRow(_frame.Mask, y, Side, mask);
                for (var x = 0; x < Side; x++)
                    avatar[x] = avatar[x] & 0xFFFFFF | Share(avatar[x] >> 24, mask[x] >> 24) << 24;
            }

            var row = RowOf(whole, y);
            for (var x = 0; x < Side; x++)
                row[x] = Over(frame[x], avatar[x]);
            if (layers.Length > 0)
            {
                avatar.CopyTo(RowOf(layers[0], y));
                frame.CopyTo(RowOf(layers[1], y));
            }
        }

        var small = Shrink(whole);
        if (layers.Length == 0)
            layers = [whole];
        foreach (var layer in layers)
            layer.Apply(release: true);
        MainThread.Post(() =>
        {
            if (_isGone || count != _composed)
            {
                Array.ForEach(layers, static layer => EngineObject.Destroy(layer));
                return;
            }

            var (picture, frameLayer) = (Picture, FrameLayer);
            (Picture, FrameLayer, _small) = (layers[0], layers.ElementAtOrDefault(1), small);
            PutSmall();
            if (_avatar.IsWhole && _frame.IsWhole)
            {
                _avatar.ForgetPicture();
                _frame.ForgetPicture();
            }

            Changed.Raise();
            EngineObject.Destroy(picture);
            EngineObject.Destroy(frameLayer);
        });
    }

    /// <summary>While all places are taken it has none; the next display asks again.</summary>
    void PutSmall()
    {
        if (_small == null)
            return;
        if (SmallPlace < 0)
            SmallPlace = _sheet.TakePlace();
        if (SmallPlace >= 0)
            _sheet.Put(SmallPlace, _small);
    }

    static Texture Empty(string name) => new(Side, Side, TextureFormat.RGBA32, mips: true) { Name = name, Filter = TextureFilter.Trilinear };

    /// <summary>Each pixel is the mean of those that it covers; what can't be seen has no colour to give.</summary>
    static byte[] Shrink(Texture picture)
    {
        const int side = PortraitSheet.Side;
        var (pixels, small) = (picture.Data, new byte[side * side * 4]);
        for (var place = 0; place < side * side; place++)
        {
            var (y, x) = Math.DivRem(place, side);
            var (r, g, b, a, count) = (0, 0, 0, 0, 0);
            for (var v = y * Side / side; v < (y + 1) * Side / side; v++)
            {
                for (var u = x * Side / side; u < (x + 1) * Side / side; u++)
                {
                    var pixel = pixels.AsSpan((v * Side + u) * 4, 4);
                    (r, g, b, a, count) = (r + pixel[0] * pixel[3], g + pixel[1] * pixel[3], b + pixel[2] * pixel[3], a + pixel[3], count + 1);
                }
            }

            if (a > 0)
                (small[place * 4], small[place * 4 + 1], small[place * 4 + 2], small[place * 4 + 3]) = (Mean(r, a), Mean(g, a), Mean(b, a), Mean(a, count));
        }

        return small;

        static byte Mean(int sum, int count) => (byte)((sum + count / 2) / count);
    }

    static Span<uint> RowOf(Texture texture, int y) => MemoryMarshal.Cast<byte, uint>(texture.Data.AsSpan()).Slice(y * Side, Side);

    static uint Over(uint upper, uint lower)
    {
        // One of them covers the other nearly everywhere.
        var (above, below) = (upper >> 24, lower >> 24);
        if (above == 255 || below == 0)
            return upper;
        if (above == 0)
            return lower;

        var rest = Share(below, 255 - above);
        var alpha = above + rest;
        return Mix(0) | Mix(8) | Mix(16) | alpha << 24;

        uint Mix(int channel) => ((upper >> channel & 255) * above + (lower >> channel & 255) * rest + alpha / 2) / alpha << channel;
    }

    /// <summary>Multiplies two shares of 255.</summary>
    static uint Share(uint a, uint b) => (a * b + 127) / 255;
}
