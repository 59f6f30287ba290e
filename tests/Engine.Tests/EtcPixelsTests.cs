using System.Linq;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests;

public sealed class EtcPixelsTests
{
    // Worked out by hand from the format. Pixels are counted down the columns; rows are read from the top here.
    [Theory]
    // Two colours of 4 bits (red F|0, green 0|F), halves side by side, the darkest table, all pixels at its first step (+2).
    [InlineData(0xF0_0F_00_00_0000_0000, "255,2,2 255,2,2 2,255,2 2,255,2", 0)]
    // Halves above each other.
    [InlineData(0xF0_0F_00_01_0000_0000, "2,255,2 2,255,2 2,255,2 2,255,2", 3)]
    // A colour of 5 bits (red 16) and a difference of -1 to it; pixel 0 two steps darker (-8), the table of the second half is 1 (+5).
    [InlineData(0x87_00_00_06_0001_0001, "124,0,0 134,2,2 128,5,5 128,5,5", 0)]
    public void ABlockHasTwoColoursAndItsPixelsAStepEach(ulong block, string expected, int row)
    {
        var bytes = Enumerable.Range(0, 8).Select(i => (byte)(block >> (56 - 8 * i))).ToArray();
        var pixels = EtcPixels.Unpack(bytes, 4, 4).Data;
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, 4).Select(x => string.Join(',', pixels.Skip((row * 4 + x) * 4).Take(3)))));
    }
}
