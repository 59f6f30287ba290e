using System;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine.Input;
using Vantro.Networking.Core;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.Research;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class ResearchScreenTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>The third level takes Operations 4 and more than a new player owns.</summary>
    [Theory]
    [InlineData(3, "Requirements missing", "Not enough resources")]
    [InlineData(4, "Not enough resources", "Requirements missing")]
    public void AProjectThatHasBegunSaysWhyItCannotGoOn(int operations, string reason, string other)
    {
        OpenIndustry(operations, known: 2);
        _bench.StepUntil(() => _bench.Texts.Contains(reason));
        Assert.DoesNotContain(other, _bench.Texts);
    }

    [Fact]
    public void WhoeverKnowsEverythingIsAskedForNoMoreResearch()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 25 1");
        _bench.Pass(2);
        _bench.Go(SectionID.InventoryList);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => _bench.Texts.Contains("Laboratory is free"));
        var projects = SpecManager.Instance.GetResearchTreeSpecsOfType(ResearchTreeType.Standard).SelectMany(static tree => tree.Projects).Where(static id => id >= 0)
            .Select(static id => Hub.ResearchManager.GetResearchProject(id)!).ToList();
        projects.ForEach(project => _bench.Control($"give research {project.Id} {project.MaxLevel}"));
        _bench.StepUntil(static () => Hub.ResearchManager.IsAllResearched);
        ResearchDirector.RequestSectionChange();
        _bench.StepUntil(() => _bench.Texts.Contains("Everything here is researched."));
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.Pass(1);
        Assert.DoesNotContain("Laboratory is free", _bench.Texts);
    }

    /// <summary>The places of the workers come after the list.</summary>
    [Fact]
    public void WhatIsUnderWayStandsOnceInTheShortListOfWork()
    {
        OpenIndustry();
        OrvexApp.Service<ResearchService>().StartResearch(Hub.ResearchManager.GetResearchProject(1)!, false, new CallbackContainer<long>(null, null));
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => _bench.Shows("panel/short/job"));
        _bench.Pass(1);
        SlotEvents.TriggerSlotsOfTypeUpdatedEvent(SlotType.Worker);
        _bench.Pass(1);
        Assert.False(_bench.Shows("panel/long/job"));
    }

    /// <summary>As long as the module that it requires isn't known.</summary>
    [Fact]
    public void AProjectIsShownBeforeAllIsKnownThatItRequires()
    {
        const int unknownModule = 998;
        OpenIndustry();
        _bench.Pass(1);
        var project = Hub.ResearchManager.GetResearchProject(1)!;
        project.Levels[^1].Requirements.First(static requirement => requirement.Type == RequirementType.ModuleLevel).TargetId = unknownModule;
        project.HasReferences = false;
        _bench.Tolerate($"No module for ID {unknownModule}");
        _bench.ClickText("Prefabrication");
        _bench.StepUntil(() => _bench.Shows("box/next/orders/orders/action"));
    }

    [Fact]
    public void AProjectIsChosenBegunOnceAndCollected()
    {
        OpenIndustry();
        _bench.Pass(1);
        _bench.ClickText("Prefabrication");
        _bench.StepUntil(() => _bench.Shows("box/next/orders/orders/action"));
        _bench.Pass(1);
        _bench.Click("box/next/orders/orders/action");
        _bench.Click("box/next/orders/orders/action");
        _bench.Pass(2);
        Assert.Single(_bench.Requests, static request => request.Contains("research/research_project"));

        // The way back leads out of the project, then out of the tree.
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.Equal(SectionID.Research_TreeView, Hub.SectionManager.CurrentSection);
        Assert.False(_bench.Shows("box/next/orders"));
        _bench.Pass(61);
        _bench.ClickText("Prefabrication");
        _bench.StepUntil(static () => Hub.ResearchManager.GetResearchProject(1)?.CurrentLevel == 1);
        _bench.StepUntil(() => _bench.Texts.Contains("1 / 5"));

        // The tree opens as often as it is wanted.
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Research_LandingPage && _bench.Texts.Contains("Industry"));
        _bench.Pass(1);
        _bench.ClickText("Fleet");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Research_TreeView && _bench.Texts.Contains("Gun Drills"));

        // News about a project lead to it from here, too, and to its own tree.
        _bench.Pass(1);
        ResearchDirector.RequestSectionChangeToProject(1);
        _bench.StepUntil(() => _bench.Shows("box/next/orders") && !_bench.Texts.Contains("Gun Drills"));

        // What a project needs leads to another one, and the way back from there to the tree.
        _bench.Pass(1);
        ResearchDirector.RequestSectionChangeToProject(2);
        _bench.Pass(2);
        Assert.True(_bench.Shows("box/next/orders"));
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.Equal((SectionID.Research_TreeView, false), (Hub.SectionManager.CurrentSection, _bench.Shows("box/next/orders")));
    }

    /// <summary>It costs more than later, when the materials are paid.</summary>
    [Fact]
    public void WhoeverCouldHaveAProjectAtOnceReadsWhatThatPaysFor()
    {
        OpenIndustry(operations: 4, known: 2);
        _bench.Pass(1);
        _bench.ClickText("Prefabrication");
        _bench.StepUntil(() => _bench.Shows("orders/instant"));
        _bench.Pass(1);
        _bench.PointAt("orders/instant");
        _bench.StepUntil(() => _bench.Texts.Contains("Pays for materials and time. Your own materials stay in the warehouse."), 3);
    }

    /// <summary>The pages of research share what they show.</summary>
    [Fact]
    public void TheWayBackLeadsToTheTreeThatWasShownThere()
    {
        const int Rampart = 7;
        OpenIndustry();
        _bench.Go(SectionID.ShipConstruction_Details, OrvexApp.Service<InventoryService>().GetInventoryBlueprintItemById(Rampart, BlueprintOutputType.BlueprintOutputHull, ownedOnly: false));
        _bench.Pass(1);
        _bench.Click("prestige/go");
        _bench.Await(SectionID.Research_TreeView);
        _bench.Pass(1);

        // Out of the project first.
        _bench.Press(Key.Escape);
        foreach (var place in new[] { SectionID.ShipConstruction_Details, SectionID.Research_TreeView })
        {
            _bench.Pass(1);
            _bench.Press(Key.Escape);
            _bench.Await(place);
        }

        _bench.StepUntil(() => _bench.Texts.Contains("Prefabrication"), 3);
    }

    [Fact]
    public void AProjectThatWasClosedStaysClosed()
    {
        OpenIndustry();
        _bench.Pass(1);
        _bench.ClickText("Prefabrication");
        _bench.StepUntil(() => _bench.Shows("box/next/orders"));
        _bench.Pass(1);
        _bench.Click(new Vector2(20, 400));
        _bench.StepUntil(() => !_bench.Shows("box/next/orders"));
        _bench.Go(SectionID.InventoryList);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Research_TreeView);
        _bench.Pass(1);
        Assert.False(_bench.Shows("box/next/orders"));
    }

    [Fact]
    public void AnOrderThatIsStillOnItsWayIsSeenInTheTreeAndBeforeIt()
    {
        OpenIndustry();
        _bench.Control("delay research/research_project 5");
        _bench.Pass(1);
        _bench.ClickText("Prefabrication");
        _bench.StepUntil(() => _bench.Shows("box/next/orders/orders/action"));
        _bench.Pass(1);
        _bench.Click("box/next/orders/orders/action");
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.True(_bench.Shows("card/busy"));
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Research_LandingPage && _bench.Texts.Contains("Industry"));
        Assert.Contains("Prefabrication", _bench.Texts);
        Assert.True(_bench.Shows("card/busy"));
        _bench.StepUntil(() => !_bench.Shows("card/busy"));
        Assert.True(_bench.Shows("card/time"));
        _bench.Pass(1);
        _bench.ClickText("Prefabrication");
        _bench.StepUntil(() => _bench.Shows("box/next/orders"));
    }

    private void OpenIndustry(int operations = 3, int known = 0)
    {
        _bench.ArriveAtHome();
        _bench.Control($"give module 0 {operations}");
        _bench.Control("give module 25 1");
        if (known > 0)
            _bench.Control($"give research 1 {known}");
        _bench.Pass(2);
        ResearchDirector.RequestSectionChange();
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Research_LandingPage && _bench.Texts.Contains("Industry"));
        _bench.Pass(1);
        _bench.ClickText("Industry");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Research_TreeView && _bench.Texts.Contains("Prefabrication"));
    }
}
