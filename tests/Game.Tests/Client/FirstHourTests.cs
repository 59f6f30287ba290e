using System;
using System.IO;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Standard_Assets.Vantro.Shared;
using Vantro.Orvex.FleetManagement;
using Vantro.OrvexServer.Models;
using Xunit;
using Xunit.Abstractions;

namespace Orvex.Game.Tests.Client;

/// <summary>The beginning of the game, with nothing but what a new player has. Its course goes to the file that ORVEX_DIARY names.</summary>
[Collection("one client")]
[Trait(SharedTests.Long, "")]
public sealed class FirstHourTests(ITestOutputHelper output) : IDisposable
{
    private const int Minutes = 60;

    /// <summary>Nothing at all to do for longer than this, and people leave.</summary>
    private static readonly TimeSpan s_longestWait = TimeSpan.FromMinutes(3);

    /// <summary>One ship alone soon gets dull.</summary>
    private static readonly TimeSpan s_latestSecondShip = TimeSpan.FromMinutes(18);

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ANewPlayerAlwaysHasSomethingToDo()
    {
        var player = new Newcomer(_bench);
        try
        {
            player.Play(TimeSpan.FromMinutes(Minutes));
        }
        catch
        {
            output.WriteLine(player.View);
            throw;
        }
        finally
        {
            output.WriteLine(player.Diary);
            if (Environment.GetEnvironmentVariable("ORVEX_DIARY") is { } file)
            {
                File.WriteAllText(file, player.Diary);
            }
        }

        Assert.InRange(player.LongestWait, TimeSpan.Zero, s_longestWait);
        // This player buys everything at once and saves for nothing. Whoever follows the missions has one level more.
        Assert.True(Newcomer.LevelOf(ModuleIDConsts.OperationsModuleId) >= 4, "The station has hardly grown.");
        Assert.True(FleetsManager.Instance.GetAllPlayerFleets().Count(static fleet => fleet.HasShip) > 1, "There is no second fleet.");
        Assert.True(player.Victories > 0, "No hostile was beaten.");
        Assert.True(Newcomer.HasResearched, "No project was researched.");
        // Whose ship stays whole has nothing to repair.
        Assert.All(Enum.GetValues<Deed>().Except([Deed.Repaired]), deed => Assert.True(player.Has(deed), $"Nothing of this kind was done: {deed}."));
        Assert.InRange(player.WhenHe(Deed.BuiltShip), TimeSpan.Zero, s_latestSecondShip);
        // Where a fleet under way is, each side works out for itself.
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets()
            .TrueForAll(static fleet => fleet.CurrentState is not (FleetState.Impulsing or FleetState.Warping or FleetState.WarpCharging or FleetState.Battling)), 300);
        _bench.AssertAgreed();
    }
}
