using System.Linq;
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Desktop.Drawing;
using Xunit;

namespace Orvex.Engine.Tests.Drawing;

public sealed class SolidPartsTests
{
    // The eye stands at 0 and looks along z: what is twice as far away seems half as large.
    private static readonly Matrix4x4 Eye = new(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 1, 0, 0, 0, 0);

    [Theory]
    [InlineData(0, 0, 0, 0, "........")]
    [InlineData(-1.5f, -1, 2, 0.2f, "#.......")]
    [InlineData(0, 1, 2, 0.2f, ".....##.")]
    [InlineData(2.8f, 0, 2, 4, "..##..##")]
    [InlineData(0, 0, 0, 1, "########")]
    public void Parts_with_something_solid_are_covered_once(float x, float y, float z, float size, string parts)
    {
        using var solids = new SolidParts();
        solids.Begin(128, 64);
        if (size > 0)
            solids.Add(new Bounds(new Vector3(x, y, z), new Vector3(size, size, 0.001f)), Eye, new Rect(0, 0, 1, 1));

        Assert.Equal(size > 0, solids.Any);
        var mesh = solids.Build();
        var covers = Enumerable.Range(0, 8).Select(part => Covers(mesh, new Vector2(part % 4 * 0.5f - 0.75f, part / 4 - 0.5f)));
        Assert.Equal(parts, string.Concat(covers.Select(static count => count switch { 0 => '.', 1 => '#', _ => '!' })));
    }

    private static int Covers(Mesh mesh, Vector2 at) => mesh.Positions.Chunk(4).Count(corners =>
        at.X > corners[0].X && at.Y > corners[0].Y && at.X < corners[2].X && at.Y < corners[2].Y);
}
