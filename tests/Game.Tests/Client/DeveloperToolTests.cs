using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Services;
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
        (DeveloperTools.AreOn, Screen.TakePicture) = (false, static (_, _, done) => done());
        _bench.Dispose();
    }

    /// <summary>An error that one of them logs fails the test.</summary>
    [Fact]
    public void EveryToolOpensOverTheGameAndGoes()
    {
        _bench.ArriveAtHome();
        InputQueue.Push(InputEvent.KeyDown(Key.F3));
        _bench.Step(2);
        var tools = Scenes.FindAll<ToolWindow>(true).ToList();
        Assert.Equal("Replies", tools.Single(static tool => tool.IsOpen).Title);
        // Pictures for the report of a fault come late: the tester closes it meanwhile.
        Screen.TakePicture = static (_, _, _) => { };
        foreach (var tool in tools)
        {
            tool.Open();
            _bench.Pass(1);
            tool.Close();
        }

        Assert.True(Canvas.Above(tools[0].Transform)!.Root.Enabled);
    }

    [Fact]
    public void TweaksAreOfferedWhereTheyAreOfUse()
    {
        var bound = PackagedResources.Load<SectionManagerObserverConfiguration>("SectionTweaks")!.Entries.SelectMany(static entry => entry.OptionNames);
        Assert.All(bound, static option => Assert.NotNull(typeof(SROptionsEx).GetMethod(option)));
    }

    [Fact]
    public void AShipOfEachHullFliesAroundTheStarUntilOneLeavesIt()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        var (hulls, own) = (OrvexApp.Service<SpecService>().HullIds.Count, Ships());
        InputQueue.Push(InputEvent.KeyDown(Key.F3));
        _bench.Step(2);
        var tweaks = Scenes.FindAny<SROptionsEx>(true)!;
        tweaks.ShowEachHull();
        _bench.StepUntil(() => Ships() >= own + hulls);
        tweaks.ShowEachHull();
        _bench.StepUntil(() => Ships() < hulls);
        tweaks.ShowEachHull();
        _bench.StepUntil(() => Ships() >= hulls);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.OpenMapAtHome();
        _bench.Pass(2);
        Assert.True(Ships() < hulls);

        static int Ships() => Scenes.FindAll<NavigationFleetEntity>().Count(static ship => ship.Data != null);
    }

    [Fact]
    public void WhoComesInIsKnownByAVariableOfTheBundles()
    {
        _bench.ArriveAtHome();
        ScreenManager.Show(_bench.LoadAll("screens").Single(static template => template.Name == nameof(BundleParts)), null, UIPriority.Dialog, false, 0, UIFrame.Main);
        _bench.StepUntil(() => _bench.Shows("ask"));
        _bench.Pass(1);
        _bench.Click("ask");
        _bench.StepUntil(() => _bench.TextOf("answer") == "Nobody");
        _bench.Click("enter");
        _bench.Pass(1);
        _bench.Click("ask");
        _bench.StepUntil(() => _bench.TextOf("answer") == "BundleParts");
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
        Assert.Null(Scenes.FindAny<DebugConsoleRoot>(true));
    }

    private void Send()
    {
        Loop.Pause(true);
        _bench.Step();
        Loop.Pause(false);
        _bench.Pass(1);
    }
}
