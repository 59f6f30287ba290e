using System.Linq;
using System.Numerics;
using Vantro.Engine.Desktop.Drawing;
using Xunit;

namespace Orvex.Engine.Tests.Drawing;

public sealed class GlowSpreadTests
{
    [Theory]
    [InlineData(1, 1)]
    [InlineData(3, 2)]
    [InlineData(37, 21)]
    [InlineData(168, 126)]
    public void Even_light_stays_even_up_to_the_edges(int width, int height)
    {
        var picture = Enumerable.Repeat(Vector4.One, width * height).ToArray();
        new GlowSpread().Spread(picture, width, height);
        // Itself, and what each of the four smaller pictures adds.
        Assert.All(picture, pixel => Assert.Equal(5, pixel.X, 0.001f));
    }

    [Fact]
    public void A_spot_shines_equally_far_to_each_side()
    {
        const int size = 64, place = 21;
        var glow = Spread(place, place);
        var turned = Spread(size - 1 - place, place);
        Assert.All(Enumerable.Range(0, size * size), i =>
        {
            Assert.Equal(glow[i], glow[i % size * size + i / size], 0.0001f);
            Assert.Equal(glow[i], turned[i / size * size + size - 1 - i % size], 0.0001f);
        });
        Assert.True(glow[place * size + place + 2] > glow[place * size + place + 8] && glow[place * size + place + 8] > 0);

        static float[] Spread(int x, int y)
        {
            var picture = new Vector4[size * size];
            picture[y * size + x] = new Vector4(100);
            new GlowSpread().Spread(picture, size, size);
            return [.. picture.Select(static pixel => pixel.Y)];
        }
    }
}
