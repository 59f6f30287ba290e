/*
 * Encodes textures as TGA and compares header and pixel bytes, which stand in the order blue,
 * green, red, alpha.
 */
using System.Linq;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.App;

public class EncodeTgaTests
{
    /// <summary>
    /// Half alpha is 127.5 and is cut to 127; an opaque picture gets 255 instead.
    /// </summary>
    [Theory]
    [InlineData(false, 127)]
    [InlineData(true, 255)]
    public void PixelsAreWrittenFromBlueToAlpha(bool opaque, byte alpha)
    {
        var texture = new Texture(300, 2, TextureFormat.RGBAFloat);
        texture.SetPixel(0, 0, new Color(1, 0, 0, 0.5f));
        texture.SetPixel(1, 0, new Color(0, 1, 0));
        using var picture = new EncodeTGA(texture, opaque);
        picture.Encode();
        // Sizes have the low byte first: 44 + 1 * 256 = 300 wide, 2 high, with 32 bits a pixel.
        Assert.Equal([0, 0, 2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 44, 1, 2, 0, 32, 0], picture.TGAHeader);
        Assert.Equal([0, 0, 255, alpha, 0, 255, 0, 255], picture.Bytes!.Take(8));
        Assert.Equal(2400, picture.Bytes!.Length);
    }

    [Fact]
    public void EveryByteComesBack()
    {
        var texture = new Texture(256, 1);
        for (var i = 0; i < 256; i++)
            texture.SetPixel(i, 0, Color.FromBytes((byte)i, 0, 0));
        using var picture = new EncodeTGA(texture, true);
        picture.Encode();
        // Red is the third of four bytes. Each value from 0 to 255 must survive the way through a
        // colour unchanged.
        Assert.Equal(Enumerable.Range(0, 256), Enumerable.Range(0, 256).Select(i => (int)picture.Bytes![i * 4 + 2]));
    }
}
