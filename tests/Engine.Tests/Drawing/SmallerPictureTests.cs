using System.Linq;
using Vantro.Engine.Desktop.Drawing;
using Xunit;

namespace Orvex.Engine.Tests.Drawing;

public sealed class SmallerPictureTests
{
    [Theory]
    [InlineData("00 10 20 30  00 10 20 30", 4, "08 28", 2)]
    [InlineData("00 FF  FF 00", 2, "7F", 1)]
    [InlineData("10 20 30 40 50", 5, "18 48", 2)]
    [InlineData("10 30 50", 1, "40", 1)]
    [InlineData("40", 1, "40", 1)]
    public void Each_pixel_is_the_mean_of_those_that_it_stands_for(string from, int width, string to, int smallerWidth)
    {
        var pixels = Parse(from);
        int height = pixels.Length / width;
        SmallerPicture.Make(pixels, pixels, ref width, ref height);

        Assert.Equal((smallerWidth, 1), (width, height));
        Assert.Equal(Parse(to), pixels[..(width * height)]);
    }

    /// <summary>The value stands in two of the bytes: none may carry into its neighbour.</summary>
    private static uint[] Parse(string values) =>
        [.. values.Split(' ', System.StringSplitOptions.RemoveEmptyEntries).Select(static value => System.Convert.ToUInt32(value, 16) * 0x00010001)];
}
