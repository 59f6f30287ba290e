using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Officers;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.OfficerAssignment;
using Vantro.Orvex.Officers;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Officer = Vantro.OrvexServer.Models.Officer;

namespace Orvex.Game.Tests.Client;

/// <summary>Crews that the player puts together, by clicks.</summary>
[Collection("one client")]
public sealed class CrewTests : IDisposable
{
    private const long Pike = 203948576, Ferrow = 695567321, Sand = 852135958, Oakes = 637310915;

    private readonly PlayBench _bench = new("MasterScene");

    public CrewTests() => _bench.ArriveAtHome();

    private static FleetPlayerData Fleet => FleetsManager.Instance.GetAllPlayerFleets()[0];
    private double Shown => double.Parse(_bench.TextOf("head/strength/number"), NumberStyles.Number, CultureInfo.InvariantCulture);

    /// <summary>Whether attack, defence and health of the staged crew have lost or gained a step.</summary>
    private static int[] Steps => Array.ConvertAll(["AttackState", "DefenceState", "HealthState"], Scenes.FindAny<OfficerAssignmentViewController>()!.GetComponent<Animator>()!.GetInteger);

    /// <summary>The captain and the first officer.</summary>
    private bool AreFriends => _bench.Find("leftLink/gain").GetComponent<CanvasGroup>()!.Alpha > 0;

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ACaptainAmongFriendsMakesHisShipAsStrongAsItWasShown()
    {
        Hire(Ferrow, Sand, Oakes);
        OpenFromDock();
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.ShipManagement_Details);
        OpenFromDock();
        Assert.Equal(Fleet.GetStat(StatType.TotalStrength).CurrentValue, Shown);
        Seat(Sand, "crew/left");
        Seat(Oakes, "crew/right");
        var (before, alone) = (Shown, AreFriends);
        Seat(Ferrow, "crew/captain");
        Assert.True(Shown > before, $"The captain among his friends makes the ship no stronger: {before}, then {Shown}.");
        Assert.Equal((false, true, "+3%"), (alone, AreFriends, _bench.TextOf("leftLink/gain/words")));
        Assert.Equal(0, _bench.Asked("assign_fleet_officers"));

        // What is staged waits while the player looks at saved crews.
        var promised = Shown;
        _bench.Click("tools/presets");
        _bench.Await(SectionID.Officer_Presets);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Officer_Assignment);
        Assert.Equal(promised, Shown);
        _bench.ClickTwice("foot/confirm");
        _bench.Await(SectionID.ShipManagement_Details);
        Assert.Equal(1, _bench.Asked("assign_fleet_officers"));
        Assert.Equal([Ferrow, Sand, Oakes], Fleet.FleetOfficers.OfType<Officer>().Select(static officer => officer.Id));
        Assert.Equal(promised, Fleet.GetStat(StatType.TotalStrength).CurrentValue);
        var figures = _bench.Server.Get<ShipSpecs>().Of(_bench.Server.Get<Ships>().In(Fleet.ID)[0]);
        Assert.Equal((figures.Hull, figures.Shield), (Fleet.GetStat(StatType.HullHP).CurrentValue, Fleet.GetStat(StatType.ShieldHP).CurrentValue));

        // Whoever is missing is marked, until nobody is left to compare with.
        OpenFromDock();
        Leave("crew/captain");
        Leave("crew/left");
        Assert.Contains(-1, Steps);
        Leave("crew/right");
        Assert.Equal([0, 0, 0], Steps);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        _bench.ClickText("DISCARD");
        _bench.Await(SectionID.ShipManagement_Details);

        // Back leads home, not to the crew again.
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    [Fact]
    public void AClosedSeatSaysSoAlsoToWhoWantsToMoveSomebodyThere()
    {
        OpenFromDock();
        _bench.Click("crew/captain");
        _bench.Pass(0.5f);
        _bench.Click("crew/deck/a");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("This seat is closed", StringComparison.Ordinal)), 2);
    }

    /// <summary>There are many more steps than one wants to read.</summary>
    [Fact]
    public void ATotalSaysWhereTheNextStepsAreAndWhatTheLastOneBrings()
    {
        OpenFromDock();
        Assert.Equal("6", _bench.TextOf("sums/attack/words/number"));
        _bench.Click("worth/sums/attack");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.EndsWith("From 6: +3% · from 10: +15% · from 13: +15.2% · from 16: +15.4% · from 400: +30%", StringComparison.Ordinal)));
    }

    /// <summary>His card went on counting the friends beside whom he had only been tried.</summary>
    [Fact]
    public void WhoIsNotMadeCaptainAfterAllIsWorthWhatHeWas()
    {
        Hire(Ferrow, Sand);
        var officer = OrvexApp.Service<InventoryService>().GetAvailableOfficers().Single(static officer => officer.Id == Ferrow);
        var alone = officer.CaptainsManeuver!.Value;
        OpenFromDock();
        Seat(Sand, "crew/left");
        Seat(Ferrow, "crew/captain");
        Assert.True(officer.CaptainsManeuver.Value > alone);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        _bench.ClickText("DISCARD");
        _bench.Await(SectionID.ShipManagement_Details);
        Assert.Equal(alone, officer.CaptainsManeuver.Value);
    }

    /// <summary>A key leads away without a question.</summary>
    [Fact]
    public void ACrewThatWasLeftInTheMiddleIsStillThereAndChangesNobodyUntilThen()
    {
        Hire(Ferrow, Sand);
        var officer = OrvexApp.Service<InventoryService>().GetAvailableOfficers().Single(static officer => officer.Id == Ferrow);
        var alone = officer.CaptainsManeuver!.Value;
        OpenFromDock();
        Seat(Sand, "crew/left");
        Seat(Ferrow, "crew/captain");
        var promised = Shown;
        _bench.Press(Key.H);
        _bench.Await(SectionID.Starbase_Exterior);
        Assert.Equal(alone, officer.CaptainsManeuver.Value);
        OpenFromDock();
        Assert.Equal(promised, Shown);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        _bench.ClickText("DISCARD");
        _bench.Await(SectionID.ShipManagement_Details);
    }

    [Fact]
    public void WhoIsChosenGetsTheFreeSeatFromTheButtonThatThenConfirmsTheCrew()
    {
        Hire(Sand);
        OpenFromDock();
        Pick();
        Assert.Contains("GIVE A SEAT", _bench.Texts);

        // Another order forgets the choice, and so does the button.
        _bench.Click("sort/way");
        _bench.Pass(0.5f);
        Assert.DoesNotContain("GIVE A SEAT", _bench.Texts);
        Pick();
        _bench.ClickTwice("foot/confirm");
        _bench.Pass(0.5f);
        Assert.Equal((SectionID.Officer_Assignment, 0), (Hub.SectionManager.CurrentSection, _bench.Asked("assign_fleet_officers")));
        _bench.ClickText("CONFIRM CREW");
        _bench.Await(SectionID.ShipManagement_Details);
        Assert.Contains(Fleet.FleetOfficers, static officer => officer?.Id == Sand);

        void Pick()
        {
            _bench.Click(Scenes.FindAll<OfficerAssignmentTileWidget>().Single(static tile => tile.Context?.Id == Sand));
            _bench.Pass(0.5f);
        }
    }

    /// <summary>Pike has taken command of the second ship unasked.</summary>
    [Fact]
    public void WhoServesElsewhereIsAskedForAndNobodyLeavesWithoutASecondThought()
    {
        _bench.Control("give module 18 1");
        _bench.Control("give ship 2");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { Captain: not null }]);
        var (other, before) = (FleetsManager.Instance.GetAllPlayerFleets()[1], Fleet.GetStat(StatType.TotalStrength).CurrentValue);
        OpenFromDock();
        Assert.True(_bench.Shows("officer/elsewhere"), "His tile says that he serves on another ship.");
        Seat(Pike, "crew/left");
        Assert.Contains(_bench.Texts, static text => text.StartsWith("Wendel Pike commands Fleet 2.", StringComparison.Ordinal));
        _bench.ClickText("STAY THERE");
        _bench.Pass(1);
        Assert.Equal((false, Pike), (AreFriends, other.Captain!.Id));
        _bench.Click("crew/left");
        _bench.Pass(1);
        _bench.ClickText("MOVE HERE");
        _bench.Pass(1);
        Assert.True(Shown > before);

        _bench.Press(Key.Escape);
        _bench.Pass(1);
        _bench.ClickText("KEEP CHOOSING");
        _bench.Pass(1);
        Assert.Equal(SectionID.Officer_Assignment, Hub.SectionManager.CurrentSection);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        _bench.ClickText("DISCARD");
        _bench.Await(SectionID.ShipManagement_Details);
        Assert.Equal((0, Pike, before), (_bench.Asked("assign_fleet_officers"), other.Captain.Id, Fleet.GetStat(StatType.TotalStrength).CurrentValue));

        OpenFromDock();
        Seat(Pike, "crew/left");
        _bench.ClickText("MOVE HERE");
        _bench.Pass(1);
        _bench.Click("foot/confirm");
        _bench.Await(SectionID.ShipManagement_Details);
        Assert.Null(other.Captain);

        // The other ship goes nowhere now, and its dock says what it needs.
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Go(SectionID.ShipManagement_Details, other);
        _bench.ClickText("CHOOSE A CAPTAIN");
        _bench.Await(SectionID.Officer_Assignment);
    }

    [Fact]
    public void WhoeverEmptiesASeatStaysWhereTheyAreAmongTheOthers()
    {
        Hire([.. OrvexApp.Service<SpecService>().GetOfficerSpecs(false).Where(static spec => spec.OfficerType == OfficerType.RegularOfficer).Take(30).Select(static spec => spec.Id)]);
        OpenFromDock();
        var list = _bench.Find("people/list").GetComponent<SmartScroller>()!;
        list.TryScrollToIndex(15, 0.5f, 0.5f, 0, null);
        _bench.Pass(0.5f);
        var seen = InSight();
        Leave("crew/captain");
        Assert.Empty(seen[1..^1].Except(InSight()));

        // A seat says what has to come first.
        _bench.Click("crew/captain");
        _bench.StepUntil(() => _bench.Texts.Contains("Tap somebody, then a seat."));
        _bench.Click("deck/a");
        _bench.StepUntil(() => _bench.Texts.Contains("It opens when the ship reaches level 5."));

        List<long> InSight() => [.. Scenes.FindAll<OfficerAssignmentTileWidget>().Where(tile => tile.Transform.IsChildOf(list.Transform) && list.IsInstanceInViewport(tile))
            .OrderBy(static tile => tile.CachedRect.ScreenRect.Min.X).Select(static tile => tile.Context.Id)];
    }

    [Fact]
    public void WhoeverHasLeftIsNotLedBackByALateAnswer()
    {
        Hire(Sand);
        OpenFromDock();
        Seat(Sand, "crew/left");
        _bench.Control("delay assign_fleet_officers 5");
        _bench.Click("foot/confirm");
        _bench.Go(SectionID.InventoryList);
        _bench.StepUntil(static () => Fleet.FirstOfficer?.Id == Sand);
        _bench.Pass(2);
        Assert.Equal(SectionID.InventoryList, Hub.SectionManager.CurrentSection);

        // By now that is the crew, and promises nothing more.
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Officer_Assignment);
        Assert.False(_bench.Shows("head/strength/gain"));
    }

    [Fact]
    public void WhoFliesAlreadyLeadsToTheirOwnCrew()
    {
        Hire(Sand);
        OpenFromDock();
        Seat(Sand, "crew/left");
        _bench.Click("foot/confirm");
        _bench.StepUntil(static () => Fleet.FirstOfficer?.Id == Sand);
        _bench.Pass(1);
        _bench.Go(SectionID.OfficerShowcase, OrvexApp.Service<InventoryService>().GetOfficerById(Sand));
        _bench.ClickText("CREW");
        _bench.Await(SectionID.Officer_Assignment);

        // Also while that ship is out.
        _bench.Control("send 1002");
        _bench.StepUntil(static () => !Fleet.CanPerformFleetAction);
        _bench.Go(SectionID.OfficerShowcase, OrvexApp.Service<InventoryService>().GetOfficerById(Sand));
        _bench.ClickText("CREW");
        _bench.Await(SectionID.ShipManagement_Details);
    }

    [Fact]
    public void AnOfficerLeadsToACrewWhoseSeatsOpenWithTheShipsLevel()
    {
        _bench.Go(SectionID.OfficerShowcase, OrvexApp.Service<InventoryService>().GetOfficerById(Pike));
        _bench.ClickText("FIND A SEAT");
        _bench.Await(SectionID.Officer_Assignment);
        _bench.Pass(1);
        Assert.Contains("Now tap a seat", _bench.Texts);
        Assert.True(PlayBench.TakesClicks(Scenes.FindAll<OfficerAssignmentTileWidget>().Single(static tile => tile.Context?.Id == Pike).SceneObject));

        // It is still Pike who wants a seat after a look for more people.
        _bench.ClickText("Find more officers");
        _bench.StepUntil(static () => !SectionID.Officer_Assignment.IsCurrent && !SectionManager.IsChanging);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Officer_Assignment);
        _bench.Pass(1);
        Assert.Contains("Now tap a seat", _bench.Texts);
        _bench.Click("deck/a");
        _bench.Pass(0.5f);
        Assert.Contains("It opens when the ship reaches level 5.", _bench.Texts);
    }

    /// <summary>The crew lies between the two pages. Where memory is short, a page that is left doesn't stay.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void BackFromASecondOfficerLeadsToTheFirst(bool isMemoryShort)
    {
        Hire(Sand);
        _bench.Go(SectionID.OfficerShowcase, OrvexApp.Service<InventoryService>().GetOfficerById(Pike));
        _bench.Pass(1);
        if (isMemoryShort)
            SectionDirectorMemoryManager.Instance.LowMemoryCallback();
        _bench.ClickText("FIND A SEAT");
        _bench.Await(SectionID.Officer_Assignment);
        _bench.Go(SectionID.OfficerShowcase, OrvexApp.Service<InventoryService>().GetOfficerById(Sand));
        foreach (var page in new[] { SectionID.Officer_Assignment, SectionID.OfficerShowcase })
        {
            _bench.Pass(1);
            _bench.Press(Key.Escape);
            _bench.Await(page);
        }

        Assert.Equal(Pike, OfficerManager.Instance.GetOfficerSectionContext(false).CurrentInventoryItem?.RefId);
    }

    /// <summary>Without a captain a ship defends it, too, and "This is in use." was all that was said.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoCantTakeASeatAsTheStationIsUnderAttackReadsThatItIs(bool hasCaptain)
    {
        _bench.Control("give level 20");
        Hire(Sand);
        if (!hasCaptain)
        {
            _bench.Expect("Confirmation error");
            _bench.ActElsewhere(_ => _bench.Server.Get<Roster>().Clear(Fleet.ID));
            _bench.StepUntil(static () => Fleet.Captain == null);
        }

        _bench.Control("raid station");
        OpenFromDock();
        Seat(Sand, "crew/captain");
        _bench.StepUntil(static () => OrvexApp.Service<StarbaseService>().GetLocalUserStarbase() is { State: StarbaseState.BATTLING }, 600);
        _bench.Pass(1);
        _bench.Click("foot/confirm");
        _bench.StepUntil(() => _bench.Texts.Contains("Your station is under attack."), 3);
    }

    private void Hire(params long[] officers)
    {
        Array.ForEach(officers, officer => _bench.Control($"give officer {officer}"));
        var inventory = OrvexApp.Service<InventoryService>();
        _bench.StepUntil(() => officers.All(id => inventory.GetAvailableOfficers().Exists(officer => officer.Id == id)));
    }

    private void OpenFromDock()
    {
        _bench.Go(SectionID.ShipManagement_Details, Fleet);
        _bench.Click("facts/crew/open");
        _bench.Await(SectionID.Officer_Assignment);
    }

    private void Leave(string seat)
    {
        for (var tap = 0; tap < 2; tap++)
        {
            _bench.Click(seat);
            _bench.Pass(0.5f);
        }
    }

    private void Seat(long officer, string seat)
    {
        _bench.Click(Scenes.FindAll<OfficerAssignmentTileWidget>().Single(tile => tile.Context?.Id == officer));
        _bench.Pass(0.5f);
        Assert.Contains("Now tap a seat", _bench.Texts);
        _bench.Click(seat);
        _bench.Pass(0.5f);
    }
}
