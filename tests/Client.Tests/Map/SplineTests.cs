using System.Collections.Generic;
using System.Numerics;
using Vantro.Orvex.Navigation;
using Xunit;

namespace Vantro.Client.Tests.Map;

public class SplineTests
{
    readonly Spline3D spline = new(new List<Vector3> { new(0, 0, 0), new(10, 0, 0), new(10, 0, 10), new(20, 0, 10) }, false, 0.5f, 5);

    [Fact]
    public void AWayThroughPointsCanBeAskedByItsLength()
    {
        Assert.Equal(30.56643f, spline.Length, 0.0001f);
        Assert.Equal(new Vector3(10, 0, 5), spline.Interpolate(0.5f));
        Assert.Equal(new Vector3(20, 0, 10), spline.Interpolate(1));
        Assert.Equal(1, spline.DistanceToLinearT(spline.Length));
        Assert.Equal(spline.Length, spline.DistanceAtPoint(3));
    }

    [Fact]
    public void ScrollingDropsTheFirstPoint()
    {
        spline.AddPointScroll(new Vector3(30, 0, 10));
        Assert.Equal((4, new Vector3(10, 0, 0), new Vector3(30, 0, 10)), (spline.Count, spline.GetPoint(0), spline.GetLastPoint()));
    }
}
