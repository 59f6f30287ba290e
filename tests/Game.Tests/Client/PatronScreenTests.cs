using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Resources;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Drevaner;
using Vantro.Orvex.Research;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class PatronScreenTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void APatronIsInvitedOnceStaysHisTimeAndIsTaught()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "officer kolm", "resource 411 1000", "resource 2 5000" })
        {
            _bench.Control("give " + gift);
        }

        _bench.Pass(2);
        _bench.LeaveFor(SectionID.Drevaner_Management);
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Drevaner_Management && _bench.Texts.Contains("Dravec Kolm"));
        _bench.Pass(1);

        // Whoever hasn't joined says why, and can't be placed.
        Assert.Contains("Is on his way, on foot. The story brings him around level 16.", _bench.Texts);
        _bench.Click("first/seat");
        _bench.StepUntil(() => _bench.Texts.Contains("Tap somebody, then a seat."));
        _bench.ClickText("Imre the Walker");
        _bench.Click("first/seat");
        _bench.StepUntil(() => _bench.Texts.Count(static text => text == "Is on his way, on foot. The story brings him around level 16.") == 2);
        Assert.DoesNotContain("INVITE", _bench.Texts);

        // Whoever reads about somebody has picked nobody afterwards, and no seat waits.
        _bench.ClickText("Dravec Kolm");
        _bench.StepUntil(IsSeatWanted);
        _bench.Click("others/patron/about");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Drevaner_Showcase);
        _bench.Pass(1);
        Assert.Contains("<mark=#8EDBFD88> Rank 1 of 3", _bench.Find("what/head").GetComponent<TooltipTrigger>()!.DescriptionOverrideText);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Drevaner_Management && _bench.Texts.Contains("Dravec Kolm"));
        _bench.Pass(1);
        Assert.False(IsSeatWanted());

        var strength = Damage();
        _bench.ClickText("Dravec Kolm");
        _bench.Click("first/seat");
        _bench.StepUntil(() => _bench.Texts.Contains("4 h"));
        _bench.Pass(0.5f);
        Assert.DoesNotContain(_bench.Requests, static request => request.Contains("slot_commander"));

        // The patron waits while the player reads.
        _bench.ClickText("ABOUT");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Drevaner_Showcase);
        _bench.Pass(1);
        _bench.LeaveFor(SectionID.Drevaner_Management);
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Drevaner_Management && _bench.Texts.Contains("INVITE"));
        _bench.Pass(1);
        _bench.ClickText("INVITE");
        _bench.ClickText("INVITE");
        _bench.StepUntil(() => _bench.Texts.Contains("At least another"));
        _bench.Pass(1);
        Assert.Single(_bench.Requests, static request => request.Contains("slot_commander"));
        Assert.True(Damage() > strength);

        // Nobody leaves before their time.
        _bench.ClickText("SAY GOODBYE");
        _bench.Pass(1);
        Assert.DoesNotContain(_bench.Requests, static request => request.Contains("clear_slot"));

        strength = Damage();
        var worth = Worth();
        _bench.ClickText("SKILLS");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Drevaner_SkillTrees && _bench.Texts.Contains("Battle Drill"));
        _bench.Pass(1);

        // A line leads to a skill from the one that opens it.
        Assert.True(_bench.Shows("lines/in"));

        // Another server may want a module first.
        var later = Scenes.FindAll<ResearchProjectWidget>().First(static skill => skill.IsActiveAndEnabled && skill.Context is { IncomingRequirements.Count: > 0 });
        var skill = later.Context;
        skill.FirstLevelRequirements.Add(new Requirement { Type = RequirementType.ModuleLevel, TargetId = 73, Level = 9 });
        later.ReleaseDataContext();
        later.BindDataContext(null, skill);
        later.RefreshAppearance();
        _bench.StepUntil(() => _bench.Texts.Contains("Level 9"));
        _bench.ClickText("Battle Drill");
        _bench.StepUntil(() => _bench.Texts.Contains("TEACH"));
        _bench.Pass(1);
        _bench.ClickText("TEACH");
        _bench.StepUntil(() => _bench.Texts.Contains("1 / 3"));
        _bench.Pass(1);
        Assert.True(Damage() > strength);
        Assert.Equal(worth + 20, Worth());

        // What is missing for more leads to where the patron rises.
        _bench.ClickText("Patron");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Drevaner_Showcase && _bench.Texts.Contains("TRAIN"));
        _bench.Pass(1);
        _bench.ClickText("TRAIN");
        _bench.StepUntil(() => _bench.Texts.Contains("Level 2"));

        bool IsSeatWanted() => _bench.Find("wanted").GetComponent<CanvasGroup>()!.Alpha > 0.5f;
    }

    /// <summary>They were sold the Ironvar first, of which they have a package.</summary>
    [Fact]
    public void WhoLacksFieldNotesForALessonReadsThatBeforeAnythingIsBought()
    {
        const int Ironvar = 2, FieldNotes = 411;
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "officer kolm", "resource 301 1", "resource 1 1000" })
            _bench.Control("give " + gift);
        _bench.ActElsewhere(player => _bench.Server.Get<ResourceStock>().Pay(player, new Dictionary<long, long> { [Ironvar] = ShopPlay.Owned(Ironvar), [FieldNotes] = ShopPlay.Owned(FieldNotes) }));
        _bench.StepUntil(static () => ShopPlay.Owned(Ironvar) == 0 && ShopPlay.Owned(FieldNotes) == 0);
        _bench.Go(SectionID.Drevaner_Management);
        _bench.Pass(1);
        _bench.Click("others/patron/about");
        _bench.Await(SectionID.Drevaner_Showcase);
        _bench.Pass(1);
        _bench.ClickText("SKILLS");
        _bench.Await(SectionID.Drevaner_SkillTrees);
        _bench.StepUntil(() => _bench.Texts.Contains("Battle Drill"));
        _bench.Pass(1);
        _bench.ClickText("Battle Drill");
        _bench.StepUntil(() => _bench.Texts.Contains("TEACH"));
        _bench.Pass(1);
        _bench.ClickText("TEACH");
        _bench.StepUntil(() => _bench.Shows("NonConvertibleResourceViewController/dim") || _bench.Shows("way/use"), 5);
        Assert.False(_bench.Shows("way/use"));
    }

    [Fact]
    public void WhoHasToStayKeepsTheSeatAndThePlayerReadsWhy()
    {
        const string Reason = "You can say goodbye once the time is up.";
        _bench.ArriveAtHome();
        foreach (var patron in new[] { "kolm", "adeyo", "imre" })
            _bench.Control($"give officer {patron}");
        _bench.Pass(2);
        _bench.Go(SectionID.Drevaner_Management);
        _bench.Pass(1);
        Invite("Dravec Kolm", "first/seat", 1);
        _bench.ClickText("Sefa Adeyo");
        _bench.Pass(0.5f);
        _bench.Click("first/seat");
        _bench.StepUntil(() => _bench.Texts.Contains(Reason));
        Assert.Equal(1, _bench.Asked("slot_commander"));

        // A second click on a patron seats them where somebody may go, and says the same where nobody may.
        _bench.StepUntil(() => !_bench.Texts.Contains(Reason));
        Invite("Sefa Adeyo", "second/seat", 2);
        _bench.ClickText("Imre the Walker");
        _bench.Pass(0.5f);
        _bench.ClickText("Imre the Walker");
        _bench.StepUntil(() => _bench.Texts.Contains(Reason));
        Assert.Equal(2, _bench.Asked("slot_commander"));

        // Later they change places, and the second is invited first.
        _bench.Control("clock 14500");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Drevaner_Management);
        _bench.Pass(1);
        _bench.ClickText("Imre the Walker");
        _bench.Pass(0.5f);
        _bench.Click("first/seat");
        _bench.Pass(1);
        Invite("Dravec Kolm", "second/seat", 1);
        Assert.Equal((3, 1), (_bench.Asked("slot_commander"), _bench.Texts.Count(static text => text == "INVITE")));

        void Invite(string patron, string seat, int there)
        {
            _bench.ClickText(patron);
            _bench.Pass(0.5f);
            _bench.Click(seat);
            _bench.Pass(1);
            _bench.Click(seat.Replace("seat", "info/held/asked/answer/invite", StringComparison.Ordinal));
            _bench.StepUntil(() => _bench.Texts.Count(static text => text == "At least another") == there);
            _bench.Pass(1);
        }
    }

    /// <summary>It led to the one whose page had been open before the player went to the map.</summary>
    [Fact]
    public void WhatASkillLacksLeadsToThePatronWhoIsToLearnIt()
    {
        const long Kolm = 1139027607, Adeyo = 890251932;
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "officer kolm", "officer adeyo", "resource 411 1000", "resource 2 5000" })
            _bench.Control("give " + gift);
        _bench.Pass(2);
        _bench.Go(SectionID.Drevaner_Management);
        _bench.Go(SectionID.Drevaner_Showcase, PatronOf(Adeyo));
        _bench.OpenMapAtHome();
        _bench.Go(SectionID.Drevaner_Management);
        _bench.Go(SectionID.Drevaner_SkillTrees, PatronOf(Kolm));
        _bench.ClickText("Battle Drill");
        _bench.StepUntil(() => _bench.Texts.Contains("TEACH"));
        _bench.Pass(1);
        _bench.ClickText("TEACH");
        _bench.StepUntil(() => _bench.Texts.Contains("1 / 3"));
        _bench.Pass(1);
        _bench.ClickText("Patron");
        _bench.Await(SectionID.Drevaner_Showcase);
        Assert.Contains("Dravec Kolm", _bench.Texts);

        static Officer? PatronOf(long id) => OrvexApp.Service<InventoryService>().GetCommanderById(id);
    }

    private static double Worth() => OrvexApp.Service<InventoryService>().GetCommanderById(1139027607)!.GetStat(StatType.OfficerStrength).CurrentValue;

    private static double Damage() =>
        OrvexApp.Service<FleetService>().GetAllPlayerFleets().First(static fleet => fleet.HasShip).GetStat(StatType.Attack).CurrentValue;

    /// <summary>The words beside a free seat say "click here".</summary>
    [Fact]
    public void AFreeSeatTakesAPatronWhereverItIsClicked()
    {
        _bench.BeginWith("all");
        _bench.ArriveAtHome();
        Hub.App.OpenUrl("drevan://link/patrons");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Drevaner_Management);
        _bench.Settle();
        _bench.Pass(1);
        var seat = Scenes.FindAll<DrevanerCrewTileHandler>().First(static seat => seat.SceneObject.Name == "first");
        Assert.True(seat.IsEmpty);
        _bench.Click(Scenes.FindAll<SelectableList>().First(static list => list.SceneObject.Name == "others").Transform.Children.First(static child => child.SceneObject.ActiveSelf).SceneObject);
        _bench.Pass(1);
        _bench.Click(((RectTransform)seat.SceneObject.Find("info/nobody/hint")!.Transform).ScreenRect.Center);
        _bench.Pass(1);
        Assert.False(seat.IsEmpty);
    }
}
