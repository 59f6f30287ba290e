using System;
using System.Linq;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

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
        for (var y = 0; y < Side; y++)
        {
            for (var x = 0; x < Side; x++)
            {
                var (u, v) = ((x + 0.5f) / Side, (y + 0.5f) / Side);
                var avatar = PortraitArt.ColorAt(_avatar.Picture, u, v);
                if (_frame.Mask != null)
                    avatar = avatar.WithAlpha(avatar.A * PortraitArt.ColorAt(_frame.Mask, u, v).A);
                var frame = PortraitArt.ColorAt(_frame.Picture, u, v);
                whole.SetPixel(x, y, Over(frame, avatar));
                if (layers.Length > 0)
                {
                    layers[0].SetPixel(x, y, avatar);
                    layers[1].SetPixel(x, y, frame);
                }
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
        var small = new Texture(PortraitSheet.Side, PortraitSheet.Side);
        const float scale = (float)Side / PortraitSheet.Side;
        for (var y = 0; y < small.Height; y++)
        {
            for (var x = 0; x < small.Width; x++)
            {
                var (r, g, b, a, count) = (0f, 0f, 0f, 0f, 0);
                for (var v = (int)(y * scale); v < (int)((y + 1) * scale); v++)
                {
                    for (var u = (int)(x * scale); u < (int)((x + 1) * scale); u++)
                    {
                        var color = picture.GetPixel(u, v);
                        (r, g, b, a, count) = (r + color.R * color.A, g + color.G * color.A, b + color.B * color.A, a + color.A, count + 1);
                    }
                }

                small.SetPixel(x, y, a > 0 ? new Color(r / a, g / a, b / a, a / count) : default);
            }
        }

        return small.Data;
    }

    static Color Over(Color upper, Color lower)
    {
        var alpha = upper.A + lower.A * (1 - upper.A);
        if (alpha <= 0)
            return upper;

        var share = upper.A / alpha;
        return new Color(Mix(upper.R, lower.R), Mix(upper.G, lower.G), Mix(upper.B, lower.B), alpha);

        float Mix(float a, float b) => a * share + b * (1 - share);
    }
}
