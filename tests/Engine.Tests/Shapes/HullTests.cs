/*
 * Builds ships from the short text that Hull reads and checks the meshes by measuring them instead
 * of comparing them with stored ones. A test parses a text, makes the mesh at a detail from 0, the
 * finest, to 2, the coarsest, and looks at its triangles, normals, colours or texture coordinates.
 * Faulty texts are a case of their own: they are parsed without an exception, and FindFault then
 * tells what is wrong.
 */
using System;
using System.Linq;
using System.Numerics;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Shapes;

public class HullTests
{
    /// <summary>
    /// One part a line; a semicolon parts them as well. The band follows a body, since alone it is
    /// a fault. Trees are missing here and added by the test that needs them.
    /// </summary>
    private const string EachKindOfPart = """
        body deck blade -4,1,0.6,0 -1,1.7,1,0 4,0.2,0.1,0
        band accent 1,2
        pod steel tube 1.4,-0.1 -4,0.5,0.5,0 -2,0.7,0.7,0 0,0.2,0.2,0
        wing plate 0.5,0,-1,3,0.3 4,0.2,-3,1,0.1
        wing plate 0,0.5,-2,2,0.2 0,2,-3,1,0.1
        panel solar 1,0.2,-2 3,0.4,-2 1.2,30
        rod steel 0.3,0,2,0.1 0.6,1,4,0.1
        turret plate 1,0.5,0,0.8
        turret plate 0,0.5,-2,-0.8
        works dark 1,0.5,-1 0.5,2,0.2
        jet #6FD0FF 1.4,-0.1,-4,0.3
        lamp #FFE2A8 0.5,0.3,1,0.1,0.1,0.2
        beacon #FF5A3C 4,0.2,-3
        """;

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Plates_look_outwards_on_both_sides(int detail)
    {
        var mesh = Hull.Parse("test", EachKindOfPart + "\ntree leaves 1,1,0,1,1.2\ntree leaves 2,1,0,0.5,1.5").Make(detail);
        // Parts holds a list of triangle indices for each kind of surface. The skin is in list 0,
        // but at detail 2 in list 2. Cells and trees have lists 3 and 4, which at detail 2 are
        // both empty.
        var (skin, cells, trees) = (mesh.Parts[detail == 2 ? 2 : 0], mesh.Parts[3], mesh.Parts[4]);
        Assert.NotEmpty(skin);
        Assert.Equal((detail == 2, detail == 2), (cells.Count == 0, trees.Count == 0));
        foreach (var triangle in skin.Concat(cells).Concat(trees).Chunk(3))
        {
            var (a, b, c) = (mesh.Positions[triangle[0]], mesh.Positions[triangle[1]], mesh.Positions[triangle[2]]);
            var front = Vector3.Cross(b - a, c - a);
            // The cross product points to the side from which the corners are seen in their order,
            // and the normals must point there too. Triangles with next to no area are let
            // through, as their direction is mere rounding.
            Assert.True(front.Length() < 1e-4f || Vector3.Dot(front, triangle.Aggregate(Vector3.Zero, (sum, i) => sum + mesh.Normals[i])) > 0);
        }

        // Something stands on each side, and as far out on the one as on the other.
        Assert.Equal(mesh.Bounds.Max.X, -mesh.Bounds.Min.X, 0.001f);
    }

    [Fact]
    public void Far_ships_take_few_triangles()
    {
        var hull = Hull.Parse("test", EachKindOfPart);
        // Three indices make a triangle, hence the division by 3.
        var counts = Enumerable.Range(0, 3).Select(detail => hull.Make(detail).Parts.Sum(static part => part.Count) / 3).ToArray();
        Assert.True(counts[1] < counts[0] / 3 && counts[2] < 100, string.Join(' ', counts));
    }

    [Theory]
    [InlineData(0.2f, 0, 0.3f)]
    [InlineData(1.4f, 0.8f, 0.95f)]
    [InlineData(2.5f, 1, 1)]
    public void Walls_shade_each_other_the_more_the_closer_they_are(float gap, float darkest, float brightest)
    {
        // Both boxes are 1 wide, so their walls stand 0.5 from their middles. A middle at 1 + gap
        // leaves just the gap between the walls: for 0.2 they are at 0.5 and 0.7. The invariant
        // format keeps the decimal point, as a comma would split the number in two.
        var pod = FormattableString.Invariant($"pod plate crate {1 + gap},0 -2,1,1,0 2,1,1,0");
        var mesh = Hull.Parse("test", "body plate crate -2,1,1,0 2,1,1,0;" + pod).Make(0);
        // Picks the body's right wall, at X 0.5. The pod's outer wall faces the same way but lies
        // further out, and whatever is on the left side has a negative X.
        var wall = Enumerable.Range(0, mesh.Positions.Count).Where(i => mesh.Positions[i].X is > 0 and < 0.51f && mesh.Normals[i].X > 0.9f).ToArray();
        Assert.NotEmpty(wall);
        Assert.All(wall, i => Assert.InRange(mesh.Uv[1][i].Y, darkest, brightest));
    }

    [Theory]
    [InlineData("box")]
    [InlineData("crate")]
    [InlineData("tube")]
    public void Plates_on_the_end_of_a_box_run_along_its_edges(string outline)
    {
        var mesh = Hull.Parse("test", $"body plate {outline} -2,3,1,0 2,3,1,0").Make(0);
        // Takes the corners whose normal points along the ship, which are those of its two ends.
        // There the first texture coordinate must equal the height, so that the plates follow the
        // edges.
        var ends = Enumerable.Range(0, mesh.Positions.Count).Where(i => MathF.Abs(mesh.Normals[i].Z) > 0.99f).ToArray();
        Assert.NotEmpty(ends);
        Assert.All(ends, i => Assert.Equal(mesh.Positions[i].Y, mesh.Uv[0][i].X, 0.001f));
    }

    /// <summary>A strip of light stays whole, and so does a ship's small lamp.</summary>
    [Theory]
    [InlineData("1.2,0.1,0.5", true)]
    [InlineData("1.2,0.1,0.1", false)]
    [InlineData("0.5,0.1,0.5", false)]
    public void A_large_window_has_panes_that_shine_less_than_a_lamp(string size, bool hasPanes)
    {
        var mesh = Hull.Parse("test", $"lamp #FFE2A8 0,1,1,{size}").Make(0);
        var lit = mesh.Colors.Select(static color => color.A).Where(static glow => glow > 0).ToArray();
        // The glow is in the colour's alpha. Panes leave some corners dark between them, so fewer
        // corners are lit than there are, and the lit ones stay below 2. A whole lamp is lit at
        // every corner and reaches 2 or more. Of these sizes, just the one that is both long and
        // high, 1.2 by 0.5, has panes.
        Assert.Equal(hasPanes, lit.Length < mesh.Colors.Count);
        Assert.Equal(hasPanes, lit.Max() < 2);
    }

    /// <summary>
    /// Each text has one fault, and the message must name the word at which it lies. The jet has
    /// three numbers where four are needed, and the band has no body to go around.
    /// </summary>
    [Theory]
    [InlineData("body plate", "numbers")]
    [InlineData("body velvet blade 0,1,1,0 1,1,1,0", "velvet")]
    [InlineData("body plate pear 0,1,1,0 1,1,1,0", "pear")]
    [InlineData("oar plate 0,1,1,0", "oar")]
    [InlineData("jet #6FD0FF 0,0,-4", "jet")]
    [InlineData("wing plate 1,0,0,1,zero 2,0,0,1,0.1", "zero")]
    [InlineData("band accent 1,2", "band")]
    public void A_fault_is_told_with_what_is_wrong(string text, string told) => Assert.Contains(told, Hull.Parse("test", text).FindFault(), StringComparison.Ordinal);
}
