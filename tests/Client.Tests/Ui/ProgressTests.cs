using System.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Ui;

public class ProgressTests : EngineTest
{
    [Theory]
    [InlineData(5, 0, 10, 0.5)]
    [InlineData(15, 0, 10, 1.5)]
    [InlineData(5, 10, 10, 1)]
    [InlineData(0, -5, 0, 0)]
    public void AShareIsWorkedOutOfItsLimits(double current, double min, double max, double share) =>
        Assert.Equal(share, new ProgressData(current, min, max).NormalizedValue);

    [Fact]
    public void AChangeIsRememberedAndToldWithItsOwnBits()
    {
        var progress = new LerpableProgressData(3, 10);
        progress.Tick();
        progress.CurrentValue = 7;
        Assert.Equal((3, 7, 9), (progress.PreviousValues.CurrentValue, progress.CurrentValue, progress.DirtyFlagsObservable.DirtyFlags));

        progress.Tick();
        ((IMutableProgressData)progress).MaxValue = 20;
        Assert.Equal((10, 12), (progress.PreviousValues.MaxValue, progress.DirtyFlagsObservable.DirtyFlags));
    }

    [Theory]
    [InlineData(2.1f, 3, false, "XX...")]
    [InlineData(7, 10, false, "XXX..")]
    [InlineData(7, 10, true, "..XXX")]
    public void PipsLightUpFromOneEnd(float current, float max, bool rightAligned, string lit)
    {
        var bar = AuthoredScreen.Make($"""
            <Object>
              <LegacyProgressBar pips="#a #b #c #d #e" rightAligned="{rightAligned.ToString().ToLowerInvariant()}" />
              <Object name="a" /><Object name="b" /><Object name="c" /><Object name="d" /><Object name="e" />
            </Object>
            """).GetComponent<LegacyProgressBar>();
        bar!.BindDataContext(null, new ProgressData(current, max));
        Assert.Equal(lit, string.Concat(bar.Transform.Children.Select(pip => pip.SceneObject.ActiveSelf ? 'X' : '.')));
    }

    [Theory]
    [InlineData(50, 80, LegacyComparableProgressBar.Comparison.Positive, 30, 0.6f)]
    [InlineData(50, 20, LegacyComparableProgressBar.Comparison.Negative, -30, -0.6f)]
    [InlineData(0, 20, LegacyComparableProgressBar.Comparison.Positive, 20, 1)]
    [InlineData(50, 50, LegacyComparableProgressBar.Comparison.Neutral, 0, 0)]
    public void AComparisonSaysWhatAChangeWouldMake(double current, double compared, LegacyComparableProgressBar.Comparison state, float difference, float share)
    {
        var bar = AuthoredScreen.Make("<Object at=\"fill\"><Image /><LegacyComparableProgressBar compararisonBarImage=\".\" /></Object>").GetComponent<LegacyComparableProgressBar>();
        bar!.BindDataContext(null, new ProgressData(current, 100));
        bar.Compare(new ProgressData(compared, 100));
        Assert.Equal((state, difference, share), (bar.ComparisonState, bar.GetDiff(), bar.GetDiffNormalised()));

        bar.ReleaseComparedData();
        Assert.Equal(0, bar.GetDiff());
    }

    [Fact]
    public void AGraphKeepsTheLastValues()
    {
        var graph = AuthoredScreen.Make("<Object><BarGraphUI /></Object>").GetComponent<BarGraphUI>()!;
        foreach (var value in Enumerable.Range(1, 60))
            graph.AddValue(value, true);
        Assert.Equal((50, 11, 60), (graph.Values.Count, graph.Values[0], graph.Values[^1]));
    }

    /// <summary>The owner of a price keeps its lines, so that who shows one needn't be bound anew.</summary>
    [Fact]
    public void APriceIsRewrittenInPlace()
    {
        var (ore, gas) = (new ResourceSpec { Id = 1 }, new ResourceSpec { Id = 2 });
        var price = new CostList();
        price.UpdateList([new MutableResourceData(ore, 10), new MutableResourceData(gas, 20)], new(new()));
        var (first, second) = (price[0], price[1]);
        price.UpdateList([new MutableResourceData(gas, 5)], new(new()));
        Assert.Same(second, Assert.Single(price));
        Assert.Equal((0, 5), (first.Cost.Amount, second.Cost.Amount));

        price.UpdateList([new MutableResourceData(ore, 7), new MutableResourceData(gas, 1)], new(new()));
        Assert.Equal([first, second], price);
        Assert.Equal((7, 1), (first.Cost.Amount, second.Cost.Amount));
    }
}
