using System.Linq;
using System.Numerics;
using Vantro.Client.Core;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class NoiseTests
{
    [Fact]
    public void NoiseIsSmoothAndRestsAtWholeCoordinates()
    {
        Assert.Equal(1376312589, NoiseUtils.ValueNoise3DInt(0, 0, 0, 0));
        Assert.Equal(-1073741824, NoiseUtils.MakeInt32Range(1073741824));
        Assert.Equal(0, Perlin.Noise(new Vector3(3, -2, 7)), 5);
        Assert.Equal(0, NoiseUtils.GradientCoherentNoise3D(3, -2, 7, 5), 9);

        var line = Enumerable.Range(-500, 1000).Select(i => NoiseUtils.GradientCoherentNoise3D(i * 0.01, 0.4, 9.7, 5)).ToArray();
        Assert.True(line.Zip(line.Skip(1), (a, b) => System.Math.Abs(a - b)).Max() < 0.06);
        Assert.True(line.Max() - line.Min() > 0.5);
    }
}
