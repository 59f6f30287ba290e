/*
 * Checks the engine's small value types by their properties: curves and eases at their ends, turns
 * and colours by going there and back, dice by their seed.
 */
using System;
using System.Linq;
using System.Numerics;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Values;

public sealed class ValueTests
{
    [Theory]
    [InlineData("0:1 1:3 2:2", -5, 1)]
    [InlineData("0:1 1:3 2:2", 1, 3)]
    [InlineData("0:1 1:3 2:2", float.PositiveInfinity, 2)]
    [InlineData("0:1 1:3 2:2", float.NegativeInfinity, 1)]
    [InlineData("4", 9, 4)]
    [InlineData("outBack", 0.5f, 1.0877f)]
    public void A_curve_goes_through_its_keys_and_holds_its_ends(string text, float time, float value) =>
        Assert.Equal(value, Curve.Parse(text).At(time), 1e-3f);

    [Fact]
    public void Every_ease_starts_at_0_ends_at_1_and_makes_no_jump()
    {
        // Step is left out because a jump is what it consists of. For the others a thousandth of
        // the time may change the value by less than 0.05.
        foreach (var ease in Enum.GetValues<Ease>().Where(static e => e != Ease.Step))
        {
            Assert.Equal((0, 1), (Easing.At(ease, 0), Easing.At(ease, 1)));
            for (var i = 0; i < 1000; i++)
            {
                Assert.True(MathF.Abs(Easing.At(ease, (i + 1) / 1000f) - Easing.At(ease, i / 1000f)) < 0.05f, $"{ease} jumps at {i}");
            }
        }
    }

    [Fact]
    public void Turns_come_back_from_quaternions_and_look_where_they_should()
    {
        var angles = new Vector3(30, -120, 45);
        Assert.True(Vector3.Distance(angles, Turns.ToDegrees(Turns.FromDegrees(angles))) < 1e-2f);
        // Straight up and down are among them, where the way is parallel to a Y axis taken as up
        // and their cross product is zero.
        foreach (var way in new[] { Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.Normalize(new(1, -2, 3)) })
        {
            Assert.True(Vector3.Distance(way, Vector3.Transform(Vector3.UnitZ, Turns.Look(way))) < 1e-4f);
        }

        // A zero vector points nowhere and gives no turn.
        Assert.Equal(Quaternion.Identity, Turns.Look(default));
    }

    [Fact]
    public void Dice_repeat_with_their_seed_and_keep_to_their_range()
    {
        var (a, b) = (new Dice(7), new Dice(7));
        // ToList matters: a lazy query would roll dice a again at each reading. The upper bound is
        // exclusive, so 3 never comes.
        var seen = Enumerable.Range(0, 1000).Select(_ => a.Range(-2, 3)).ToList();
        Assert.Equal(seen, Enumerable.Range(0, 1000).Select(_ => b.Range(-2, 3)));
        Assert.Equal([-2, -1, 0, 1, 2], seen.Distinct().Order());
    }

    [Fact]
    public void A_colour_survives_hue_and_saturation()
    {
        var c = new Color(0.2f, 0.7f, 0.4f);
        var hsv = c.ToHsv();
        // Alpha is compared too, so FromHsv must give the same one as the constructor with three
        // parts.
        Assert.True(Vector4.Distance(c, Color.FromHsv(hsv.X, hsv.Y, hsv.Z)) < 1e-5f);
    }
}
