using System.Linq;
using Vantro.Client.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class TexturePackerTests
{
    [Theory]
    [InlineData(TextureFormat.RGBA32)]
    [InlineData(TextureFormat.BC7)]
    [InlineData(TextureFormat.DXT1)]
    public void EachPictureFindsItsCellWhole(TextureFormat format)
    {
        var atlas = new Texture(16, 16, format);
        var images = new[] { Picture(1), null, Picture(3) };
        Assert.True(CompressedTexturePacker.PackTextures(atlas, images));

        Assert.Equal(images[0]!.Data, CompressedTexturePacker.ReadTextureData(atlas, 0, 8, 8, 8));
        Assert.All(CompressedTexturePacker.ReadTextureData(atlas, 8, 8, 8, 8), value => Assert.Equal(0, value));
        Assert.Equal(images[2]!.Data, CompressedTexturePacker.ReadTextureData(atlas, 0, 0, 8, 8));

        Assert.False(CompressedTexturePacker.PackTextures(atlas, [null]));
        Assert.False(CompressedTexturePacker.PackTextures(atlas, [new Texture(4, 4, format), images[0]]));

        Texture Picture(int seed)
        {
            var picture = new Texture(8, 8, format);
            Enumerable.Range(0, picture.Data.Length).Select(i => (byte)(i * 7 + seed)).ToArray().CopyTo(picture.Data, 0);
            return picture;
        }
    }
}
