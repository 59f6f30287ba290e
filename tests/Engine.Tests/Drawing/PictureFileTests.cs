using System.Linq;
using SkiaSharp;
using Vantro.Engine;
using Vantro.Engine.Desktop.Drawing;
using Xunit;

namespace Orvex.Engine.Tests.Drawing;

public sealed class PictureFileTests
{
    /// <summary>With a middle row and without.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public void A_picture_has_its_colours_and_its_first_row_on_top(int height)
    {
        SKColor[] rows = [new(255, 0, 0), new(0, 255, 0, 128), new(0, 0, 255), new(10, 20, 30)];
        using var picture = new SKBitmap(2, height, SKColorType.Bgra8888, SKAlphaType.Unpremul);
        for (var y = 0; y < height; y++)
        {
            picture.SetPixel(0, y, rows[y]);
            picture.SetPixel(1, y, SKColors.White);
        }

        using var file = picture.Encode(SKEncodedImageFormat.Png, 100);
        var texture = PictureFile.Read(file.ToArray());

        Assert.Equal(rows.Take(height), Enumerable.Range(0, height).Select(y => ColourOf(texture.GetPixel(0, height - 1 - y))));
        Assert.Equal(SKColors.White, ColourOf(texture.GetPixel(1, 0)));
        var measured = PictureFile.Measure(file.ToArray());
        Assert.Equal((2, height, texture.HasMips), (measured.Width, measured.Height, measured.HasMips));
    }

    private static SKColor ColourOf(Color color) => (Color32)color is var c ? new(c.R, c.G, c.B, c.A) : default;
}
