using Orvex.Benchmarks.Goals;
using Orvex.Game.Tests.Bench;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What measures the game still gets through it.</summary>
[Collection("one client")]
[Trait(SharedTests.Long, "")]
public sealed class GoalsTests
{
    public static TheoryData<string> All => [.. GoalsTable.Names];

    [Theory]
    [MemberData(nameof(All))]
    public void AMeasurementGoesOnceThroughAllItsSteps(string name) => GoalsTable.Play(name, new ShortForm(), static _ => { });
}
