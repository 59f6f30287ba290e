/*
 * Checks that thinning the net of territories saves triangles without opening gaps or shifting
 * land. Thin changes the TerritoryAreas it was given, so sizes and counts are taken before it runs
 * and compared afterwards.
 */
using System;
using System.Linq;
using Orvex.ContentPacker.Territories;
using Xunit;

namespace Orvex.Engine.Tests.Content;

public sealed class TerritoryNetTests
{
    /// <summary>Three neighbours around a common corner.</summary>
    private readonly TerritoryAreas _areas = new([new(new(0, 0), 0), new(new(90, 0), 0), new(new(260, 20), 1), new(new(330, 60), 1), new(new(130, 220), 2), new(new(190, 300), 2)], 3);

    [Fact]
    public void Simpler_shapes_cover_the_same_and_stay_closed()
    {
        var sizes = _areas.Triangles.Select((_, side) => SizeOf(side)).ToList();
        var count = _areas.Triangles.Sum(triangles => triangles.Count);
        Assert.NotEmpty(_areas.Meetings);

        new TerritoryNet(_areas).Thin(1, 0.05f);

        Assert.True(_areas.Triangles.Sum(triangles => triangles.Count) < count / 3);
        // Three borders end at a meeting of three territories, and losing one would tear the net
        // there.
        Assert.All(_areas.Meetings, meeting => Assert.Equal(3, _areas.Borders.Count(piece => piece.From == meeting || piece.To == meeting)));
        for (var side = 0; side < sizes.Count; side++)
        {
            Assert.InRange(SizeOf(side) / sizes[side], 0.99f, 1.01f);
            // A ring is closed when its last piece ends exactly where its first begins.
            Assert.All(_areas.OutlinesOf(side), ring => Assert.Equal(ring[0].From, ring[^1].To));
        }
    }

    /// <summary>
    /// Adds up the triangles of a side, whose corners are stored as three indices in a row. The
    /// area is half the cross product of two edges: edges (4, 0) and (0, 3) give |4 * 3 - 0 * 0| /
    /// 2 = 6. Abs makes the turning direction irrelevant.
    /// </summary>
    private float SizeOf(int side) => _areas.Triangles[side].Chunk(3).Sum(corners =>
    {
        var (a, b) = (_areas.Points[corners[1]] - _areas.Points[corners[0]], _areas.Points[corners[2]] - _areas.Points[corners[0]]);
        return Math.Abs(a.X * b.Y - a.Y * b.X) / 2;
    });
}
