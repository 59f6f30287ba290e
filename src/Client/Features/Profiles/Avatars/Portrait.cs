#nullable enable
using System;
using System.Threading.Tasks;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>
/// An avatar in a frame, put together once for all who show it: cut to the shape that the frame leaves free, with the frame painted over it. So a
/// list of players costs one plain picture each. Only where light runs over one of them they stay apart, each with a material.
/// </summary>
public sealed class Portrait
{
    const int Side = 256;

    readonly PortraitArt _avatar;
    readonly PortraitArt _frame;

    internal Portrait(Cosmetic? avatar, Cosmetic? frame, FrameAndAvatarsManager manager)
    {
        _avatar = new PortraitArt(avatar, FrameAndAvatarsManager.AvatarTextureTemplate, null, FrameAndAvatarsManager.AvatarEffectTextureTemplate, manager.AvatarEffects, OnArtChanged);
        _frame = new PortraitArt(frame, FrameAndAvatarsManager.FrameTextureTemplate, FrameAndAvatarsManager.FrameAvatarMaskTemplate,
            FrameAndAvatarsManager.FrameEffectTextureTemplate, manager.FrameEffects, OnArtChanged);
        Load();
    }

    /// <summary>It can be shown, or never will be.</summary>
    public HubEvent Changed;

    public DataStatus AvatarStatus => StatusOf(_avatar);
    public DataStatus FrameStatus => StatusOf(_frame);

    /// <summary>Null until it is there.</summary>
    public Texture? Picture { get; private set; }

    /// <summary>For the picture; null for the usual one.</summary>
    public Material? AvatarMaterial => _avatar.Material;

    /// <summary>Lies over the picture; null where it is a part of it.</summary>
    public Texture? FrameLayer { get; private set; }
    public Material? FrameMaterial => _frame.Material;

    /// <summary>Displays that show it now.</summary>
    internal int Users { get; set; }

    bool IsLayered => _avatar.HasEffect || _frame.HasEffect;

    /// <summary>Begins, or tries again what has failed.</summary>
    internal void Load()
    {
        _avatar.Load();
        _frame.Load();
        OnArtChanged();
    }

    internal void Destroy()
    {
        _avatar.Clear();
        _frame.Clear();
        EngineObject.Destroy(Picture);
        EngineObject.Destroy(FrameLayer);
    }

    DataStatus StatusOf(PortraitArt art) => art.Status == DataStatus.Done && Picture == null ? DataStatus.Loading : art.Status;

    void OnArtChanged()
    {
        if (_avatar.Status == DataStatus.Done && _frame.Status == DataStatus.Done && Picture == null)
            Activity.Track("portrait", Task.Run(Compose));
        else if (_avatar.Status == DataStatus.Error || _frame.Status == DataStatus.Error)
            Changed.Raise();
    }

    void Compose()
    {
        var picture = new Texture(Side, Side, TextureFormat.RGBA32, mips: true) { Name = "portrait", Filter = TextureFilter.Trilinear };
        var layer = IsLayered && _frame.Picture != null ? new Texture(Side, Side, TextureFormat.RGBA32, mips: true) { Name = "portrait's frame", Filter = TextureFilter.Trilinear } : null;
        for (var y = 0; y < Side; y++)
        {
            for (var x = 0; x < Side; x++)
            {
                var (u, v) = ((x + 0.5f) / Side, (y + 0.5f) / Side);
                var avatar = PortraitArt.ColorAt(_avatar.Picture, u, v);
                if (_frame.Mask != null)
                    avatar = avatar.WithAlpha(avatar.A * PortraitArt.ColorAt(_frame.Mask, u, v).A);
                var frame = PortraitArt.ColorAt(_frame.Picture, u, v);
                picture.SetPixel(x, y, layer == null ? Over(frame, avatar) : avatar);
                if (layer != null)
                    layer.SetPixel(x, y, frame);
            }
        }

        picture.Apply(release: true);
        if (layer != null)
            layer.Apply(release: true);
        MainThread.Post(() =>
        {
            (Picture, FrameLayer) = (picture, layer);
            Changed.Raise();
        });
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
