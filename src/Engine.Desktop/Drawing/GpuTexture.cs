/*
 * Keeps the card's side of one texture in step with the engine's. Upload is the way in: a plain
 * texture goes through Fill when its version has changed, while a render texture goes through
 * Reserve, which builds the storage and framebuffer anew when the size differs. Both rely on
 * Create, which leaves the texture bound for the calls that follow. Drawing begins with
 * BindTarget; with several samples a pixel it goes into a separate SmoothFrame, and Settle must
 * bring the result over before the texture is read.
 */
using System;
using System.Buffers;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>A texture on the graphics card, and for a render texture what is needed to draw into it.</summary>
internal sealed unsafe class GpuTexture(GL gl) : IDisposable
{
    /// <summary>Small pictures are made of half a level more than their size asks for, or they look soft.</summary>
    private const float Crisp = -0.5f;

    /// <summary>
    /// The version of the texture last taken over; below zero, FillParts knows that the card has no
    /// storage yet.
    /// </summary>
    private int version = -1;
    /// <summary>
    /// Used for render textures only: the size for which Reserve made everything.
    /// </summary>
    private (int Width, int Height) size;
    /// <summary>
    /// The framebuffer whose colour is the texture itself; 0 for a texture that is not a render
    /// texture.
    /// </summary>
    private uint frame;
    /// <summary>
    /// Null unless the target has more than one sample a pixel and is no cube.
    /// </summary>
    private SmoothFrame? samples;
    /// <summary>
    /// The setting last given to this texture, compared in Upload to notice when the player changes
    /// it.
    /// </summary>
    private AnisotropicFiltering slanted;

    public uint Id { get; private set; }

    /// <summary>How far away all in the target is, as a texture; 0 without depth, and for one with several samples a pixel.</summary>
    public uint DepthId { get; private set; }

    public void Upload(Texture texture)
    {
        if (texture is RenderTexture target)
        {
            // Only storage is made here, as the content comes from drawing.
            Reserve(target);
        }
        else if (version != texture.Version && texture.TakeUpload() is { } bytes)
        {
            // ChangesSince and FillParts both need the old version, so it is replaced only
            // afterwards. When TakeUpload gives nothing, the version stays as it was and the next
            // call asks again.
            Fill(texture, bytes, texture.ChangesSince(version));
            version = texture.Version;
        }

        // Without smaller levels the setting was never applied, and without an Id there is nothing
        // to bind.
        if (texture.HasMips && Id != 0 && slanted != Quality.Anisotropic)
        {
            var kind = KindOf(texture);
            gl.BindTexture(kind, Id);
            SharpenSlanted(kind);
        }
    }

    /// <summary>Makes it the target of what is drawn next.</summary>
    public void BindTarget(RenderTexture target, int face = 0, int level = 0)
    {
        Reserve(target);
        if (samples is not null)
        {
            samples.Bind();
        }
        else
        {
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        }

        // The framebuffer still has the face and level of the last call attached, so a cube
        // attaches its own each time.
        if (target.IsCube)
        {
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
                TextureTarget.TextureCubeMapPositiveX + face, Id, level);
        }

        // Each level halves the size, but no side goes below one pixel: a width of 256 gives 32 at
        // level 3 and 1 at level 9.
        gl.Viewport(0, 0, (uint)Math.Max(1, target.Width >> level), (uint)Math.Max(1, target.Height >> level));
    }

    /// <summary>Brings what was drawn last into the texture, before somebody looks at it.</summary>
    public void Settle() => samples?.Resolve(frame);

    /// <summary>Makes it the source of what is read next.</summary>
    public void BindSource()
    {
        Settle();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
    }

    /// <summary>Makes it the source of what is copied next, while another one stays the target.</summary>
    public void BindForReading()
    {
        Settle();
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
    }

    /// <summary>Makes it the source from which depth is copied next, while another one stays the target.</summary>
    public void BindDepthForReading()
    {
        // With several samples, the plain framebuffer was given no depth in Reserve, so it has to
        // be read from the other one.
        if (samples is not null)
        {
            samples.BindForReading();
        }
        else
        {
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        }
    }

    /// <summary>
    /// The caller tells whether it is a cube, as that is not kept here. Settling comes first, or
    /// the smaller levels would be made from an older picture.
    /// </summary>
    public void MakeMips(bool cube)
    {
        Settle();
        var kind = cube ? TextureTarget.TextureCubeMap : TextureTarget.Texture2D;
        gl.BindTexture(kind, Id);
        gl.GenerateMipmap(kind);
    }

    /// <summary>
    /// Reserve calls this too, before it builds anew. The names go back to 0, which GL ignores when
    /// asked to delete it, so a second call or one before anything was made does no harm.
    /// </summary>
    public void Dispose()
    {
        gl.DeleteTexture(Id);
        gl.DeleteFramebuffer(frame);
        gl.DeleteTexture(DepthId);
        samples?.Dispose();
        (Id, frame, DepthId, samples) = (0, 0, 0, null);
    }

    private static TextureTarget KindOf(Texture texture) => texture.IsCube ? TextureTarget.TextureCubeMap : TextureTarget.Texture2D;

    /// <param name="parts">Null when all of it has changed.</param>
    private void Fill(Texture texture, byte[] bytes, IEnumerable<TexturePart>? parts)
    {
        if (PixelLayout.Of(texture.Format) is not { } layout)
        {
            // Upload notes the version all the same, so the warning comes once for each version
            // and not with each call.
            Log.Warning($"This graphics card has no pictures in the format {texture.Format}; \"{texture.Name}\" stays empty.");
            return;
        }

        var kind = Create(texture);
        if (texture.Format == TextureFormat.Alpha8)
        {
            // The single channel is read as opacity over white: a stored 0.25 reaches the shader
            // as (1, 1, 1, 0.25).
            ReadOnlySpan<int> white = [(int)GLEnum.One, (int)GLEnum.One, (int)GLEnum.One, (int)GLEnum.Red];
            gl.TexParameterI(kind, TextureParameterName.TextureSwizzleRgba, white);
        }

        // GL expects rows to begin at multiples of four bytes unless told otherwise; a row of five
        // one-byte pixels would be read as eight.
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        // Changed parts alone will do only for plain pixels in a single level: smaller levels
        // would keep the old picture, and compressed blocks cannot be cut at any pixel.
        if (parts is not null && layout.BlockBytes == 0 && texture is { HasMips: false, IsCube: false })
        {
            FillParts(texture, layout, bytes, parts);
            return;
        }

        var faces = texture.IsCube ? 6 : 1;
        // The faces lie one after the other in equal pieces: with 384 bytes for six, each has 64
        // and face 2 begins at 128.
        var length = bytes.Length / faces;
        fixed (byte* data = bytes)
        {
            for (var face = 0; face < faces; face++)
            {
                var part = texture.IsCube ? TextureTarget.TextureCubeMapPositiveX + face : kind;
                if (layout.BlockBytes > 0)
                {
                    gl.CompressedTexImage2D(part, 0, layout.Internal, (uint)texture.Width, (uint)texture.Height, 0, (uint)length, data + face * length);
                }
                else
                {
                    gl.TexImage2D(part, 0, layout.Internal, (uint)texture.Width, (uint)texture.Height, 0, layout.Format, layout.Type, data + face * length);
                }
            }
        }

        // AddSmaller reads whole pixels as uint, so it takes only flat pictures of 32 bits a
        // pixel; for the others the driver makes the levels.
        if (texture.HasMips && !texture.IsCube && layout.Type is PixelType.UnsignedByte or PixelType.UnsignedInt8888 && PixelBits.Of(texture.Format) == 32)
        {
            AddSmaller(kind, layout, texture, bytes);
        }
        else if (texture.HasMips)
        {
            gl.GenerateMipmap(kind);
        }
    }

    private void FillParts(Texture texture, in PixelLayout layout, byte[] bytes, IEnumerable<TexturePart> parts)
    {
        const TextureTarget kind = TextureTarget.Texture2D;
        // TexSubImage2D can only write into storage that exists, so the first fill reserves it
        // without data.
        if (version < 0)
        {
            gl.TexImage2D(kind, 0, layout.Internal, (uint)texture.Width, (uint)texture.Height, 0, layout.Format, layout.Type, null);
        }

        // The rows of a part lie a whole picture width apart in the bytes, not a part's width.
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, texture.Width);
        fixed (byte* data = bytes)
        {
            foreach (var part in parts)
            {
                // The offset in bytes of the part's first pixel: at X 3, Y 2 in a width of 64 that
                // is pixel 131, or byte 524 with four bytes a pixel.
                var start = PixelBits.LengthOf(texture.Format, part.Y * texture.Width + part.X, 1);
                gl.TexSubImage2D(kind, 0, part.X, part.Y, (uint)part.Width, (uint)part.Height, layout.Format, layout.Type, data + start);
            }
        }

        // This setting belongs to the context, so left as it is it would skew the next upload of
        // another width.
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
    }

    /// <summary>Makes the smaller copies here: where the processor draws, the driver takes twenty milliseconds for those of an icon.</summary>
    private void AddSmaller(TextureTarget kind, in PixelLayout layout, Texture texture, byte[] bytes)
    {
        var (width, height) = (texture.Width, texture.Height);
        // Room for the largest of the smaller levels; the later ones fit into it as well. A rented
        // array may be longer, but the card reads only width times height.
        var smaller = ArrayPool<uint>.Shared.Rent(Math.Max(1, width / 2) * Math.Max(1, height / 2));
        ReadOnlySpan<uint> pixels = MemoryMarshal.Cast<byte, uint>(bytes.AsSpan());
        fixed (uint* data = smaller)
        {
            for (var level = 1; width > 1 || height > 1; level++)
            {
                SmallerPicture.Make(pixels, smaller, ref width, ref height);
                gl.TexImage2D(kind, level, layout.Internal, (uint)width, (uint)height, 0, layout.Format, layout.Type, data);
                // From the second round on, Make reads and writes the same array, so it must not
                // overwrite pixels that it still needs.
                pixels = smaller;
            }
        }

        ArrayPool<uint>.Shared.Return(smaller);
    }

    private void Reserve(RenderTexture target)
    {
        // Only a new size leads to new storage; otherwise this costs next to nothing, so it can be
        // called before each use.
        if (size == (target.Width, target.Height))
        {
            return;
        }

        Dispose();
        size = (target.Width, target.Height);
        var kind = Create(target);
        var layout = PixelLayout.Of(target.Format) ?? throw new ArgumentException($"Nothing can be drawn into the format {target.Format}.");
        for (var face = 0; face < (target.IsCube ? 6 : 1); face++)
        {
            var part = target.IsCube ? TextureTarget.TextureCubeMapPositiveX + face : kind;
            gl.TexImage2D(part, 0, layout.Internal, (uint)size.Width, (uint)size.Height, 0, layout.Format, layout.Type, null);
        }

        // Gives the smaller levels their storage, too, so that the texture is complete before
        // MakeMips fills them.
        if (target.HasMips)
        {
            gl.GenerateMipmap(kind);
        }

        // Whoever only shows it is in the midst of drawing something else.
        var current = (uint)gl.GetInteger(GetPName.DrawFramebufferBinding);
        frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
            target.IsCube ? TextureTarget.TextureCubeMapPositiveX : kind, Id, 0);
        // With several samples, drawing goes into the SmoothFrame, and DepthId stays 0.
        if (target is { Samples: > 1, IsCube: false })
        {
            samples = new SmoothFrame(gl, target, (InternalFormat)layout.Internal);
        }
        else if (target.HasDepth)
        {
            DepthId = gl.GenTexture();
            gl.BindTexture(TextureTarget.Texture2D, DepthId);
            // The default filter for shrinking asks for smaller levels, and without them this
            // texture could not be read. Nearest also keeps depths from being blended across
            // edges.
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Nearest);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Nearest);
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent24, (uint)size.Width, (uint)size.Height, 0,
                PixelFormat.DepthComponent, PixelType.UnsignedInt, null);
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, DepthId, 0);
        }

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, current);
    }

    /// <summary>
    /// Makes the name once and keeps it for later fills, but sets filter and wrap each time. A
    /// change to those two therefore reaches the card only with the next Fill or Reserve.
    /// </summary>
    private TextureTarget Create(Texture texture)
    {
        var kind = KindOf(texture);
        if (Id == 0)
        {
            Id = gl.GenTexture();
        }

        gl.BindTexture(kind, Id);
        var smooth = texture.Filter != TextureFilter.Point;
        // A filter that uses levels would make a texture without them unreadable, so HasMips
        // decides first. With levels, even a Point picture is smoothed when it shrinks; only its
        // enlarging stays hard.
        var small = texture.HasMips
            ? texture.Filter == TextureFilter.Trilinear ? TextureMinFilter.LinearMipmapLinear : TextureMinFilter.LinearMipmapNearest
            : smooth ? TextureMinFilter.Linear : TextureMinFilter.Nearest;
        gl.TexParameter(kind, TextureParameterName.TextureMinFilter, (int)small);
        gl.TexParameter(kind, TextureParameterName.TextureMagFilter, (int)(smooth ? TextureMagFilter.Linear : TextureMagFilter.Nearest));
        var wrap = texture.Wrap switch
        {
            TextureWrap.Repeat => TextureWrapMode.Repeat,
            TextureWrap.Mirror => TextureWrapMode.MirroredRepeat,
            _ => TextureWrapMode.ClampToEdge,
        };
        if (texture.HasMips)
        {
            SharpenSlanted(kind);
            gl.TexParameter(kind, TextureParameterName.TextureLodBias, texture.IsCube ? 0 : Crisp);
        }

        gl.TexParameter(kind, TextureParameterName.TextureWrapS, (int)wrap);
        gl.TexParameter(kind, TextureParameterName.TextureWrapT, (int)wrap);
        return kind;
    }

    /// <summary>Sets how sharp the bound texture stays where it is seen at a slant: the player may change that at any time.</summary>
    private void SharpenSlanted(TextureTarget kind)
    {
        slanted = Quality.Anisotropic;
        // One sample turns the effect off; each other setting gets up to eight.
        gl.TexParameter(kind, TextureParameterName.TextureMaxAnisotropy, slanted == AnisotropicFiltering.Disable ? 1 : 8);
    }
}
