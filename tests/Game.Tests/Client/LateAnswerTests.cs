using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Profiles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.ShipConstruction;
using Vantro.OrvexServer.Services;
using Vantro.Orvex.Shop;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.GeneratedEvents;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What is answered after the player has asked something else, or gone on, says nothing any more and leads nowhere.</summary>
[Collection("one client")]
public sealed class LateAnswerTests : IDisposable
{
    private const long Gleaner = 4, Wayfarer = 1;

    private readonly PlayBench _bench = new("MasterScene");

    private static Job? Work => Hub.JobsManager.GetJobs(JobType.ShipConstruction, false).FirstOrDefault();

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void NothingIsSaidToBeOnBeforeTheEventsAreThere()
    {
        _bench.Control("delay event/tournament 2");
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Tournament_Group_Selection);
        _bench.PassWithout(() => Reads("Nothing is on just now."), 4);
        Assert.True(_bench.Shows("none/words"));
        _bench.StepUntil(() => !_bench.Shows("none/words"));
    }

    [Fact]
    public void ThatOfOneRaceDoesNotCallTheNextEmpty()
    {
        _bench.BeginWith("module 25 1");
        foreach (var race in new[] { "lamp_race", "kolms_wager" })
            _bench.Control($"event {race} begin -40000 90000");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Known("lamp_race") != null && Known("kolms_wager") != null);
        _bench.Go(SectionID.Tournament_Group_Selection);
        _bench.Control("delay event/rankings 4");
        TournamentManager.Instance.GoToTournamentDetails(Known("lamp_race")!.EventId);
        _bench.Await(SectionID.Tournament_Detail);
        _bench.Pass(2);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Tournament_Group_Selection);
        TournamentManager.Instance.GoToTournamentDetails(Known("kolms_wager")!.EventId);
        _bench.StepUntil(() =>
        {
            Assert.False(_bench.Shows("ranks/nobody"));
            return Known("kolms_wager")!.TopRanks.Count > 0;
        });

        static ITournament? Known(string id) => TournamentManager.Instance.TryGetTournaments(EventCategories.Standard, out var events) ? events.FirstOrDefault(known => known.ConfigId == id) : null;
    }

    /// <summary>Its news are taken all the same.</summary>
    [Fact]
    public void ThatToWhoeverHasGivenUpLeadsNowhere()
    {
        _bench.ArriveAtHome();
        var (taken, led) = ("", "");
        var answers = Enumerable.Range(0, 3).Select(number =>
        {
            var answer = ScreenManager.Await().Then<int>(_ => led += number, _ => taken += number);
            if (number == 1)
                _bench.Press(Key.Escape);
            return answer;
        }).ToList();
        answers.ForEach(static answer => answer.OnSuccess!(0));
        Assert.Equal(("012", "2"), (taken, led));
    }

    /// <summary>Prizes and films come also while somebody waits.</summary>
    [Fact]
    public void ThatToWhoeverWasLedElsewhereMeanwhileLeadsNowhere()
    {
        _bench.ArriveAtHome();
        var (taken, led) = (false, false);
        var answer = ScreenManager.Await().Then<int>(_ => led = true, _ => taken = true);
        _bench.LeaveFor(SectionID.InventoryList);
        _bench.StepUntil(static () => SectionID.InventoryList.IsCurrent && !SectionManager.IsChanging);
        answer.OnSuccess!(0);
        Assert.Equal((true, false), (taken, led));
    }

    /// <summary>Keys, too, lead nowhere below the sign, or the answer would lead the player away from there.</summary>
    [Fact]
    public void WhoWaitsGivesUpBeforeHeGoesElsewhere()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        ScreenManager.Await();
        _bench.Pass(0.5f);
        _bench.Press(Key.I);
        _bench.PassWithout(static () => !SectionID.Starbase_Exterior.IsCurrent, 2);
        _bench.Press(Key.Escape);
        _bench.Pass(0.5f);
        _bench.Press(Key.I);
        _bench.Await(SectionID.InventoryList);
    }

    [Fact]
    public void ThatOfOneNameDoesNotReplaceTheNext()
    {
        _bench.ArriveAtHome();
        var profiles = _bench.Server.Get<ProfileBook>();
        var names = _bench.Server.Get<AccountBook>().All().Where(static other => other.IsPlayedByServer).Select(other => profiles.Of(other).Name).Take(2).ToList();
        var heard = "";
        _bench.Control($"delay {names[0].Split(' ')[0]} 3");
        foreach (var name in names)
            AllianceManager.Instance.RequestLookupPlayer(name, new CallbackContainer<AllianceProfile>(_ => heard += name, _ => heard += "?"));
        _bench.Pass(6);
        Assert.Equal(names[1], heard);
    }

    [Fact]
    public void ThatToLeavingAnAllianceLeadsNobodyBackThere()
    {
        _bench.ArriveAtHome();
        JoinAndManage();
        _bench.ClickText("Leave the alliance");
        _bench.StepUntil(() => _bench.Texts.Contains("Leave the alliance?"));
        _bench.Control("delay leave_alliance 4");
        _bench.ClickText("CONFIRM");
        _bench.Go(SectionID.Inbox_Main);
        _bench.StepUntil(static () => !AllianceManager.Instance.IsLocalPlayerPartOfAlliance());
        _bench.PassWithout(static () => !SectionID.Inbox_Main.IsCurrent || Hub.SectionManager.IsSectionChangeInProgress, 2);
    }

    /// <summary>Also whoever has looked elsewhere meanwhile, and presses again.</summary>
    [Fact]
    public void ThatBeforeLeavingAnAllianceAsksOnce()
    {
        _bench.ArriveAtHome();
        JoinAndManage();
        _bench.Control("delay get_alliance 8");
        _bench.ClickText("Leave the alliance");
        _bench.LeaveFor(SectionID.Alliance_Members);
        _bench.Await(SectionID.Alliance_Members);
        while (!SectionID.Alliance_Management.IsCurrent)
        {
            _bench.Press(Key.Escape);
            _bench.Pass(1);
        }

        _bench.ClickText("Leave the alliance");
        _bench.StepUntil(() => _bench.Texts.Contains("Leave the alliance?"));
        _bench.ClickText("CANCEL");
        _bench.StepUntil(static () => !MessageBox.IsMessageBoxVisible);
        _bench.PassWithout(static () => MessageBox.IsMessageBoxVisible, 10);
    }

    /// <summary>The button has a reason of its own for whoever hasn't chosen anybody.</summary>
    [Fact]
    public void WhoInvitesSomebodyTwiceIsNotAskedForAName()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        _bench.Control("give level 10");
        _bench.Pass(1);
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() != null);
        _bench.Go(SectionID.Alliance_SendInvite);
        var alliances = _bench.Server.Get<AllianceBook>();
        _bench.Click("window/words");
        _bench.Type(_bench.Server.Get<AccountBook>().All().First(other => other.IsPlayedByServer && alliances.MemberAt(other.Id) is null).Name);
        _bench.Press(Key.Enter);
        _bench.StepUntil(static () => Scenes.FindAll<AllianceSendInviteListWidget>().Any(static row => row.Context is { IsSelected: true }) && !ScreenManager.IsBlocked);
        _bench.Pass(1);
        _bench.Control("delay invite 4");
        _bench.ClickTwice("window/send");
        _bench.PassWithout(() => Reads("Type a name"), 2);
        _bench.StepUntil(() => _bench.Texts.Contains("Invitation sent"));
    }

    [Fact]
    public void ThatWithANewShipThrowsNobodyOutOfTheNextPage()
    {
        _bench.ArriveAtHome();
        Hub.ShipConstructionManager.RequestAction(Plan(Gleaner), ActionType.Purchase, -1, ActionBehaviour.Default, null);
        _bench.StepUntil(static () => Work is { State: JobState.Complete }, 60);
        _bench.Control("delay complete_job 4");
        Hub.JobsManager.RequestAction(Work, InventoryForPopup.ActionOf(Work!), -1, ActionBehaviour.Collect, null);
        _bench.Go(SectionID.Inbox_Main);
        _bench.StepUntil(static () => Work == null);
        _bench.PassWithout(static () => !SectionID.Inbox_Main.IsCurrent || Hub.SectionManager.IsSectionChangeInProgress, 2);
    }

    /// <summary>Else the second order would be refused, as the first one has taken the slipway by then.</summary>
    [Fact]
    public void ThatToOneShipIsAwaitedBeforeTheNextIsOrdered()
    {
        _bench.BeginWith("resource 2 5000");
        _bench.ArriveAtHome();
        _bench.Control("delay fleet/build 4");
        foreach (var ship in new[] { Gleaner, Wayfarer })
            Hub.ShipConstructionManager.RequestAction(Plan(ship), ActionType.Purchase, -1, ActionBehaviour.Default, null);
        _bench.StepUntil(static () => Work != null);
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible || InventoryManager.Instance.IsInventoryPopupOpen);
        Assert.Equal(1, _bench.Asked("fleet/build"));
    }

    /// <summary>However long it takes: the button that sent it must not offer the same again.</summary>
    [Fact]
    public void AnOrderKeepsItsLockUntilThen()
    {
        _bench.ArriveAtHome();
        _bench.Control("delay fleet/build 50");
        Hub.ShipConstructionManager.RequestAction(Plan(Gleaner), ActionType.Purchase, -1, ActionBehaviour.Default, null);
        _bench.PassWithout(() => !SemaphoreManager.IsActive((int)GeneratedGameEvents.GameEvents.SHIPCONSTRUCTION_BUILD_PRESSED), 40);
        _bench.Control("heal");
    }

    [Fact]
    public void ThatAboutAStarIsAwaitedBeforeAHuntGoesElsewhere()
    {
        _bench.ArriveAtHome();
        _bench.Control("delay dynamic_nodes 16");
        _bench.OpenMapAtHome();
        var isElsewhere = false;
        FleetsManager.Instance.TrackMarauder(new NodeAddress(MapPlay.Home), true, 1, () => isElsewhere = true);
        _bench.PassWithout(() => isElsewhere, 20);
    }

    [Fact]
    public void ThatToAnEarlierSearchIsNotWhatWasLookedFor()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.Alliance_Join);
        _bench.StepUntil(() => _bench.Texts.Contains("Salt Road"));
        _bench.Pass(1);
        _bench.Control("delay alliances/orvex 4");
        _bench.Click(Scenes.FindAll<InputFieldWidget>().Single(static field => PlayBench.TakesClicks(field.SceneObject)).SceneObject);
        _bench.Type("amber");
        _bench.Press(Key.Enter);
        _bench.Pass(1);
        Assert.DoesNotContain("Salt Road", _bench.Texts);
        _bench.StepUntil(() => _bench.Texts.Contains("Amber Company"));
        Assert.DoesNotContain("Salt Road", _bench.Texts);
    }

    [Fact]
    public void AFreeOfferIsTakenOnceHoweverLateTheShopKnowsOfIt()
    {
        _bench.ArriveAtHome();
        _bench.Enter(SectionID.Shop_List);
        _bench.Control("delay game/001/sync 3");
        _bench.Control("delay bundles/store 3");
        _bench.ClickText("TAKE IT");
        _bench.StepUntil(() => _bench.Asked("chests/orders") == 1);
        _bench.PassWithout(static () => !SemaphoreManager.IsActive(ShopSceneManager.PurchaseCategory), 2.5f);
    }

    [Fact]
    public void AnAllianceIsNotCalledQuietBeforeItsLinesAreThere()
    {
        _bench.BeginWith("level 10");
        _bench.ArriveAtHome();
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() != null);
        _bench.Control("delay /history/ 4");
        _bench.Go(SectionID.Alliance_Main);
        _bench.PassWithout(() => Reads("Quiet here"), 2);
        _bench.StepUntil(() => Reads("Quiet here"));
    }

    /// <summary>Nobody has level 0.</summary>
    [Fact]
    public void AStrangersFleetHasNoLevelBeforeItIsKnown()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.Control("delay user_profile/profiles 5");
        _bench.Control($"fleets {MapPlay.Home} 5");
        _bench.PassWithout(() => Reads("Lv. 0"), 8);
        _bench.StepUntil(() => Reads("Lv. "));
    }

    private static InventoryItem Plan(long ship) => OrvexApp.Service<InventoryService>().GetInventoryBlueprintItemById(ship, BlueprintOutputType.BlueprintOutputHull, ownedOnly: true)!;

    /// <summary>Joins an alliance, and opens the page on which one leaves it.</summary>
    private void JoinAndManage()
    {
        _bench.LeaveFor(SectionID.Alliance_Join);
        _bench.StepUntil(() => _bench.Texts.Contains("JOIN"));
        _bench.ClickText("JOIN");
        _bench.Await(SectionID.Alliance_Main);
        _bench.Pass(1);
        _bench.LeaveFor(SectionID.Alliance_Management);
        _bench.StepUntil(() => _bench.Texts.Contains("Leave the alliance"));
    }

    private static bool Reads(string words) =>
        Scenes.FindAll<Label>().Any(label => label.Layout.Text.StartsWith(words, StringComparison.Ordinal) && CanvasGroup.Above(label.Transform) is not { TotalAlpha: 0 });
}
