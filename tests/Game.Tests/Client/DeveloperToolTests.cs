using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Tools;
using Vantro.Engine;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class DeveloperToolTests : IDisposable
{
    private readonly PlayBench _bench;

    public DeveloperToolTests()
    {
        DeveloperTools.AreOn = true;
        _bench = new PlayBench("MasterScene");
    }

    public void Dispose()
    {
        DeveloperTools.AreOn = false;
        _bench.Dispose();
    }

    /// <summary>An error that one of them logs fails the test.</summary>
    [Fact]
    public void EveryToolOpensOverTheGameAndGoes()
    {
        _bench.ArriveAtHome();
        var tools = Scenes.FindAll<ToolWindow>(true).ToList();
        Assert.NotEmpty(tools);
        foreach (var tool in tools)
        {
            tool.Open();
            _bench.Pass(1);
            tool.Close();
        }
    }

    [Fact]
    public void TheMemoryOfEachSectionIsToldToDevelopersAlone()
    {
        _bench.ArriveAtHome();
        _bench.Pass(15);
        Send();
        Assert.Contains("memory_sampled section_id=Starbase_Exterior enter_phase=4", _bench.Control("reported memory_sampled"), StringComparison.Ordinal);

        // The game can't do with one megabyte.
        MemorySectionListener.Instance.MemoryTrackingConfig.ManualTesting = true;
        QualityManager.Instance.HardwareAnalyzer.NoExceedMemoryThreshold = 1;
        _bench.Pass(2);
        Assert.StartsWith(">> App using ", _bench.TextOf("strip/words"), StringComparison.Ordinal);
        QualityManager.Instance.HardwareAnalyzer.NoExceedMemoryThreshold = -1;

        DeveloperTools.AreOn = false;
        _bench.Restart("MasterScene");
        Assert.Empty(Scenes.FindAll<ToolWindow>(true));
    }

    private void Send()
    {
        Loop.Pause(true);
        _bench.Step();
        Loop.Pause(false);
        _bench.Pass(1);
    }
}
