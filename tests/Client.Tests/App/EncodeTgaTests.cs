using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.App;

public class EncodeTgaTests
{
    [Theory]
    [InlineData(false, 51)]
    [InlineData(true, 255)]
    public void PixelsAreWrittenBlueFirst(bool opaque, byte alpha)
    {
        var texture = new Texture(300, 2);
        texture.SetPixel(0, 0, new Color(1, 0, 0, 0.2f));
        texture.SetPixel(1, 0, new Color(0, 1, 0, 1));
        using var tga = new EncodeTGA(texture, opaque);
        tga.Encode();

        Assert.Equal([44, 1, 2, 0, 32, 0], tga.TGAHeader[12..]);
        Assert.Equal([0, 0, 255, alpha, 0, 255, 0, 255], tga.Bytes[..8]);
    }
}
