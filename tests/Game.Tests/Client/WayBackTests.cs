using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro;
using Vantro.Client.Core;
using Vantro.Client.SceneManagement;
using Vantro.Client.Sections;
using Vantro.Engine.Input;
using Vantro.Orvex.Consumables;
using Vantro.Orvex.Factions;
using Vantro.Orvex.ForbiddenTechs;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Back leads to what a page showed, also when the page has shown something else since.</summary>
[Collection("one client")]
public sealed class WayBackTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void EachPageIsFoundAgainAsItWas()
    {
        _bench.BeginWith("all");
        _bench.ArriveAtHome();
        _bench.Pass(2);
        Assert.True(TournamentManager.Instance.TryGetAchievementCategories(out var deeds));
        var (techs, patrons) = (Hub.InventoryManager.GetInventory(InventoryId.ForbiddenTech)!.Items, Hub.InventoryManager.GetInventory(InventoryId.Commanders)!.Items);
        (SectionID Page, string Words, object First, object Second)[] table =
        [
            (SectionID.ForbiddenTech_Management, "Talon", FleetWith("Talon"), FleetWith("Bulwark")),
            (SectionID.ForbiddenTech_Showcase, "Stray Drill", techs[0], techs[1]),
            (SectionID.Consumables, "Double Shift", Boosts(ConsumableTab.Player), Boosts(ConsumableTab.Alliance)),
            (SectionID.Shop_MainFactions, "Shipyards, uniforms, and a form for everything.", FactionMainSceneArgs.For(1), FactionMainSceneArgs.For(2)),
            (SectionID.Drevaner_Showcase, "Dravec Kolm", patrons[0].Officer, patrons[1].Officer),
            (SectionID.Achievement_List_Events, "A Good Scratch", Deeds(deeds[0]), Deeds(deeds[1])),
            (SectionID.InventoryList, "It all fits somewhere. Wrecks and crates are full of it.", "materials", "speedups")
        ];

        List<string> lost = [];
        foreach (var (page, words, first, second) in table)
        {
            _bench.Go(page, first);
            _bench.StepUntil(() => _bench.Texts.Contains(words));
            _bench.Go(SectionID.GameSettings);
            _bench.Go(page, second);
            _bench.StepUntil(() => !_bench.Texts.Contains(words));
            foreach (var place in new[] { SectionID.GameSettings, page })
            {
                _bench.Pass(0.5f);
                _bench.Press(Key.Escape);
                _bench.Await(place);
            }

            _bench.Pass(1);
            if (!_bench.Texts.Contains(words))
                lost.Add($"{page}: {words}");
        }

        Assert.Empty(lost);

        static object FleetWith(string hull) => ForbiddenTechManager.Instance.GetFleetsWithForbiddenTechSlots(true).Find(fleet => fleet.Hull?.Name == hull)!.UiOrderIndex;

        static SceneArgs Boosts(ConsumableTab tab) => new() { [ConsumablesSceneArguments.ConsumablesMainSceneKey] = new ConsumablesSceneArguments(tab, null) };

        static SceneArgs Deeds(Vantro.OrvexPlatform.Models.EventModel category) =>
            new() { [TournamentSelectionSceneArguments.Key] = new TournamentSelectionSceneArguments(category.EventId) };
    }

    /// <summary>Back led home, where the player had opened it before.</summary>
    [Fact]
    public void APageThatIsOpenedAgainFromTheMapLeadsBackThere()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Alliance_Main);
        _bench.OpenMapAtHome();
        var map = SectionManager.Current;
        _bench.Go(SectionID.Alliance_Main);
        _bench.Go(SectionID.Alliance_Starbase_Management);
        foreach (var place in new[] { SectionID.Alliance_Main, map })
        {
            _bench.Pass(0.5f);
            _bench.Press(Key.Escape);
            _bench.Await(place);
        }
    }
}
