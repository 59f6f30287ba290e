using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Client.VFX;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Notifications;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class FleetBarTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void TheChosenFleetOpensItsPanelAndLeadsToItsPlace()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        var item = Assert.Single(Scenes.FindAll<FleetBarItem>(), static item => item.Context != null);
        Assert.Equal(FleetsManager.Instance.GetSelectedFleetID(), item.Context.ID);

        _bench.Click(item);
        _bench.Pass(1);
        Assert.Equal(PanelState.Expanded, Hub.HudManager.GetPanelState(HUDElements.FleetBar));

        // Parts and seats added up would be a number of nothing that has a name.
        foreach (var resource in new[] { 2, 5, 6 })
            _bench.Control($"give resource {resource} 5000");
        _bench.StepUntil(() => FleetsManager.Instance.ShipAvailableUpgradeCount(item.Context) > 1 && _bench.Shows("manage/more/words"));
        Assert.Equal("!", _bench.TextOf("manage/more"));

        _bench.Click("locate/main");
        _bench.Await(SectionID.Navigation_System);
        _bench.Pass(1);
        Assert.Contains("Fleet 1", _bench.Texts.ToList());
    }

    /// <summary>It had a mark that led to a page on which nobody could be seated.</summary>
    [Fact]
    public void EmptySeatsAreToldOfOnlyWhereTheyCanBeFilled()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context != null));
        _bench.StepUntil(() => Marks() > 0);
        _bench.Control("send 1001");
        _bench.StepUntil(static () => FleetsManager.Instance.GetSelectedFleetData()!.CurrentState == FleetState.IdleInSpace, 200);
        _bench.Pass(1);
        Assert.Equal(0, Marks());

        long Marks() => _bench.Find("orders/manage/more").GetComponent<NotificationPipWidget>()!.Count;
    }

    [Fact]
    public void AnAbilityTellsWhatItDoesWhileTheFleetIsDocked()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context != null));
        _bench.StepUntil(() => _bench.Shows("orders/manage"));
        _bench.Pass(1);
        Assert.False(_bench.Shows("abilities/first"), "There is nobody to aim at.");

        _bench.OpenMapAtHome();
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context != null));
        _bench.StepUntil(() => _bench.Shows("abilities/first"));
        var tip = Scenes.FindAll<TooltipTrigger>().Single(static trigger => trigger.Header?.Identifier == "asa_disabled_tooltip_title" && trigger.IsActiveAndEnabled);
        Assert.Matches("has to be in space.*Finds out where another player", LocaleUtilities.Localize(tip.Description!, false, false));
    }

    /// <summary>Order by order and an ability in one line, it lost both edges.</summary>
    [Fact]
    public void ThePanelOfAFlyingShipFitsAnUprightWindow()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(item => item.Context == fleet));
        _bench.Control("send 1101");
        _bench.StepUntil(() => fleet.ActiveCourse != null, 20);
        _bench.Pass(2);
        try
        {
            Screen.SetSize(1080, 1920);
            _bench.Pass(1);
            var panel = ((RectTransform)_bench.Find("panel/orders").Transform.Parent!).ScreenRect;
            Assert.True(panel.Min.X >= 0 && panel.Max.X <= 1080, $"{panel}");
        }
        finally
        {
            Screen.SetSize(1920, 1080);
        }
    }

    /// <summary>One went, and the next ones jumped under the hand that was about to press them.</summary>
    [Fact]
    public void TheOrdersStayInTheirPlacesWhenAFightBegins()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        var fleet = SendTo(MapPlay.Home);
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(item => item.Context == fleet));
        _bench.Pass(1);
        var before = Places();
        Fight(fleet, static ship => ship);
        _bench.StepUntil(() => fleet.CurrentState == FleetState.Battling);
        _bench.Pass(1);
        Assert.Equal(before, Places());

        // It says why the ship can't be managed, as it does at a mine.
        var reason = _bench.Find("orders/unmanaged").GetComponent<OffReason>()!;
        Assert.True(reason.Explains);
        Assert.StartsWith("You can only change a ship in dock", reason.Description == null ? "" : LocaleUtilities.Localize(reason.Description, false, false));

        float[] Places() => [.. new[] { "locate", "recall", "hail" }.Select(order => MathF.Round(((RectTransform)_bench.Find($"orders/{order}").Transform).ScreenRect.Center.X))];
    }

    /// <summary>A press there would send the chosen fleet to what lies behind.</summary>
    [Fact]
    public void BetweenTwoFleetsNoPressReachesTheMap()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        var item = Scenes.FindAll<FleetBarItem>().Single(static item => item.Context != null);
        var place = ((RectTransform)item.Transform).ScreenRect;
        var beside = place.Center with { X = place.Max.X + 3 * place.Width / 216 };
        Assert.Contains(EventSystem.Current!.CachedRaycast(beside), hit => hit.Object.GetComponentInParent<FleetBarItem>(true) == item);
    }

    /// <summary>The second half of a double click takes back none of the first.</summary>
    [Fact]
    public void ADoubleClickOnASwitchLeavesItOn()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        var fleet = SendTo(MapPlay.Home);
        _bench.ClickTwice(((RectTransform)Scenes.FindAll<FleetBarItem>().Single(static item => item.Context != null).Transform).ScreenRect.Center);
        ClickTwice("abilities/first");
        Assert.Contains("Tap another player’s ship to learn where their station is.", _bench.Texts);

        _bench.OpenMap(NodeAddress.GalaxyAddress);
        ClickTwice("tools/views");
        Assert.True(_bench.Shows("tools/modes"));

        void ClickTwice(string button)
        {
            _bench.StepUntil(() => _bench.Shows(button) && PlayBench.TakesClicks(_bench.Find(button)));
            _bench.ClickTwice(button);
            _bench.Pass(1);
        }
    }

    /// <summary>What a ship has learned is no whole number: two readings of it differ in the last digit.</summary>
    [Fact]
    public void AFleetThatHasLearnedNothingTellsOfNoExperience()
    {
        _bench.ArriveAtHome();
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        foreach (var experience in new[] { 37, 41, 53 })
        {
            var ships = _bench.Server.Get<Ships>();
            _bench.Server.Get<Database>().InTransaction(() => ships.In(fleet.ID).ForEach(ship => ships.Store(ship with { Experience = experience })));
            _bench.Control("give resource 2 1");
            _bench.Pass(2);
            foreach (var target in new[] { 1101, 1001 })
            {
                _bench.Control($"send {target}");
                _bench.StepUntil(() => fleet.CurrentState == FleetState.Warping, 60);
                _bench.StepUntil(() => fleet.CurrentState == FleetState.IdleInSpace || _bench.Texts.Contains("+0 experience"), 200);
                Assert.DoesNotContain("+0 experience", _bench.Texts);
            }
        }
    }

    /// <summary>The fleet took the experience of the new level for that of the old one.</summary>
    [Fact]
    public void AFightThatBringsANewLevelIsToldWithAllItsExperience()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        var fleet = SendTo(MapPlay.Home);
        Fight(fleet, static ship => ship with { Experience = 60 });
        _bench.StepUntil(() => fleet.CurrentState == FleetState.Battling);

        // So that the news wait for the test.
        foreach (var widget in Scenes.FindAll<FleetStateWidget>())
            widget.ReleaseDataContext();
        while (fleet.PopNotification() != null)
        {
        }

        _bench.StepUntil(() => fleet.CurrentState != FleetState.Battling);
        Assert.Equal((FleetNotificationType.XPGained, 60), (fleet.PeekNotification()?.Type, fleet.PopNotification()?.Number));
        Assert.Equal((FleetNotificationType.LevelUp, 1), (fleet.PeekNotification()?.Type, fleet.PopNotification()?.Number));
    }

    [Fact]
    public void WhoIsDestroyedBringsNothingHome()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        var (server, fleet) = (_bench.Server, SendTo(MapPlay.Home));
        server.Get<Database>().InTransaction(() =>
        {
            var own = server.Get<Orvex.LocalServer.Fleets.DeployedFleets>().Find(fleet.ID)!;
            own.Cargo[2] = 300;
            server.Get<Orvex.LocalServer.Fleets.DeployedFleets>().Save(own);
        });
        _bench.StepUntil(() => fleet.Cargo is { Resources.Count: > 0 });
        foreach (var widget in Scenes.FindAll<FleetStateWidget>())
            widget.ReleaseDataContext();
        Fight(fleet, ship => ship with { Damage = server.Get<Ships>().HullOf(ship) - 1, ShieldDamage = 1_000_000, Changed = server.Get<ServerClock>().Now });
        _bench.StepUntil(() => fleet.CurrentState == FleetState.Destroyed);
        while (fleet.PopNotification() is { } news)
            Assert.NotEqual(FleetNotificationType.CargoCollected, news.Type);
    }

    /// <summary>Whoever is losing sees it coming, also when another ship lights a beacon meanwhile, or the client asks for news.</summary>
    [Fact]
    public void ABarTellsHowTheFightGoesWhileItLasts()
    {
        const int Prospector = 8;
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control($"give ship {Prospector}");
        _bench.OpenMapAtHome();
        var fleet = SendTo(MapPlay.Home);
        var seen = new List<float>();
        Fight(fleet, ship => ship with { Damage = _bench.Server.Get<Ships>().HullOf(ship) / 2, ShieldDamage = 1_000_000, Changed = _bench.Server.Get<ServerClock>().Now });
        _bench.StepUntil(() => fleet.CurrentState == FleetState.Battling);
        _bench.StepUntil(() =>
        {
            var left = MathF.Round(((RectTransform)Scenes.FindAll<FleetBarItem>().First(item => item.Context == fleet).SceneObject.Find("hull/left")!.Transform).AnchorMax.X, 4);
            if (!seen.Contains(left) && seen.Distinct().Count() == 4)
                LightABeacon();
            seen.Add(left);
            return fleet.CurrentState != FleetState.Battling;
        });
        Assert.True(seen.Distinct().Count() > 5);
        Assert.Equal(seen.OrderDescending(), seen);

        void LightABeacon()
        {
            var server = _bench.Server;
            server.Get<Database>().InTransaction(() =>
            {
                var fleets = server.Get<Orvex.LocalServer.Fleets.DeployedFleets>();
                var fighter = fleets.Find(fleet.ID)!;
                var miner = new FleetInSpace
                {
                    Id = FleetsManager.Instance.GetAllPlayerFleets().Single(static other => other.HullID == Prospector).ID,
                    Owner = fighter.Owner, Instance = fighter.Instance, System = fighter.System, Position = fighter.Position,
                };
                server.Get<StatusEffects>().Put(miner.Id, Orvex.LocalServer.Messages.GameServer.StatusEffectType.SystemWideBuffed, server.Get<ServerClock>().Now.AddMinutes(10));
                fleets.Save(miner);
                fleets.ShareBeacon(miner);
                // Any news of the player's makes the client ask for all that it owns.
                server.Get<GamePush>().AskToSync(fighter.Owner);
            });
        }
    }

    [Fact]
    public void ARepairThatIsBoughtAtOnceIsAskedForFirst()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 18 1", "ship 7", "damage 0.7", "resource 1 1000" })
        {
            _bench.Control($"give {gift}");
        }

        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { IsDamaged: true }, ..]);
        _bench.Pass(1);
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[1];
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(item => item.Context == fleet));
        _bench.Click("orders/repair/now");
        _bench.AgreeToSpend();
        _bench.StepUntil(() => !fleet.IsDamaged);
    }

    [Fact]
    public void TheNextDrydockIsOffered()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        Assert.Equal("Drydock B", _bench.TextOf("fleets/next/name"));
        _bench.Click("fleets/next");
        _bench.Await(SectionID.Starbase_ModuleDetails);
    }

    [Fact]
    public void ADrydockThatWasFinishedMeanwhileIsNotBeingBuiltAnyMore()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 0 3");
        _bench.StepUntil(() => _bench.Shows("box/collect"));
        _bench.Pass(1);
        _bench.Click("box/collect");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Control("give resource 2 3000");
        _bench.Control("give upgrade 18");
        _bench.StepUntil(() => _bench.TextOf("fleets/next/state") == "Being built");
        _bench.RestartAll("MasterScene", away: 600);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.TextOf("fleets/next/state") == "Work done");
    }

    [Fact]
    public void WhoIsStrengthenedLearnsOnceWhatThatMeans()
    {
        _bench.ArriveAtHome();
        var fleet = SendTo(1101);
        Strengthen();
        _bench.Pass(1);
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);

        FleetsManager.Instance.RequestViewFleet(fleet, false);
        _bench.Await(SectionID.Navigation_System);
        Strengthen();
        _bench.Await(SectionID.SlideShowDialog);
        _bench.StepUntil(() => _bench.Shows("box/next"));
        _bench.Pass(1);
        _bench.Click("box/next");
        _bench.Pass(1);
        _bench.Click("box/close");
        _bench.Await(SectionID.Navigation_System);
        Strengthen();
        _bench.Pass(1);
        Assert.Equal(SectionID.Navigation_System, Hub.SectionManager.CurrentSection);

        void Strengthen() => StatusEffectEvents.TriggerStatusEffectAddedEvent(new StatusEffect(StatusEffectType.Supported, fleet.ID, EntityType.DeployedFleet, DateTimeUtils.UtcNow.AddMinutes(1)));
    }

    [Fact]
    public void WhoseFleetIsNotCalledHomeReadsWhy()
    {
        _bench.ArriveAtHome();
        var fleet = SendTo(1001);
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(item => item.Context == fleet));
        _bench.Pass(1);
        _bench.ExpectAnyErrors();
        _bench.Control("refuse recall_fleet_warp 6 fleet_orders");
        _bench.Click("recall/main");
        _bench.StepUntil(() => _bench.Texts.Contains("The fleet is in warp or in a fight."));
        Assert.DoesNotContain(_bench.Texts, static text => text.Contains("can’t be reached", StringComparison.Ordinal));
    }

    [Fact]
    public void AnAbilityIsUsedOnceAndThenRests()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 18 1", "ship 6" })
        {
            _bench.Control($"give {gift}");
        }

        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count > 1);
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[1];
        _bench.Control("send 1101");
        _bench.StepUntil(() => fleet.CurrentState == FleetState.IdleInSpace, 200);
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(item => item.Context == fleet));
        _bench.Pass(1);

        // Whoever thinks about it for long can still say no.
        _bench.Click("abilities/first");
        _bench.Pass(35);
        _bench.Click("answers/cancel");
        _bench.Pass(1);

        // The question comes before what it costs is sold.
        _bench.ActElsewhere(player => _bench.Server.Get<ResourceStock>().Pay(player, new Dictionary<long, long> { [6] = ShopPlay.Owned(6) }));
        _bench.StepUntil(static () => ShopPlay.Owned(6) == 0);
        _bench.Click("abilities/first");
        _bench.Pass(1);
        var use = ((RectTransform)_bench.Find("answers/use").Transform).ScreenRect.Center;
        _bench.Control("give resource 6 500");
        _bench.Pass(1);
        _bench.Click(use);
        _bench.Click(use);
        _bench.StepUntil(() => fleet.HasActiveStatusEffect(StatusEffectType.Cloaked));
        Assert.Single(_bench.Requests, static request => request.Contains("use_ability", StringComparison.Ordinal));
        _bench.Pass(1);
        Assert.False(_bench.Find("abilities/first").GetComponent<Button>()!.Interactable);
        Assert.True(_bench.Shows("abilities/first/rest"));

        // Half a minute later the explanation tells the same time as the sign.
        _bench.Pass(30);
        var left = _bench.TextOf("who/effects/buffs/good/left");
        _bench.Click("who/effects");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("Hidden (", StringComparison.Ordinal)));
        // A second may pass between the two looks.
        var now = _bench.TextOf("who/effects/buffs/good/left");
        Assert.Contains(_bench.Texts, text => text.StartsWith($"Hidden ({left})", StringComparison.Ordinal) || text.StartsWith($"Hidden ({now})", StringComparison.Ordinal));
        _bench.Pass(1);
        _bench.Click("TooltipViewController/everywhere");
        _bench.Pass(1);

        _bench.Click("locate/main");
        _bench.StepUntil(static () => Scenes.FindAll<CloakFetchAndExecute>().Any(static cloak => cloak.GetComponentInParent<NavigationFleetEntity>()?.Data.IsLocalPlayer == true));
    }

    /// <summary>It asked on, with a button to cancel what couldn't be any more.</summary>
    [Fact]
    public void AShipThatIsDestroyedNoLongerAsksWhereToLeap()
    {
        const string Question = "Choose a place on the map: its panel offers the leap.";
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 18 1", "ship 5" })
            _bench.Control($"give {gift}");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count > 1);
        _bench.OpenMapAtHome();
        SendTo(MapPlay.Home);
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[1];
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(item => item.Context == fleet));
        _bench.Pass(1);
        _bench.Click("abilities/first");
        _bench.StepUntil(() => _bench.Texts.Contains(Question));
        Fight(fleet, ship => ship with { Damage = _bench.Server.Get<Ships>().HullOf(ship) - 1, ShieldDamage = 1_000_000, Changed = _bench.Server.Get<ServerClock>().Now });
        _bench.StepUntil(() => fleet.CurrentState == FleetState.Destroyed);
        _bench.Pass(1);
        Assert.DoesNotContain(Question, _bench.Texts);
    }

    [Fact]
    public void WhoLooksForAShipBetweenTheStarsFindsItThere()
    {
        _bench.ArriveAtHome();
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Control("send 1113");
        _bench.StepUntil(() => fleet.CurrentState == FleetState.Warping, 100);
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(item => item.Context == fleet));
        _bench.Pass(1);
        _bench.Click("locate/main");
        _bench.Await(SectionID.Navigation_Galaxy);
        Assert.InRange(Vector3.Distance(fleet.GalaxyPosition, MapView.Pan!.CurrentPosition), 0, 100);
    }

    private FleetPlayerData SendTo(long system)
    {
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Control($"send {system}");
        _bench.StepUntil(() => fleet.CurrentState == FleetState.IdleInSpace, 200);
        return fleet;
    }

    /// <summary>With a hostile of the same system.</summary>
    private void Fight(FleetPlayerData fleet, Func<Orvex.LocalServer.Fleets.Ship, Orvex.LocalServer.Fleets.Ship> prepare)
    {
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var (fleets, ships) = (server.Get<Orvex.LocalServer.Fleets.DeployedFleets>(), server.Get<Ships>());
            var own = fleets.Find(fleet.ID)!;
            ships.Store(prepare(ships.In(own.Id)[0]));
            server.Get<Encounters>()
                .Begin([own], fleets.In(own.Instance, own.System)
                .First(static other => other.Type == Orvex.LocalServer.Messages.GameServer.DeployedFleetType.Marauder), server.Get<ServerClock>().Now, static battle => battle);
        });
    }
}
