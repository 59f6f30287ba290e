/*
 * Mirrors the atlas pages from memory into an array texture with one byte a pixel. Upload first
 * lets Grow build a larger texture if pages were added, then copies just the changed rectangle of
 * each page. Growing replaces the texture, so Id must be read after Upload.
 */
using System;
using Silk.NET.OpenGL;
using Vantro.Engine.Desktop.Text;

namespace Vantro.Engine.Desktop.Ui;

/// <summary>The atlas on the graphics card: a layer a page.</summary>
internal sealed unsafe class AtlasTexture(GL gl, Atlas atlas) : IDisposable
{
    private int layers;

    public uint Id { get; private set; }

    /// <summary>Copies what was painted since the last call.</summary>
    public void Upload()
    {
        if (layers < atlas.Pages.Count)
        {
            Grow();
        }

        gl.BindTexture(TextureTarget.Texture2DArray, Id);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        // Rows of a changed rectangle lie a whole page width apart in memory. With pages 1024
        // wide, an area at x 10, y 3 starts at byte 3 * 1024 + 10 = 3082.
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, atlas.PageSize);
        for (var i = 0; i < layers; i++)
        {
            if (atlas.Pages[i].TakeDirty(out var area))
            {
                fixed (byte* pixels = atlas.Pages[i].Pixels)
                {
                    gl.TexSubImage3D(TextureTarget.Texture2DArray, 0, area.X, area.Y, i, (uint)area.Width, (uint)area.Height, 1,
                        PixelFormat.Red, PixelType.UnsignedByte, pixels + area.Y * atlas.PageSize + area.X);
                }
            }
        }

        // The setting belongs to the GL context and would otherwise skew later uploads of other
        // textures.
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
    }

    public void Dispose() => gl.DeleteTexture(Id);

    private void Grow()
    {
        // At the first growth Id is 0, which OpenGL ignores here.
        gl.DeleteTexture(Id);
        layers = atlas.Pages.Count;
        Id = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2DArray, Id);
        gl.TexImage3D(TextureTarget.Texture2DArray, 0, InternalFormat.R8, (uint)atlas.PageSize, (uint)atlas.PageSize, (uint)layers, 0,
            PixelFormat.Red, PixelType.UnsignedByte, null);
        // The default filter wants mipmaps; with level 0 alone the texture would be incomplete.
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);

        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        for (var i = 0; i < layers; i++)
        {
            // The whole page follows, so its changed area is taken just to spare Upload a second
            // copy.
            atlas.Pages[i].TakeDirty(out _);
            fixed (byte* pixels = atlas.Pages[i].Pixels)
            {
                gl.TexSubImage3D(TextureTarget.Texture2DArray, 0, 0, 0, i, (uint)atlas.PageSize, (uint)atlas.PageSize, 1,
                    PixelFormat.Red, PixelType.UnsignedByte, pixels);
            }
        }
    }
}
