using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Benchmarks.Goals;
using Orvex.Game.Tests.Bench;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What measures the game still gets through it.</summary>
[Collection("one client")]
[Trait(SharedTests.Long, "")]
public sealed class GoalsTests
{
    public static TheoryData<string> All => [.. GoalsTable.Names.Except([nameof(PlayByChance)])];

    [Theory]
    [MemberData(nameof(All))]
    public void AMeasurementGoesOnceThroughAllItsSteps(string name) => GoalsTable.Play(name, new ShortForm(), static _ => { });

    /// <summary>With ORVEX_MINUTES it plays for so long, goes everywhere, and takes a while.</summary>
    [Fact]
    public void WhoPlaysByChanceOverABadLineAgreesWithTheServer()
    {
        var missed = new List<string>();
        GoalsTable.Play(nameof(PlayByChance), new ShortForm(PlayByChance.IsTimed), figure => missed.AddRange(figure.Found));
        Assert.True(missed.Count == 0, string.Join(Environment.NewLine, missed));
    }
}
