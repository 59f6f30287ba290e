using System;
using System.Linq;
using System.Reflection;
using Orvex.Game.Tests.Bench;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Starbase;
using Xunit;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Orvex.Game.Tests.Client;

/// <summary>What can't be had keeps nobody out of the station.</summary>
[Collection("one client")]
public sealed class StationFaultTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public StationFaultTests() => _bench.ArriveAtHome();

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void TheStationOpensWithoutTheModelOfAModule()
    {
        const int Foundry = 1;
        // The station's inside is loaded while the player is still before it.
        var before = Hub.AssetBundles;
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => Hub.AssetBundles != before && Hub.AssetBundles.AssetLookup?.FindDefinition<ModuleDefinition>(Foundry) != null);
        var model = Hub.AssetBundles.AssetLookup.FindDefinition<ModuleDefinition>(Foundry)!.GetLevelResource(1);
        var name = typeof(AssetBundleResource).GetField("_editorGuid", BindingFlags.Instance | BindingFlags.NonPublic)!;
        var known = model.Guid;
        name.SetValue(model, "models/station/nowhere");
        try
        {
            _bench.Tolerate("Could not find any asset");
            _bench.Expect("the model of the module 1 is missing");
            _bench.ArriveAtHome();
            _bench.Click("enter");
            _bench.Await(SectionID.Starbase_Interior);
            Assert.DoesNotContain(Foundry, Standing());
            Assert.Contains(ModuleIDConsts.OperationsModuleId, Standing());

            // The module can be opened from elsewhere; only the camera has nothing to look at.
            _bench.Expect("requires StarbaseManager know about the moduleVisualData");
            StarbaseSectionChanger.RequestSectionChangeToModule(Foundry, false);
            _bench.StepUntil(() => _bench.Shows("words/name") && _bench.TextOf("words/name") == "Ironvar Foundry");
        }
        finally
        {
            name.SetValue(model, known);
        }

        static int[] Standing() => Scenes.FindAll<ModuleVisualData>().Select(static module => module.ModuleID).ToArray();
    }

    [Fact]
    public void TheStationOpensWithoutTheSystemThatItMovedTo()
    {
        _bench.Control("clock 3600");
        _bench.Control("refuse game_world/system 7 game_world");
        _bench.ExpectAnyErrors();
        var isThere = false;
        StarbaseManager.Instance.RelocateStarbase(StarbaseManager.Instance.GetStarbaseAddress().System + 1, new CallbackContainer<bool>(_ => isThere = true, static _ => { }));
        _bench.StepUntil(() => isThere);
        Hub.Events.EventMessenger.PostEvent(GameEvents.UI_NAVIGATION_MOVE_STARBASE_HERE, null);
        _bench.Click("enter");
        _bench.Await(SectionID.Starbase_Interior);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => _bench.Shows("box/answers"));
    }

    /// <summary>The player is told once, at the door.</summary>
    [Fact]
    public void ThePlayerGetsInWithoutTheSystemThatHeLivesIn()
    {
        _bench.ExpectAnyErrors();
        _bench.Control("refuse game_world/system 7 game_world");
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"), 120);
        _bench.Click("answers/primary");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Control("heal");
        _bench.Click("enter");
        _bench.Await(SectionID.Starbase_Interior);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => _bench.Shows("place/system") && _bench.TextOf("place/system").Length > 0);
    }
}
