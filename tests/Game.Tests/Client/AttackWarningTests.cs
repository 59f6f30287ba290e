using System;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.ShipConstruction;
using Vantro.Orvex.Starbase;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;
using Ships = Orvex.LocalServer.Fleets.Ships;
using Told = Orvex.LocalServer.Messages.GameServer;

namespace Orvex.Game.Tests.Client;

/// <summary>Somebody is on the way to attack the player.</summary>
[Collection("one client")]
public sealed class AttackWarningTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public AttackWarningTests()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        _bench.Pass(1);
    }

    private static FleetPlayerData Fleet => FleetsManager.Instance.GetSelectedFleetData()!;

    public void Dispose() => _bench.Dispose();

    /// <summary>Also whoever was past these levels before anybody told. What was read isn't said again.</summary>
    [Fact]
    public void WhoCanBeAttackedReadsWhatOthersMayDo()
    {
        StarbaseManager.ExplainsAttacks = true;
        _bench.Restart("MasterScene");
        foreach (var words in new[] { "You’ve reached level 10: other commanders can now attack your ships while they mine.", "You’ve reached level 12: other commanders can now attack your ships in space." })
        {
            _bench.StepUntil(() => _bench.Texts.Contains(words));
            _bench.Pass(1);
            _bench.Click("answers/blue");
        }

        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("You’ve reached level 15: other commanders can now attack your station.", StringComparison.Ordinal)));

        // Nobody has turned its pages.
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.SlideShowDialog);
    }

    /// <summary>It would lead away from what somebody has sent, and nothing leads back there; and it would lie over the film of a new ship.</summary>
    [Theory]
    [InlineData(SectionID.Interstitial)]
    [InlineData(SectionID.ShipConstruction_Reveal)]
    public void WhoLooksAtSomethingHearsAfterwardsWhatOthersMayDo(SectionID shown)
    {
        if (shown == SectionID.Interstitial)
            _bench.Control("message 101");
        else
            shown.Enter(new ShipConstructionDetailsInventoryItem(Hub.ShipConstructionManager.GetAllHullBlueprints(true, true, true)[0]));
        _bench.Await(shown);
        StarbaseManager.ExplainsAttacks = true;
        _bench.Control("give level 21");
        _bench.PassWithout(() => MessageBox.IsMessageBoxVisible || Hub.SectionManager.CurrentSection != shown, 5);
        SectionManager.GoBack();
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
    }

    [Fact]
    public void AnAttackOnTheStationIsToldInAnySectionAndLeadsToTheAttacker()
    {
        _bench.Go(SectionID.Inbox_Main);
        var attacker = _bench.Control("raid station").Split(" reaches ")[0];
        _bench.StepUntil(() => _bench.Shows("warning/words/who"));
        Assert.StartsWith(attacker, _bench.TextOf("warning/words/who"));
        _bench.Pass(0.5f);
        _bench.Click("warning");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Navigation_System);
        _bench.StepUntil(() => _bench.Shows("shield/alarm") && !_bench.Shows("warning/words/who"));
    }

    [Fact]
    public void AnAttackThatWasAnnouncedIsNotAnnouncedAgainAfterALostSession()
    {
        _bench.Control("raid station");
        _bench.StepUntil(() => _bench.Shows("warning/words/who"));
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.App.SessionCount == 1);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Shows("shield/alarm"));
        _bench.PassWithout(() => _bench.Shows("warning/words/who"), 3);
    }

    [Fact]
    public void WhoPressesTheAlarmDuringTheFightSeesItFromCloseBy()
    {
        _bench.Control("raid station");
        _bench.StepUntil(static () => OrvexApp.Service<StarbaseService>().GetLocalUserStarbase() is { State: StarbaseState.BATTLING }, 600);
        Assert.True(Assert.Single(Scenes.FindAll<StationSiege>()).SceneObject.Find("fight")!.ActiveSelf);
        _bench.Pass(1);
        _bench.Click("station/shield");
        _bench.Await(SectionID.Navigation_System);
        _bench.StepUntil(static () => MapView.Zoom.OrNull() is { Distance: < 110 } zoom && Siege(zoom) is { X: > 0.35f and < 0.65f, Y: > 0.35f and < 0.65f }, 4);

        static Vector3? Siege(NavigationZoom zoom) => Scenes.FindAll<NavigationBattleEntity>().Find(static fight => fight.IsSiegeOfOurs) is { } fight
            ? zoom.SceneCamera.WorldToViewport(fight.Opponent!.Position) : null;
    }

    /// <summary>Although each reply names the attack until it is over.</summary>
    [Fact]
    public void AFleetInItsDockTellsOfAnAttackOnce()
    {
        var told = 0;
        Fleet.OnNotificationAdded += () => told++;
        _bench.Control("raid station");
        _bench.StepUntil(() => told > 0 && _bench.Texts.Contains("Under attack"), 5);
        _bench.Control("give resource 2 1");
        _bench.Pass(2);
        Assert.Equal(1, told);
    }

    [Fact]
    public void TwoAttacksAtOnceAreToldOneAfterTheOther()
    {
        _bench.Control("raid station");
        _bench.Control("raid station");
        _bench.StepUntil(() => _bench.Shows("warning/words/who"));
        _bench.StepUntil(() => !_bench.Shows("warning/words/who"));
        _bench.StepUntil(() => _bench.Shows("warning/words/who"), 3);
    }

    /// <summary>The server mends nothing then, and refused what the player had just bought materials for.</summary>
    [Fact]
    public void NothingIsSoldForARepairWhileTheStationIsUnderAttack()
    {
        var fleet = Fleet;
        _bench.Control("raid station");
        _bench.StepUntil(static () => OrvexApp.Service<StarbaseService>().GetLocalUserStarbase() is { State: StarbaseState.BATTLING }, 600);
        var (server, player) = (_bench.Server, _bench.Server.Get<AccountBook>().People().Single());
        server.Get<Database>().InTransaction(() =>
            server.Get<ResourceStock>().Pay(player, server.Get<ResourceStock>().Of(player).Where(static owned => owned.Key == 2).ToDictionary()));
        _bench.Control("give damage 1");
        _bench.StepUntil(() => fleet.IsDestroyed && ShopPlay.Owned(2) == 0);
        FleetsManager.Instance.RequestAction(fleet, ActionType.Repair, 0, ActionBehaviour.Default, null);
        _bench.StepUntil(() => _bench.Texts.Contains("Your station is under attack."), 3);
        Assert.DoesNotContain("Buy what is missing?", _bench.Texts);

        _bench.Go(SectionID.ShipManagement_Details, fleet);
        _bench.StepUntil(() => _bench.Shows("facts/repair/orders"));
        Assert.Equal("Your station is under attack.", _bench.TextOf("facts/repair/message"));
        Assert.All(Offers(), static button => Assert.False(button.Interactable));
        _bench.Control("clock 3600");
        _bench.StepUntil(() => Array.TrueForAll(Offers(), static button => button.Interactable), 5);

        Button[] Offers() => [.. new[] { "action", "instant" }.Select(order => _bench.Find("facts/repair/orders/" + order).GetComponent<Button>()!)];
    }

    [Fact]
    public void AStationThatLostIsRepairedAtOnceForItsPrice()
    {
        OpenRepairOfALostStation();
        _bench.Pass(0.5f);
        _bench.Click("box/now");
        var purse = ShopPlay.Owned(ShopPlay.Lumerac);
        _bench.AgreeToSpend();
        _bench.StepUntil(() => !_bench.Shows("station/repair/words") && ShopPlay.Owned(ShopPlay.Lumerac) < purse);
    }

    [Fact]
    public void TheDialogOfARepairGoesWithIt()
    {
        OpenRepairOfALostStation();
        _bench.StepUntil(static () => !IsWrecked(), 900);
        _bench.Pass(1);
        Assert.Empty(Scenes.FindAll<StationRepairViewController>());
    }

    private void OpenRepairOfALostStation()
    {
        // The fleet would help, and raiders may lose even so: then others come.
        _bench.Control("send 1001");
        for (var minutes = 0; !IsWrecked(); minutes++)
        {
            Assert.True(minutes < 40, "No raid was won.");
            if (minutes % 8 == 0)
            {
                _bench.Control("raid station");
            }

            // The station's repair is short, and has to last until the player has looked at it.
            for (var seconds = 0; seconds < 60 && !IsWrecked(); seconds += 5)
            {
                _bench.Pass(5);
            }
        }

        _bench.StepUntil(() => _bench.Shows("station/repair/words") && _bench.Texts.Contains("Station repair"), 5);
        _bench.Click("station/repair");
        _bench.StepUntil(() => _bench.Shows("box/now"));
    }

    private static bool IsWrecked() => Hub.JobsManager.GetJobs(JobType.StarbaseRepair, false).Count > 0;

    [Fact]
    public void AnAttackOnAFleetIsToldWithTheAttackersNameAndSoIsItsLoss()
    {
        _bench.Control("send 1001");
        _bench.Pass(3);
        Assert.Contains("reaches", _bench.Control("raid fleet"));
        _bench.StepUntil(static () => Scenes.FindAll<IncomingAttackToastWidget>().Any(static news => news.Context != null));
        Assert.DoesNotContain("Unknown", _bench.TextOf("banner/body/words/news/detail"));
        _bench.StepUntil(() => _bench.Shows("words/time"));
        Assert.Matches("^[0-9]+ (min|s)", _bench.TextOf("words/time/time"));

        _bench.StepUntil(static () => Scenes.FindAll<BattleResultToastWidget>().Any(static news => news.Context is Toast { State: ToastState.Defeat }), 400);
        _bench.Pass(0.5f);
        Assert.DoesNotContain("Brought home", _bench.Texts);
        _bench.Click("banner/body");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Combat_Report);
    }

    /// <summary>Nobody hears of the end of a fight from the fleet that is gone.</summary>
    [Fact]
    public void TheMusicOfThePlaceComesBackAfterADefeat()
    {
        _bench.Control("send 1001");
        _bench.Pass(3);
        _bench.OpenMap(new NodeAddress(1001));
        _bench.Pass(2);
        var before = Music();
        _bench.Control("raid fleet");
        _bench.StepUntil(static () => Music() == "Fight", 400);
        _bench.StepUntil(static () => Scenes.FindAll<BattleResultToastWidget>().Any(static news => news.Context is Toast { State: ToastState.Defeat }), 60);
        _bench.Pass(2);
        Assert.Equal(before, Music());

        static string Music() => ((AudioSwitch)AudioManager.Instance!.Find("Places")!).Current;
    }

    [Fact]
    public void TheWarningStaysUntilTheAttackerArrivesAndMakesWayForOtherNews()
    {
        const float LongerThanOtherNews = 12;
        _bench.Control("send 1001");
        _bench.Pass(3);
        Assert.Contains("reaches", _bench.Control("raid fleet"));
        _bench.StepUntil(IsSeen);
        _bench.Pass(LongerThanOtherNews);
        Assert.True(IsSeen());
        Assert.Equal(FleetState.IdleInSpace, Fleet.CurrentState);

        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common") });
        _bench.StepUntil(static () => !IsSeen());
        _bench.StepUntil(IsSeen, LongerThanOtherNews);
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Battling, 400);
        _bench.StepUntil(static () => !IsSeen(), 3);

        static bool IsSeen() => Scenes.FindAll<IncomingAttackToastWidget>().Any(static news => news.Context != null);
    }

    /// <summary>A mine ends the cloak, and nobody said that the attacker finds the ship after all.</summary>
    [Fact]
    public void WhoNoLongerHidesFromAnAttackerIsWarnedAgain()
    {
        _bench.Control("send 1001");
        _bench.Pass(3);
        Assert.Contains("reaches", _bench.Control("raid fleet"));
        _bench.StepUntil(IsSeen);
        var server = _bench.Server;
        _bench.ActElsewhere(_ => server.Get<StatusEffects>().Put(Fleet.ID, Told.StatusEffectType.Cloaked, server.Get<Orvex.LocalServer.ServerClock>().Now.AddMinutes(20)));
        _bench.StepUntil(static () => !IsSeen(), 10);
        _bench.ActElsewhere(player =>
        {
            var mine = server.Get<DockingPoints>().FreeMinesIn(player.Instance, server.Get<StarMap>().Find(1001)!).First(static mine => mine.Grade <= 1);
            server.Get<FleetOrders>().Send(player, Fleet.ID, [], 1001, default, Told.TargetAction.Dock, mine.Id.ToString(CultureInfo.InvariantCulture));
        });
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Mining, 120);
        _bench.StepUntil(IsSeen, 5);
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Battling, 400);

        static bool IsSeen() => Scenes.FindAll<IncomingAttackToastWidget>().Any(static news => news.Context != null);
    }

    /// <summary>It was read until the attack would have come.</summary>
    [Fact]
    public void TheWarningEndsWhenAStarDestroysTheAttacker()
    {
        _bench.Control("send 1001");
        _bench.Pass(3);
        Assert.Contains("reaches", _bench.Control("raid fleet"));
        _bench.StepUntil(IsSeen);
        var server = _bench.Server;
        var (fleets, ships, hazards) = (server.Get<DeployedFleets>(), server.Get<Ships>(), server.Get<Hazards>());
        var attack = NotificationManager.Instance.GetNotifications(NotificationProducerType.IncomingFleet).Single();
        server.Get<Database>().InTransaction(() =>
        {
            var attacker = fleets.Find(attack.IncomingFleetParams.QuickScanResult.TargetFleetId)!;
            attacker.System = server.Get<StarMap>().Systems.First(star => hazards.DamageAt(star.Id) > 0).Id;
            fleets.Save(attacker);
            ships.In(attacker.Id).ForEach(ship => ships.Store(ship with { Damage = ships.HullOf(ship) - 1 }));
            server.Get<HazardHurts>().FallDue(attacker.Id, server.Get<Orvex.LocalServer.ServerClock>().Now);
            Assert.Null(fleets.Find(attacker.Id));
        });
        _bench.StepUntil(static () => !IsSeen(), 10);

        static bool IsSeen() => Scenes.FindAll<IncomingAttackToastWidget>().Any(static news => news.Context != null);
    }

    /// <summary>The attacker may arrive right after it is told of.</summary>
    [Fact]
    public void AWarningCanBeReadAlsoWhenItsDangerIsSoonOver()
    {
        var isOver = false;
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common"), Lasts = () => !isOver });
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_cancel_caps", "shared_common") });
        // News of the new level may come first.
        _bench.StepUntil(() => Says("No answer"));
        isOver = true;
        _bench.Pass(3);
        Assert.True(Says("No answer"));
        _bench.StepUntil(() => Says("CANCEL"), 4);

        bool Says(string words) => _bench.Shows("banner/body") && _bench.Find("banner/body").GetComponentsInChildren<Label>().Any(label => label.Layout.Text == words);
    }

    [Fact]
    public void AFactionsWarshipIsToldByItsNameAndLeadsToItsTarget()
    {
        // Where its faction wants no strangers.
        const long Heart = 1008;
        NavigationSectionManager.ChangeNavigationSection(NodeAddress.GalaxyAddress, null, false, false, null);
        _bench.Await(SectionID.Navigation_Galaxy);
        var arrival = DateTime.Parse(_bench.Control($"send {Heart}").Split("there at ")[1], CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.StepUntil(() => DeploymentManager.Instance.GetDeployedFleet(fleet.ID)?.ActiveCourse != null);

        // The player hears nothing of the way, only that the fleet is there.
        _bench.Control($"clock {(int)(arrival - DateTimeUtils.UtcNow).TotalSeconds - 2}");
        _bench.StepUntil(() => DeploymentManager.Instance.GetDeployedFleet(fleet.ID)!.ActiveCourse == null);
        Assert.True(OrvexApp.Service<GameWorldService>().TryGetGalaxyNode(Heart, out var star));
        Assert.Equal(star.GalaxyPosition, DeploymentManager.Instance.GetDeployedFleet(fleet.ID)!.GalaxyPosition);
        _bench.StepUntil(() => _bench.Texts.Contains("Karsk Dominion: leave our space!"));
        Assert.Contains("If Fleet 1 stays, warships will come for it.", _bench.Texts);

        Assert.Contains("a warship comes", _bench.Control("raid patrol"));
        _bench.StepUntil(static () => Scenes.FindAll<IncomingAttackToastWidget>().Any(static news => news.Context is Toast { State: ToastState.IncomingAttackFaction }));
        Assert.Contains("Karsk Warden", _bench.TextOf("banner/body/words/news/detail"));
        _bench.Pass(0.5f);
        _bench.Click("banner/body");
        _bench.StepUntil(() => Vector3.Distance(NavigationSectionManager.Instance.NavigationTransitionAnimator.CurrentPosition, star.GalaxyPosition) < 1);

        // From close by one sees whose it is.
        NavigationSectionManager.ChangeNavigationSection(new NodeAddress(Heart), Vector3.Zero, false, false, null);
        _bench.Await(SectionID.Navigation_System);
        _bench.StepUntil(static () => Warship() != null);
        NavigationSectionManager.Instance.NavigationManager.NavigationInteractionUIViewController!.SelectPOI(Warship()!);
        _bench.StepUntil(() => _bench.Shows("title/faction"));
        Assert.Equal("Karsk Dominion", _bench.TextOf("title/faction"));

        // Red light for little hull lies on the hull.
        _bench.StepUntil(() => _bench.Shows("health/hullBar") && Area("health/hullBar").Min.Y > Area("health/shieldBar").Max.Y);
        Assert.True(Area("health/alarm").Contains(Area("health/hullBar").Center));
        Assert.False(Area("health/alarm").Contains(Area("health/shieldBar").Center));

        Rect Area(string path) => ((RectTransform)_bench.Find("PreScanTargetWidget").Find(path)!.Transform).ScreenRect;
        static POI? Warship() => DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).Where(static other => other.LatestQuickScanData?.Faction != null)
            .Select(static other => POI.GetOfType(other.ID, InteractableType.Fleet)).FirstOrDefault(static point => point != null);
    }

    [Fact]
    public void AFleetThatIsStoppedOnItsWaySaysWhy()
    {
        Tell(new Told.Notification
        {
            ProducerType = Told.NotificationProducerType.Course,
            CourseParams = new Told.Notification.Types.CourseParams
            {
                FleetId = FleetsManager.Instance.GetAllPlayerFleets()[0].ID,
                CourseNotificationType = Told.NotificationCourseType.CancelCourseBattle
            }
        });
        _bench.StepUntil(() => _bench.Texts.Contains("Fleet 1 is under attack and stops."));
        _bench.StepUntil(() => _bench.Texts.Contains("Flight ended"));
    }

    [Fact]
    public void AFleetThatComesTooLateSaysWhy()
    {
        Tell(new Told.Notification
        {
            ProducerType = Told.NotificationProducerType.TargetLost,
            TargetLostParams = new Told.Notification.Types.TargetLostParams { TargetLostReason = Told.FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetDespawned }
        });
        _bench.StepUntil(() => _bench.Texts.Contains("Your target is gone"));
    }

    [Fact]
    public void AFleetThatAnotherPlayerDisruptsSaysWhoDidIt()
    {
        var neighbour = _bench.Server.Get<AccountBook>().All().First(static player => player.IsPlayedByServer);
        Tell(new Told.Notification
        {
            ProducerType = Told.NotificationProducerType.ShipAbility,
            ShipAbilityParams = new Told.Notification.Types.ShipAbilityParams
            {
                UserId = neighbour.Id, TargetFleetId = FleetsManager.Instance.GetAllPlayerFleets()[0].ID, Duration = 180,
                AbilityType = Told.NotificationShipAbilityType.NotificationShipAbilityShipDebuffed
            }
        });
        _bench.StepUntil(() => _bench.Texts.Any(text => text.StartsWith($"{neighbour.Name} disrupts Fleet 1: no warp for 3", StringComparison.Ordinal)));
    }

    private void Tell(Told.Notification notice)
    {
        var player = Assert.Single(_bench.Server.Get<AccountBook>().People()).Id;
        _bench.Server.Get<Database>().InTransaction(() => _bench.Server.Get<Orvex.LocalServer.Notifications.Notices>().Tell(player, notice));
    }
}
