using System;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>The pictures that belong to one avatar or one frame.</summary>
sealed class PortraitArt(Cosmetic? cosmetic, string picture, string? mask, string effect, AvatarFrameMaterialConfigsList effects, Action changed)
{
    const int EffectPictures = 3;

    readonly Texture?[] _parts = new Texture?[2 + EffectPictures];
    readonly CompressedImageDownloader?[] _downloads = new CompressedImageDownloader?[2 + EffectPictures];
    AvatarFrameMaterialConfig? _config;
    int _toCome;

    /// <summary>How far its picture has come. Nothing to show counts as done.</summary>
    public DataStatus Status { get; private set; } = DataStatus.Unknown;

    /// <summary>True when everything has come or failed.</summary>
    public bool IsSettled => _toCome == 0 && Status is DataStatus.Done or DataStatus.Error;

    /// <summary>True when nothing has failed.</summary>
    public bool IsWhole { get; private set; }

    /// <summary>How many of its pictures are here.</summary>
    public int Count => _parts.Count(static part => part != null);
    public Texture? Picture => _parts[0];
    public Texture? Mask => _parts[1];
    public bool HasEffect { get; private set; }
    public Material? Material { get; private set; }

    /// <summary>Reads a row of a picture as if it were so wide and high. Of each pixel red is the lowest byte and alpha the highest.</summary>
    public static void ReadRow(Texture? texture, int y, int height, Span<uint> row)
    {
        if (texture == null)
        {
            row.Clear();
        }
        else if (texture.Format == TextureFormat.ARGB32 && (texture.Width, texture.Height) == (row.Length, height))
        {
            // So are nearly all of them.
            var pixels = MemoryMarshal.Cast<byte, uint>(texture.Data).Slice(y * row.Length, row.Length);
            for (var x = 0; x < row.Length; x++)
                row[x] = BitOperations.RotateRight(pixels[x], 8);
        }
        else
        {
            for (var x = 0; x < row.Length; x++)
                row[x] = texture.GetPixel((2 * x + 1) * texture.Width / (2 * row.Length), (2 * y + 1) * texture.Height / (2 * height)).Packed;
        }
    }

    /// <summary>Asks for what is neither here nor on its way.</summary>
    public void Load()
    {
        if (_toCome > 0 || IsWhole)
            return;

        // Pictures that are here already come at once, before the others are asked for.
        (IsWhole, _toCome) = (true, 1);
        if (Status != DataStatus.Done)
            Status = DataStatus.Loading;
        if (cosmetic?.IdRefs is { } ids)
        {
            effects.TryGetConfig(ids.ArtId, out _config);
            Fetch(0, FileOf(picture, ids.ArtId));
            if (mask != null)
                Fetch(1, FileOf(mask, ids.ArtId));
            ReadOnlySpan<bool> wanted = [_config?.UsesTexture0 == true, _config?.UsesTexture1 == true, _config?.UsesTexture2 == true];
            for (var i = 0; i < EffectPictures; i++)
            {
                if (_config is { UsesEffects: true } && wanted[i])
                    Fetch(2 + i, FileOf(effect, ids.ArtId, i));
            }
        }

        TakeOne();
    }

    public void Clear()
    {
        foreach (var download in _downloads)
            download?.Clear();
    }

    /// <summary>The portrait is put together: of the pictures only those of its light are still needed.</summary>
    public void ForgetPicture() => _parts[0] = _parts[1] = null;

    static string FileOf(string template, params object[] parameters) => string.Format(CultureInfo.InvariantCulture, template, parameters);

    void Fetch(int part, string file)
    {
        if (_parts[part] != null)
            return;

        var download = _downloads[part] = new CompressedImageDownloader();
        _toCome++;
        download.ImageLoadedEvent += (texture, isCompressed) =>
        {
            // The download cache may let go of it at any time.
            _parts[part] = isCompressed ? Turned(texture) : texture.Share();
            download.Clear();
            TakeOne();
        };
        download.ImageLoadingFailedEvent += () =>
        {
            IsWhole = false;
            TakeOne();
        };
        download.DownloadImageAtPath(string.Format(CultureInfo.InvariantCulture, FrameAndAvatarsManager.AssetUrl, file), false);
    }

    void TakeOne()
    {
        if (--_toCome > 0)
            return;

        // Light without one of its pictures would be a plain patch.
        HasEffect = IsWhole && _config is { UsesEffects: true };
        if (HasEffect)
            Material = MakeMaterial(_config!);
        Status = IsWhole || Picture != null ? DataStatus.Done : DataStatus.Error;
        changed();
    }

    /// <summary>Compressed pictures stand on their heads.</summary>
    static Texture Turned(Texture texture)
    {
        var copy = new Texture(texture.Width, texture.Height, texture.Format);
        var row = texture.Data.Length / texture.Height;
        for (var y = 0; y < texture.Height; y++)
            texture.Data.AsSpan(y * row, row).CopyTo(copy.Data.AsSpan((texture.Height - 1 - y) * row));
        return copy;
    }

    Material? MakeMaterial(AvatarFrameMaterialConfig config)
    {
        if (!config.IsValid)
        {
            Debug.LogError("Frame and Avatar Widget – This effect material config is invalid!");
            return null;
        }

        // Without a window there are no shaders.
        if (Shader.Find("portrait") is not { } shader)
            return null;

        var material = new Material(shader);
        var isSwipe = config.IsSwipeEffect;
        var isDual = config is { IsSwipeEffect: false, IsSingleScroll: false, IsDualScroll: true };
        material.SetKeyword(isSwipe ? "SWIPE" : isDual ? "DUAL" : "SINGLE", true);
        material.SetKeyword("ADD", isDual && config.Add);
        for (var i = 0; i < EffectPictures; i++)
        {
            var light = _parts[2 + i];
            if (light == null)
                continue;
            light.Wrap = isSwipe ? TextureWrap.Clamp : TextureWrap.Repeat;
            light.Apply(release: true);
            material.Values.SetTexture($"_EffectTexture{i}", light);
        }

        material.Values.SetFloat("_Frequency", config.Frequency);
        material.Values.SetFloat("_UV1_U_Speed", config.UV1USpeed);
        material.Values.SetFloat("_UV1_V_Speed", config.UV1VSpeed);
        material.Values.SetFloat("_UV2_U_Speed", config.UV2USpeed);
        material.Values.SetFloat("_UV2_V_Speed", config.UV2VSpeed);
        material.Values.SetFloat("_Effect0Adjustment", config.Texture0Adjustment);
        material.Values.SetFloat("_Effect1Adjustment", config.Texture1Adjustment);
        material.Values.SetFloat("_Effect2Adjustment", config.Texture2Adjustment);
        return material;
    }
}
