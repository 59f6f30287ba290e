using System;
using System.Linq;
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Desktop.Drawing;
using Xunit;

namespace Orvex.Engine.Tests.Drawing;

public sealed class MeshRunsTests
{
    /// <summary>256 triangles, after another part of 30 indices: they come from 128 metres away up to the eye, and go back there.</summary>
    [Theory]
    [InlineData(-10, 200, "30+768")]
    [InlineData(-10, 20, "318+192")]
    [InlineData(110, 200, "30+96 702+96")]
    [InlineData(150, 200, "")]
    public void Only_triangles_near_what_a_camera_sees_are_drawn(float from, float to, string indices)
    {
        Vector3[] places = [.. Enumerable.Range(0, 768).Select(static i => new Vector3(Math.Abs(128 - i / 3) + i % 3 * 0.4f, i % 2, 0))];
        var runs = new MeshRuns([.. places], [.. Enumerable.Range(0, places.Length)], first: 30);
        // The thing is twice as large in the world, and stands 7 to the right.
        var thing = new Instance(Matrix4x4.CreateScale(2) * Matrix4x4.CreateTranslation(7, 0, 0), Vector4.One);

        runs.Find([thing.ToOwn(new Plane(Vector3.UnitX, -(from * 2 + 7))), thing.ToOwn(new Plane(-Vector3.UnitX, to * 2 + 7))]);

        Assert.Equal(indices, string.Join(' ', runs.Starts.ToArray().Zip(runs.Counts.ToArray(), static (start, count) => $"{start / sizeof(int)}+{count}")));
    }
}
