using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.SharedFeatures;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class MathTests
{
    [Theory]
    [InlineData(2.5f, 3)]
    [InlineData(-2.5f, -3)]
    [InlineData(-0.4f, 0)]
    [InlineData(0.49f, 0)]
    public void HalvesRoundAwayFromZero(float number, int rounded) => Assert.Equal(rounded, MathUtils.Round(number));

    [Theory]
    [InlineData(5, 0, 10, 100, 200, 150)]
    [InlineData(20, 0, 10, 100, 200, 200)]
    [InlineData(5, 3, 3, 100, 200, 100)]
    [InlineData(-5, 0, 10, 200, 100, 200)]
    [InlineData(1, 0, 4, 0, 10, 3)]
    public void RangesMapOntoEachOther(int value, int from, int to, int outFrom, int outTo, int expected)
    {
        Assert.Equal(expected, MathUtils.LinearMap(value, from, to, outFrom, outTo));
        Assert.Equal(expected, MathUtils.Round(MathUtils.LinearMap((float)value, from, to, outFrom, outTo)));
    }

    [Fact]
    public void AnglesAndRemaindersWrap()
    {
        Assert.Equal(330, MathUtils.WrapAngle(-30));
        Assert.Equal(0, MathUtils.WrapAngle(720));
        Assert.Equal(-0.5f, MathUtils.WrapAngle(359.5f));
        Assert.InRange(MathUtils.WrapAngle(1e20f), -1, 359);
        Assert.Equal(2, MathUtils.Mod(-7, 3));
        Assert.Equal(-2, MathUtils.Mod(7, -3));
        Assert.Equal(90, MathUtils.SignedAngle(Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ), 3);
    }

    [Fact]
    public void ACurvePassesThroughItsInnerPoints()
    {
        Vector3 a = new(0, 1, 0), b = new(1, 3, 0), c = new(2, -1, 4), d = new(5, 0, 1);
        Assert.Equal(b, MathUtils.Catrom(a, b, c, d, 0));
        Assert.Equal(c, MathUtils.Catrom(a, b, c, d, 1));
    }

    [Theory]
    [InlineData(10, 20, 0.5f, 15)]
    [InlineData(20, 10, 2, 10)]
    [InlineData((1 << 25) - 1, 0, 1, 0)]
    [InlineData(0, ulong.MaxValue, 1, ulong.MaxValue)]
    public void CountsGlideWithoutPassingTheirEnd(ulong a, ulong b, float t, ulong expected) =>
        Assert.Equal(expected, UlongUtilities.Lerp(a, b, t));

    [Theory]
    [InlineData(0, 0, 10, true, 8)]
    [InlineData(3, 0, 10, false, -1)]
    [InlineData(0, 0, 1, true, -1)]
    [InlineData(0, 0, -10, false, -12)]
    public void ARayMeetsASphere(float x, float y, float z, bool meets, float distance)
    {
        var ray = new Ray(Vector3.Zero, Vector3.UnitZ);
        var sphere = new BoundingSphere(new Vector3(x, y, z), 2);
        Assert.Equal(meets, ray.RayHasIntersected(sphere));
        Assert.Equal(distance, ray.SphereIntersection(sphere));
    }
}
