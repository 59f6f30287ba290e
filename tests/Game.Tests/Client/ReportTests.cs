using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.BattleResults;
using Vantro.Orvex.Combat;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Inbox;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.ShipManagement;
using Vantro.Orvex.Ships;
using Vantro.Orvex.Starbase;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Reports of battles, from the inbox to a file.</summary>
[Collection("one client")]
public sealed class ReportTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void BothPlayersReadOppositeOutcomesOfTheirFight()
    {
        _bench.ArriveAtHome();
        Exchange("first", "second");
        _bench.Control("skirmish 1");
        var mine = ReadAll();
        Exchange("second", "first");
        var theirs = ReadAll();

        Assert.Equal(2, mine.Count);
        Assert.All(mine, report => Assert.Equal(report.Value == ("Victory", "Victory") ? ("Defeat", "Defeat") : ("Victory", "Victory"), theirs[report.Key]));
    }

    [Fact]
    public void WhoHasNoReportsIsLedToSomebodyToAttack()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Inbox_Main);
        _bench.StepUntil(() => _bench.Shows("combat/none/EmptyWay"));
        _bench.Pass(1);
        _bench.Click("combat/none/EmptyWay");
        _bench.StepUntil(static () => SectionID.Navigation_System.IsCurrent);
        _bench.StepUntil(static () => DeploymentManager.Instance.GetMarauder(1, 5) != null);
    }

    [Fact]
    public void TheReportOfASiegeShowsAllWhoDefended()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        WeakenTheStation();
        _bench.Pass(1);
        _bench.Control("raid station");
        OpenTheNews();
        _bench.StepUntil(() => _bench.Shows("player/heading/leaves"));
        _bench.Pass(1);
        // It has fallen, and with it the ship that was docked there.
        Assert.Equal((true, false), (_bench.Shows("notes/stationWayOut"), _bench.Shows("notes/wayOut")));
        var first = _bench.TextOf("player/facts/ship");
        _bench.Click("player/heading/leaves/next");
        _bench.StepUntil(() => _bench.TextOf("player/facts/ship") != first);
        // The station burns.
        _bench.StepUntil(static () => Scenes.FindAll<FullScreenSpawner>().Any(static side => side.Transform.Children.Any(static model => model.SceneObject.Find("hull/model/fires") is { ActiveInHierarchy: true })));
        Assert.Equal((false, true), (_bench.Shows("player/bars/cargo"), _bench.Shows("target/bars/cargo")));
        _bench.Click("orders/details");
        _bench.StepUntil(() => _bench.Shows("playerDetails/details/good"));
        Assert.False(_bench.Shows("playerDetails/details/tier"));

        // Whoever has a truce isn't told to call one.
        _bench.ActElsewhere(player => _bench.Server.Get<Truces>().Begin(player, 311));
        _bench.StepUntil(static () => StarbaseManager.Instance.IsShielded);
        OpenInbox(1);
        Open(Rows().Single());
        Assert.Equal("Your station mends itself. Repair your ships.", _bench.TextOf("notes/stationWayOut"));

        // And when all is mended, nobody is told to do it.
        _bench.Control("give damage 0");
        var jobs = _bench.Server.Get<JobBook>();
        _bench.ActElsewhere(player => jobs.Finish(player, jobs.Of(player, LocalServer.Messages.GameServer.JobType.StarbaseRepair).Single()));
        _bench.StepUntil(static () => Hub.JobsManager.GetJobs(JobType.StarbaseRepair, false).Count == 0);
        OpenInbox(1);
        Open(Rows().Single());
        Assert.False(_bench.Shows("notes/stationWayOut"));
    }

    /// <summary>It stood there without a single dock.</summary>
    [Fact]
    public void TheStationInAReportHasAllItsDocksThoughItsShipsWereOut()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        _bench.Control("give module 18 1");
        _bench.Control("give ship 2");
        WeakenTheStation();
        _bench.Control("send 1101");
        _bench.Pass(1);
        _bench.Control("raid station");
        OpenTheNews();
        _bench.StepUntil(static () => Scenes.FindAll<DrydockToggler>().Count > 0);
        var station = Scenes.FindAll<DrydockToggler>()[0].SceneObject;
        Assert.Equal(2, Enumerable.Range(1, 4).Count(dock => station.Find($"hull/dock{dock}")!.ActiveInHierarchy));
    }

    [Fact]
    public void ATalentReadsAsWhatItDid()
    {
        ShowSample();
        _bench.Pass(1);
        _bench.Click("orders/rounds");
        _bench.Pass(1);
        Assert.Contains("Vuk: Hold the Line", _bench.Texts);
        Assert.Contains("Defence +32% in the first 3 rounds", _bench.Texts);
        Assert.Contains("Damage +6.6% in the first 3 rounds", _bench.Texts);
    }

    [Theory]
    [InlineData("orders/rounds")]
    [InlineData("orders/details")]
    public void ADoubleClickOpensWhatElseIsKnownOfABattleAndLeavesItOpen(string button)
    {
        ShowSample();
        _bench.Pass(1);
        _bench.ClickTwice(button);
        _bench.Pass(1);
        Assert.Equal("SUMMARY", _bench.TextOf(button));
    }

    [Fact]
    public void LootStaysReadableWhenThereIsNewsOfATarget()
    {
        ShowSample();
        _bench.Pass(1);
        var amount = _bench.TextOf("loot/list/price/amount");
        BattleTargetData.Updated.Raise();
        _bench.Pass(0.1f);
        Assert.Equal(amount, _bench.TextOf("loot/list/price/amount"));
    }

    [Fact]
    public void ThatNothingWasTakenStandsInTheMiddleOfItsPanel()
    {
        ShowSample(static report => (report.Rewards, report.FactionPointRewards) = (null, null));
        _bench.Pass(1);
        var words = (RectTransform)_bench.Find("loot/nothing").Transform;
        Assert.Equal(((RectTransform)words.Parent!).GetCenter().X, words.GetCenter().X, 1f);
    }

    [Fact]
    public void ACrateStandsByItsNameWhereItCanBeOpened()
    {
        ShowSample(static report =>
        {
            (report.Rewards, report.FactionPointRewards) = (null, null);
            report.ChestMta = new InventoryItem { JsonParams = new ChestItemParamsJson { Id = 7 } };
            report.BattleResultData!.MultiTargetArmadasInfo!.ChestDrop = new ChestDrop { ChestsGained = [report.ChestMta], ChestRefId = [new IdRefs { LocaId = 8, ArtId = 8 }] };
        });
        _bench.Pass(1);
        Assert.True(_bench.Shows("loot/crate"));
        Assert.Contains("Giant’s Strongroom", _bench.Texts);
    }

    [Fact]
    public void WhoeverHasOpenedTheCrateOfABattleIsNotToldThatNothingWasTaken()
    {
        ShowSample(static report =>
        {
            (report.Rewards, report.FactionPointRewards) = (null, null);
            // It was opened, so it is no longer among the player's things.
            report.BattleResultData!.MultiTargetArmadasInfo!.ChestDrop = new ChestDrop { ChestsGained = [new InventoryItem { JsonParams = new ChestItemParamsJson { Id = 7 } }] };
        });
        _bench.Pass(1);
        Assert.Equal("You’ve opened the crate.", _bench.TextOf("loot/nothing"));
    }

    /// <summary>Another one was read in between.</summary>
    [Fact]
    public void TheReportThatOneComesBackToOffersItsCrateOnce()
    {
        _bench.ArriveAtHome();
        _bench.Control("skirmish 2");
        var reports = OrvexApp.Service<BattleResultService>();
        _bench.StepUntil(() => reports.GetBattleReportHeaders().Count == 2);
        Show(0);
        Assert.True(reports.TryGetBattleReport(reports.GetBattleReportHeaders()[0].ID, out var won));
        var crate = OrvexApp.Service<InventoryService>().GetInventory(InventoryId.Chests)!.Items[0];
        won.MultiTargetArmadasInfo = new MultiTargetArmadasInfo { ChestDrop = new ChestDrop { ChestsGained = [new InventoryItem { JsonParams = new ChestItemParamsJson { Id = crate.ID } }] } };
        foreach (var report in new[] { 0, 1 })
        {
            _bench.Go(SectionID.InventoryList);
            Show(report);
        }

        foreach (var place in new[] { SectionID.InventoryList, SectionID.Combat_Report })
        {
            _bench.Press(Key.Escape);
            _bench.Await(place);
        }

        _bench.Click("loot/crate");
        _bench.Await(SectionID.SpecialRewardScreen);
        _bench.StepUntil(() => _bench.Shows("collect"));
        _bench.Pass(1);
        _bench.Click("collect");
        _bench.Await(SectionID.Combat_Report);
        Assert.False(_bench.Shows("loot/crate"));

        void Show(int report)
        {
            BattleResultsManager.Instance.ShowBattleReport(reports.GetBattleReportHeaders()[report]);
            _bench.Await(SectionID.Combat_Report);
        }
    }

    [Fact]
    public void TheListShowsTheShipsThatOneHasFoughtUnlessTheyAttackedFromHiding()
    {
        _bench.ArriveAtHome();
        var (me, specs) = (OrvexApp.Service<UserProfileService>().GetLocalUserProfile()!.UserId, OrvexApp.Service<SpecService>());
        var opponent = specs.HullIds.Last();
        List<IBattleResultHeader> headers = [Attack(1, 0), Attack(2, BattleResultFlags.HIDDEN_PLAYER), Attack(3, BattleResultFlags.HIDDEN_ALLIANCE), Attack(4, 0, FleetDataType.STARBASE)];
        var inbox = _bench.LoadAll("screens").Single(static screen => screen.Name == nameof(InboxMainViewController));
        ScreenManager.Show(inbox, new InboxContext { BattleReportHeaders = headers, HazardReportHeaders = [] }, UIPriority.Dialog, false, 0, UIFrame.Main);
        _bench.StepUntil(() => Rows().Count() == headers.Count);
        _bench.Pass(1);
        Assert.Equal([1], Rows().Where(static row => row.SceneObject.Find("foe/ship")!.GetComponent<RawImage>() is { Enabled: true, Texture: not null }).Select(static row => row.Context.ID));
        Assert.Equal([opponent, 0, 0, 0], headers.Select(static header => header.EnemyShipHullId));

        IBattleResultHeader Attack(long id, int flags, FleetDataType attacker = FleetDataType.DEPLOYED_FLEET)
        {
            var battle = new JournalHeader
            {
                ID = id, BattleType = BattleType.FLEET, Flags = flags, BattleStartTime = DateTimeUtils.UtcNow, InitiatorWins = true,
                FleetSummaries =
                [
                    new() { UserId = "somebody", FleetId = 2, DeployedFleetType = DeployedFleetType.Player, HullIds = [opponent], FleetDataType = attacker },
                    new() { UserId = me, FleetId = 1, DeployedFleetType = DeployedFleetType.Player, HullIds = [specs.HullIds.First()] }
                ]
            };
            return new BattleResultHeader(battle, OrvexApp.Service<UserProfileService>(), OrvexApp.Service<DeploymentService>(), specs, OrvexApp.Service<AllianceServerService>());
        }
    }

    [Fact]
    public void TheListTellsHowStrongAnEnemyWasAndHowAnArmadaFared()
    {
        _bench.ArriveAtHome();
        var inbox = _bench.LoadAll("screens").Single(static screen => screen.Name == nameof(InboxMainViewController));
        ScreenManager.Show(inbox, ScreenSample.Of(inbox.Name), UIPriority.Dialog, false, 0, UIFrame.Main);
        _bench.StepUntil(static () => Rows().Count() == 4);
        _bench.Pass(1);
        Assert.All(Rows(), static row => Assert.Equal("Level 1", Read(row, "sides/level")));
        Assert.Equal(["2 of 3 ships survived"], Rows().Where(static row => row.SceneObject.Find("row/outcome/ships")!.ActiveInHierarchy).Select(static row => Read(row, "row/outcome/ships")));

        static string Read(BattleReportRowWidget row, string part) => row.SceneObject.Find(part)!.GetComponent<Vantro.Engine.Ui.Label>()!.Layout.Text;
    }

    [Fact]
    public void NothingIsOfferedForReportsUntilThereAreSome()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.Inbox_Main);
        _bench.StepUntil(() => _bench.Shows("combat/none"));
        Assert.False(_bench.Shows("combat/orders/all"));
        _bench.Control("skirmish 1 now");
        _bench.StepUntil(() => _bench.Shows("combat/orders/all"));
    }

    [Fact]
    public void ANewReportLeavesThePlayerWhereTheyAreWithAllThatTheyHavePicked()
    {
        _bench.ArriveAtHome();
        _bench.Control("skirmish 25");
        OpenInbox(25);
        var list = Scenes.FindAll<MultiSelectableList>().Single(static list => list.IsActiveAndEnabled);
        list.TryScrollToIndex(15, 0, 0, 0, null);
        _bench.Pass(0.5f);
        var seen = InSight();
        list.SelectElement(16);
        list.SelectElement(17);
        var picked = Picked();

        _bench.Control("skirmish 1 now");
        _bench.StepUntil(() => list.Data!.Count == 26);
        _bench.Pass(1);
        Assert.Equal(picked, Picked());
        Assert.Equal(seen, InSight());

        // Nor does one lose it by reading one, only by leaving.
        Open(Rows().Single(row => row.Context.ID == picked[1]));
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Inbox_Main);
        _bench.Pass(1);
        Assert.Equal(picked, Picked());
        Assert.Equal(seen, InSight());

        List<long> Picked() => [.. list.SelectedObjects.Cast<IBattleResultHeader>().Select(static report => report.ID)];

        List<long> InSight() => [.. Rows().Where(list.GetComponent<SmartScrollerBase>()!.IsInstanceInViewport).Select(static row => row.Context.ID).Order()];
    }

    [Fact]
    public void ManyReportsBecomeFilesWithAllColumnsInWhichNoNameIsRun()
    {
        _bench.ArriveAtHome();
        _bench.Control("skirmish 25");
        OpenInbox(25);
        OrvexApp.Service<UserProfileService>().GetLocalUserProfile()!.Name = "=HYPERLINK(\"x\")\t\"tab";

        _bench.ClickTwice("combat/orders/all");
        _bench.Click("combat/orders/export");
        _bench.StepUntil(() => _bench.Shows("box/confirm"));
        _bench.Pass(0.5f);
        _bench.Click("box/confirm");
        string[] archives = [];
        _bench.StepUntil(() => (archives = Directory.GetFiles(AppInfo.DataFolder, "*.zip")).Length > 0);
        _bench.StepUntil(() => _bench.Texts.Contains($"You’ll find it here: {archives[0]}"));
        _bench.Pass(1);
        _bench.Click("answers/blue");
        _bench.StepUntil(() => !MessageBox.IsMessageBoxVisible && !ScreenManager.IsBlocked);

        using var archive = ZipFile.OpenRead(archives[0]);
        Assert.Equal(25, archive.Entries.Count);
        foreach (var entry in archive.Entries)
        {
            using var text = new StreamReader(entry.Open());
            var sections = text.ReadToEnd().Split(Environment.NewLine + Environment.NewLine, StringSplitOptions.RemoveEmptyEntries)
                .Select(section => section.Split(Environment.NewLine).Select(row => row.Split('\t')).ToList()).ToList();
            Assert.Equal([16, 2, 31, 25], sections.Select(section => section[0].Length));
            Assert.All(sections, section => Assert.All(section, row => Assert.Equal(section[0].Length, row.Length)));
            Assert.Equal("'=HYPERLINK(\"x\") \"tab", sections[0][1][0]);
            Assert.DoesNotContain(sections.SelectMany(section => section).SelectMany(row => row), cell => cell.StartsWith('=') || cell.StartsWith('"'));
        }

        // What was picked can be marked as read.
        _bench.Click("combat/orders/read");
        Assert.DoesNotContain(OrvexApp.Service<BattleResultService>().GetBattleReportHeaders(), header => header.IsNew);
        Assert.Empty(Directory.GetDirectories(AppInfo.DataFolder, "2*"));
    }

    [Fact]
    public void TheShipsOfAFightStandBehindItsReport()
    {
        _bench.ArriveAtHome();
        _bench.Control("skirmish 1");
        OpenInbox(1);
        _bench.Click(((RectTransform)Rows().Single().SceneObject.Find("row/open")!.Transform).ScreenRect.Center);
        _bench.StepUntil(() => _bench.Shows("orders/rounds"));
        Assert.Equal("Shield +10%", _bench.TextOf("player/traits/bonus"));
        _bench.StepUntil(static () => Scenes.FindAll<FullScreenSpawner>().Count(static side => side.GetComponentInChildren<AssetLODStreaming>() != null) == 2);
        var age = _bench.TextOf("place/time");
        _bench.StepUntil(() => _bench.TextOf("place/time") != age, 70);
        _bench.Pass(1);
        _bench.Click("orders/details");
        _bench.Pass(1);
        Assert.True(_bench.Shows("summary/playerDetails"));
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.False(_bench.Shows("summary/playerDetails"));
        _bench.Click("header/back");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Inbox_Main && Scenes.FindAll<FullScreenSpawner>().Count == 0);
    }

    /// <summary>In the sample an armada of three has won, and the player's own ship was lost.</summary>
    [Fact]
    public void AnArmadasReportTellsWhoCameThroughAndTheWreckOfAGiantLooksLikeOne()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        _bench.LeaveFor(SectionID.Combat_Report, ScreenSample.Of(nameof(BattleReportViewController))!);
        _bench.StepUntil(() => _bench.Shows("notes/ships"));
        _bench.Pass(1);
        Assert.Equal("2 of 3 ships survived", _bench.TextOf("notes/ships"));
        Assert.Equal((false, true), (_bench.Shows("player/destroyed"), _bench.Shows("target/destroyed")));
        Assert.Equal(("Waylayer", "Giant"), (_bench.TextOf("target/name"), _bench.TextOf("target/facts/ship")));
        Assert.True(_bench.Shows("player/facts/lost"));
        _bench.Click("player/heading/leaves/next");
        _bench.StepUntil(() => !_bench.Shows("player/facts/lost"));
        _bench.Click("orders/details");
        _bench.StepUntil(() => _bench.Shows("targetDetails/who/ship"));
        Assert.Equal("Giant", _bench.TextOf("targetDetails/who/ship"));

        _bench.StepUntil(static () => Scenes.FindAll<GiantWounds>(includeInactive: false).Any(static wounds => wounds.SceneObject.Find("stump")!.ActiveInHierarchy));
        Assert.Single(Scenes.FindAll<TornPart>(includeInactive: false));
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => !SectionID.Combat_Report.IsCurrent && Scenes.FindAll<TornPart>(includeInactive: false).Count == 0);
    }

    /// <summary>Whoever looks for a moment only sees who has lost.</summary>
    [Fact]
    public void AShipThatWasLostBurnsBeforeItIsFullyDrawn()
    {
        _bench.ArriveAtHome();
        _bench.Control("skirmish 1");
        OpenInbox(1);
        _bench.Click(((RectTransform)Rows().First().SceneObject.Find("row/open")!.Transform).ScreenRect.Center);
        _bench.StepUntil(static () => SectionID.Combat_Report.IsCurrent && Scenes.FindAll<FullScreenSpawner>().Count == 2);
        _bench.StepUntil(static () => Scenes.FindAll<ShipFxHandle>().Exists(static ship => ship.SceneObject.Find("VFXHolder/fire") is { ActiveInHierarchy: true } fire && fire.Transform.Children.Count > 0), 2);
    }

    /// <summary>In the sample a ship rises from its first level to the second.</summary>
    [Fact]
    public void TheReportTellsOfANewLevel()
    {
        ShowSample();
        Assert.False(_bench.Shows("experience/reached"));
        _bench.StepUntil(() => _bench.Shows("experience/reached") && _bench.TextOf("experience/reached") == "Level 2 reached", 6);
    }

    [Theory]
    [InlineData(1, 0, 3, 0.02f, 360)]
    [InlineData(14, 0.99847f, 15, 1, 60)]
    public void AReportAndItsFileTellOfAllThatAShipHasLearned(int before, float held, int after, float left, int gain)
    {
        BattleTargetData report = null!;
        ShowSample(sample =>
        {
            var (fleet, side) = (sample.MyPlayerFleet!, sample.BattleResultData!.PlayerFleetData);
            (side.InitialShipLevels, side.InitialShipLevelPercentages, side.FinalShipLevels, side.FinalShipLevelPercentages) = ([before], [held], [after], [left]);
            fleet.BattleFleetData = new BattleFleet(side, [0], fleet.BattleFleetData!.DeployedFleetData!, null, null, false, true);
            sample.SetSelectedPlayerFleetIndex(Array.IndexOf(sample.PlayerFleets, fleet));
            report = sample;
        });
        _bench.Pass(1);
        Assert.Equal($"+{gain}", _bench.TextOf("experience/gain"));
        Assert.Equal(15, report.MyPlayerFleet!.StatComparison.GetStat(StatType.Level).MaxValue);

        var file = Path.Combine(AppInfo.DataFolder, "fight.csv");
        BattleResultsManager.Instance.ExportBattleReportToCSVFile(report, null, file);
        _bench.StepUntil(() => File.Exists(file));
        Assert.Equal($"{gain}", File.ReadAllLines(file)[1].Split('\t')[6]);
    }

    [Fact]
    public void WhoNoLongerWaitsForAReportIsNotLedIntoIt()
    {
        _bench.ArriveAtHome();
        _bench.Control("skirmish 1");
        OpenInbox(1);
        _bench.Control("delay journals/get 5");
        _bench.Click(((RectTransform)Rows().First().SceneObject.Find("row/open")!.Transform).ScreenRect.Center);
        _bench.StepUntil(static () => ScreenManager.IsBlocked);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => !ScreenManager.IsBlocked, 1);
        _bench.PassWithout(static () => Hub.SectionManager.CurrentSection != SectionID.Inbox_Main, 8);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    [Fact]
    public void WhoOpensAnotherReportMeanwhileIsLedIntoThatOne()
    {
        _bench.ArriveAtHome();
        _bench.Control("skirmish 2");
        OpenInbox(2);
        _bench.Control("delay journals/get 5");
        var wanted = 0L;
        foreach (var row in Rows().ToList())
        {
            _bench.Click(((RectTransform)row.SceneObject.Find("row/open")!.Transform).ScreenRect.Center);
            _bench.StepUntil(static () => ScreenManager.IsBlocked);
            if (wanted == 0)
            {
                _bench.Press(Key.Escape);
                _bench.Pass(1);
            }

            wanted = row.Context.ID;
        }

        _bench.Await(SectionID.Combat_Report);
        Assert.Equal(wanted, Scenes.FindAll<BattleReportViewController>().Single().CanvasContext.ID);
    }

    [Fact]
    public void EscapeLeavesOnlyTheQuestionForAFileAndEnterAnswersIt()
    {
        _bench.ArriveAtHome();
        _bench.Control("skirmish 1");
        OpenInbox(1);
        Open(Rows().First());
        Ask();
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => !_bench.Shows("box/confirm"));
        _bench.Pass(1);
        Assert.Equal(SectionID.Combat_Report, Hub.SectionManager.CurrentSection);

        Ask();
        _bench.Press(Key.Enter);
        string[] files = [];
        _bench.StepUntil(() => (files = Directory.GetFiles(AppInfo.DataFolder, "*.csv")).Length > 0);
        _bench.StepUntil(() => _bench.Texts.Contains($"You’ll find it here: {files[0]}"));

        void Ask()
        {
            _bench.Click("orders/export");
            _bench.StepUntil(() => _bench.Shows("box/confirm"));
            _bench.Pass(0.5f);
        }
    }

    /// <summary>The server keeps 50, and lets go of the oldest for each that comes.</summary>
    [Fact]
    public void WhoReadsNoneIsToldOfNoMoreReportsThanThereAre()
    {
        _bench.ArriveAtHome();
        _bench.Control("skirmish 50");
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.InboxBattleReports) == 50);
        var newest = Newest();
        _bench.Control("skirmish 1 now");
        _bench.StepUntil(() => Newest() != newest);
        _bench.Pass(1);
        Assert.Equal((50, 50), (OrvexApp.Service<BattleResultService>().GetBattleReportHeaders().Count, Hub.PipManager.GetPipCount(PipType.InboxBattleReports)));

        static long Newest() => OrvexApp.Service<BattleResultService>().GetBattleReportHeaders().Max(static report => report.ID);
    }

    /// <summary>Whoever tries crews sees what each would bring home.</summary>
    [Fact]
    public void ATargetPromisesWhatThisCrewWouldFindInItsWreck()
    {
        const long sarraf = 2061400455;
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7 3 15");
        _bench.Control("give officer sarraf");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { HasShip: true }, ..]);
        var (server, fleet) = (_bench.Server, FleetsManager.Instance.GetAllPlayerFleets()[1]);
        server.Get<Database>().InTransaction(() => server.Get<Roster>().Seat(server.Get<AccountBook>().People().Single(), fleet.ID, [sarraf]));
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        fleet = FleetsManager.Instance.GetAllPlayerFleets()[1];
        FleetsManager.Instance.SelectPlayerFleet(fleet);
        var hostile = DeploymentManager.Instance.GetMarauder(-1, -1)!;
        _bench.BringIntoView(POI.GetOfType(hostile.ID, InteractableType.Fleet)!);
        _bench.Tap(POI.GetOfType(hostile.ID, InteractableType.Fleet)!);
        _bench.StepUntil(() => _bench.Shows("orders/engage") && _bench.Find("orders/engage").GetComponent<SemaphoreButtonListener>()!.Interactable);
        var promised = Tell(OrvexApp.Service<ScanningService>().TargetDataCache.Rewards!);
        _bench.Click("orders/engage");
        _bench.StepUntil(static () => OrvexApp.Service<BattleResultService>().GetBattleReportHeaders().Count == 1, 200);
        OpenInbox(1);
        Open(Rows().Single());
        Assert.Equal(promised, Tell(Scenes.FindAll<BattleReportViewController>().Single().CanvasContext.Rewards!));

        static string Tell(IEnumerable<ResourceData> loot) => string.Join(", ", loot.Select(static thing => $"{thing.ID}: {thing.Amount}").Order());
    }

    private void WeakenTheStation()
    {
        var (server, ships) = (_bench.Server, _bench.Server.Get<Ships>());
        server.Get<Database>().InTransaction(() => ships.In(server.Get<StationDefences>().GunsOf(server.Get<AccountBook>().People().Single()))
            .ForEach(gun => ships.Store(gun with { Damage = server.Get<ShipSpecs>().Of(gun).Hull - 1 })));
    }

    /// <summary>Waits for the end of a fight, and follows the news of it to the report.</summary>
    private void OpenTheNews()
    {
        _bench.StepUntil(static () => Scenes.FindAll<BattleResultToastWidget>().Any(static news => news.Context != null), 600);
        _bench.Pass(0.5f);
        _bench.Click("banner/body");
        _bench.Await(SectionID.Combat_Report);
    }

    private void ShowSample(Action<BattleTargetData>? change = null)
    {
        _bench.ArriveAtHome();
        var template = _bench.LoadAll("screens").Single(static screen => screen.Name == nameof(BattleReportViewController));
        var report = (BattleTargetData)ScreenSample.Of(template.Name)!;
        change?.Invoke(report);
        ScreenManager.Show(template, report, UIPriority.Dialog, false, 0, UIFrame.Main);
    }

    /// <summary>The other player sits down at the game.</summary>
    private void Exchange(string leaves, string comes)
    {
        _bench.Restart("MasterScene", folder =>
        {
            Directory.Move(Path.Combine(folder, "client"), Path.Combine(folder, leaves));
            if (Directory.Exists(Path.Combine(folder, comes)))
            {
                Directory.Move(Path.Combine(folder, comes), Path.Combine(folder, "client"));
            }
        });
        _bench.ArriveAtHome();
    }

    private void OpenInbox(int reports)
    {
        _bench.StepUntil(() => OrvexApp.Service<BattleResultService>().GetBattleReportHeaders().Count == reports);
        _bench.LeaveFor(SectionID.Inbox_Main);
        _bench.StepUntil(() => _bench.Shows("combat/orders/all"));
        _bench.Pass(1);
    }

    private void Open(BattleReportRowWidget row)
    {
        _bench.Click(((RectTransform)row.SceneObject.Find("row/open")!.Transform).ScreenRect.Center);
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Combat_Report && _bench.Shows("top/outcome"));
        _bench.Pass(1);
    }

    /// <summary>What the list and the report itself say of each battle.</summary>
    private Dictionary<long, (string, string)> ReadAll()
    {
        OpenInbox(2);
        var found = new Dictionary<long, (string, string)>();
        foreach (var id in Rows().Select(row => row.Context.ID).ToList())
        {
            var row = Rows().Single(row => row.Context.ID == id);
            var inList = row.SceneObject.Find("row/outcome")!.GetComponentInChildren<Vantro.Engine.Ui.Label>()!.Layout.Text;
            Open(row);
            found.Add(id, (inList, _bench.TextOf("top/outcome")));
            _bench.Click("header/back");
            _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Inbox_Main && _bench.Shows("combat/orders/all"));
            _bench.Pass(1);
        }

        return found;
    }

    private static IEnumerable<BattleReportRowWidget> Rows() => Scenes.FindAll<BattleReportRowWidget>().Where(row => row.Context != null);
}
