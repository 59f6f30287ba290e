/*
 * Checks two helpers for calculation: a calculator for formulas in postfix order, and a search for
 * the point where a pursuer meets a moving target.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using Vantro.Client.Utils;
using Xunit;

namespace Orvex.Client.Tests.Net;

public class FormulaTests
{
    [Theory]
    [InlineData("3 4 + 2 *", 14)]
    [InlineData("10 4 -", 6)]
    [InlineData("2 10 ^", 1024)]
    [InlineData("1.5", 1.5)]
    [InlineData("rate twice *", 21)]
    [InlineData("both hull +", 4)]
    public void Formulas_are_read_the_same_in_every_country(string formula, double expected)
    {
        CultureInfo before = CultureInfo.CurrentCulture;
        // German writes decimals with a comma, so reading "1.5" by the current culture would give
        // 15.
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        try
        {
            var calculator = new RPNCalculator<float>(formula, new Dictionary<string, double> { ["rate"] = 3, ["both"] = 3 },
                new Dictionary<string, System.Func<float, float>> { ["twice"] = ship => ship * 2 });
            // The functions get the 3.5 passed here: "rate twice *" is 3 x 7 = 21. For "both" the
            // constructor's 3 wins over the 99 given here, so adding hull makes 4.
            Assert.Equal(expected, calculator.RunExpression(3.5f, new Dictionary<string, double> { ["hull"] = 1, ["both"] = 99 }));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    [Fact]
    public void A_pursuer_meets_its_target_or_gives_up()
    {
        Vector3 end = new(9, 9, 9);
        // The paths meet when 2t = sqrt(100 + t x t), so t is about 5.77 and the pursuer has flown
        // 11.55.
        Assert.True(InterceptionHelper.TryFirstOrderIntercept(default, default, 2, new(10, 0, 0), new(0, 1, 0), end, 100, out Vector3 point));
        Assert.Equal(5.77f, point.Y, 0.01f);
        Assert.Equal(2 * 5.7735f, point.Length(), 0.01f);
        Assert.Equal(new(10, 0, 0), InterceptionHelper.FirstOrderIntercept(default, default, 2, new(10, 0, 0), default, end, 100));
        // A target that flees at 3 can't be caught at 2, so the fallback point comes back.
        Assert.Equal(end, InterceptionHelper.FirstOrderIntercept(default, default, 2, new(10, 0, 0), new(3, 0, 0), end, 100));
        // The limit is one of distance: 11 is less than 11.55, though more than the 5.77 of time.
        Assert.Equal(end, InterceptionHelper.FirstOrderIntercept(default, default, 2, new(10, 0, 0), new(0, 1, 0), end, 11));
    }
}
