using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.HeadsUpDisplay;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Jobs;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.PushNotifications;
using Vantro.Orvex.Shop;
using Vantro.Orvex.Starbase;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using ServerMessages = Orvex.LocalServer.Messages.GameServer;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class JobPanelTests : IDisposable
{
    private const int Operations = 0;
    private const int Foundry = 1;
    private const int Drydock = 18;
    private const int Warehouse = 5;
    private const int Laboratory = 25;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void WorkOpensThePanelAndIsCollectedThere()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        Assert.Equal((PanelState.Open, PanelState.Collapsed), (Hub.HudManager.GetPanelState(HUDElements.Jobs), Hub.HudManager.GetPanelState(HUDElements.PlayerProfile)));
        _bench.StepUntil(() => _bench.Shows("long/job/begin"), 3);
        foreach (var place in new[] { SectionID.InventoryList, SectionID.Starbase_Exterior })
        {
            _bench.LeaveFor(place);
            _bench.StepUntil(() => Hub.SectionManager.CurrentSection == place && !Hub.SectionManager.IsSectionChangeInProgress);
        }

        _bench.StepUntil(() => _bench.Shows("long/job/begin"), 3);
        _bench.Pass(1);
        _bench.Click("handle");
        _bench.StepUntil(() => !_bench.Shows("long/job"), 3);

        _bench.Control($"give upgrade {Operations}");
        _bench.StepUntil(() => _bench.Shows("short/job/order"));
        _bench.StepUntil(() => _bench.TextOf("short/job/order") == "DONE");
        _bench.Pass(1);
        _bench.Click("short/job/order");
        _bench.StepUntil(static () => OrvexApp.Service<StarbaseService>().GetCurrentLevel(Operations) == 2);
        _bench.StepUntil(() => !_bench.Shows("short/job/order") && _bench.Shows("long/job/begin"), 3);
    }

    /// <summary>Whatever takes its time is listed, and its end is told. Away teams have a page of their own.</summary>
    [Fact]
    public void NoKindOfWorkIsForgotten()
    {
        var kinds = _bench.Server.Get<Components>().All<IJobKind>().Select(static kind => $"{kind.Type}").Order().ToList();
        Assert.Equal(8, kinds.Count);
        Assert.Equal(kinds, Listed<JobNotificationContext>(Scenes.FindAny<JobNotificationCreator>()!, "_notifications", static notice => notice.Type));
        kinds.Remove($"{JobType.AwayAssignment}");
        _bench.ArriveAtHome();
        foreach (var list in Scenes.FindAll<JobsListContainer>(true).Where(static list => list.Transform.Parent?.SceneObject.Name == "panel"))
            Assert.Equal(kinds, Listed<JobConfig>(list, "_jobsConfigurations", static row => row.Type));

        static IEnumerable<string> Listed<T>(object owner, string field, Func<T, JobType> kind) =>
            ((IEnumerable<T>)owner.GetType().GetField(field, BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(owner)!).Select(one => $"{kind(one)}").Order();
    }

    [Fact]
    public void ARefitIsCollectedInThePanel()
    {
        var (player, ship) = BeginWith(20, static (_, ship) => new ServerMessages.Job { Type = ServerMessages.JobType.ShipTierUp, TierUpShipParams = new() { ShipId = ship, NewTier = 2 } });
        _bench.StepUntil(() => _bench.Shows("short/job/order"));
        Assert.Single(JobsManager.Instance.GetAllJobs());
        _bench.StepUntil(() => _bench.TextOf("short/job/order") == "DONE", 60);
        _bench.Pass(1);
        _bench.Click("short/job/order");
        _bench.StepUntil(() => _bench.Server.Get<Ships>().Find(player, ship)!.Tier == 2);
    }

    [Fact]
    public void ARepairStandsInBothLists()
    {
        BeginWith(600, static (fleet, _) => new ServerMessages.Job { Type = ServerMessages.JobType.RepairFleet, RepairFleetParams = new() { FleetId = fleet } });
        _bench.StepUntil(() => _bench.Shows("short/job/kinds/repair"));
        _bench.Pass(1);
        _bench.Click("head/more");
        _bench.StepUntil(() => _bench.Shows("long/job/kinds/repair"));
    }

    /// <summary>Other servers may sell more workers than there are.</summary>
    [Fact]
    public void ALockedPlaceLeadsToWhereOneMoreWorkerComesFrom()
    {
        _bench.ArriveAtHome();
        SpecManager.Instance.GetWorkerSlotSpecOfJobType(JobType.StarbaseConstruction)!.MaxSlots = 3;
        SlotEvents.SlotsOfTypeUpdatedEvent.Raise(SlotType.Worker);
        _bench.StepUntil(() => _bench.Shows("job/hire"), 3);
        _bench.Pass(1);
        _bench.Click("job/hire");
        _bench.StepUntil(() => _bench.Shows("box/picture") && _bench.TextOf("box/name") == "Builders");
    }

    [Fact]
    public void WorkThatCannotBeHurriedSaysSoAndCanBeHurriedLater()
    {
        _bench.ArriveAtHome();
        _bench.ExpectAnyErrors();
        _bench.Control($"give upgrade {Operations}");
        _bench.StepUntil(() => _bench.Shows("short/job/order") && _bench.TextOf("short/job/order") == "FREE");
        _bench.Control("refuse speedup_job 5 home");
        _bench.Pass(1);
        _bench.Click("short/job/order");
        _bench.StepUntil(() =>
        {
            if (_bench.Texts.Contains("The price has changed. Nothing was taken."))
                _bench.Press(Key.Escape);
            return _bench.Texts.Contains("The work goes on at its old pace. Try again in a moment.");
        });
        _bench.Control("heal");
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        _bench.Click("short/job/order");
        _bench.StepUntil(static () => OrvexApp.Service<StarbaseService>().GetCurrentLevel(Operations) == 2);
    }

    [Fact]
    public void FreeBuildersAreNamedOnceWithWhatIsNextAndLeaveTheMapItsRoom()
    {
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains("→ Operations 2"));
        Assert.Single(_bench.Texts, static text => text == "Builders are free");
        _bench.Pass(1);
        _bench.Click("map");
        _bench.Await(SectionID.Navigation_Galaxy);
        _bench.StepUntil(() => !_bench.Shows("long/job"), 3);

        // Whoever connects again comes back to the map.
        Hub.App.ReloadWithReason(GsErrorHandler.CreateReloadMessageBoxContext());
        _bench.StepUntil(() => _bench.Texts.Contains("CONNECT AGAIN"));
        _bench.Pass(1);
        _bench.ClickText("CONNECT AGAIN");
        _bench.StepUntil(() => SectionID.Navigation_Galaxy.IsCurrent && _bench.Shows("handle"), 90);
        _bench.Pass(2);
        Assert.False(_bench.Shows("long/job"));
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => _bench.Shows("long/job/begin"), 3);
    }

    /// <summary>Only the heading was there.</summary>
    [Fact]
    public void WhoHasEverythingReadsThatNothingIsLeftToBuild()
    {
        _bench.ArriveAtHome();
        _bench.Control("give all");
        for (var ship = 0; ship < 30; ship++)
            _bench.Control("give ship 1");
        _bench.ActElsewhere(player =>
        {
            var research = _bench.Server.Get<ResearchLevels>();
            research.RaiseTo(player, research.Projects.Select(static project => (project.Key, project.Value.Levels.Count)));
        });
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains("There is nothing left to build here."), 5);
        Assert.False(_bench.Shows("long/job"));
    }

    [Theory, InlineData(1, "Operations"), InlineData(3, "Drydock B")]
    public void FreeBuildersAreLedTowardsTheNextFleet(int level, string suggested)
    {
        _bench.ArriveAtHome();
        _bench.Control($"give module {Operations} {level}");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Shows("long/job/begin"));
        _bench.Pass(1);
        _bench.Click("long/job/begin");
        _bench.Await(SectionID.Starbase_ModuleDetails);
        _bench.StepUntil(() => _bench.TextOf("words/name") == suggested, 5);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void SmallSumsAreAskedForAsLongAsThePlayerWantsIt(bool wantsIt)
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { $"module {Operations} 5", "module 1 4", "resource 1 200", "resource 2 1000000", "resource 3 1000000" })
            _bench.Control("give " + gift);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        ShopSceneManager.Instance.IsHardCurrencySpendConfirmationOn = wantsIt;
        var purse = ShopPlay.Owned(1);
        _bench.Control("give upgrade 1");
        _bench.StepUntil(() => _bench.Shows("short/job/order"));
        _bench.Pass(1);
        _bench.Click("short/job/order");
        _bench.StepUntil(() => _bench.Shows("box/finish"));
        _bench.Pass(1);
        _bench.Click("box/finish");
        if (wantsIt)
            _bench.AgreeToSpend();

        _bench.StepUntil(static () => OrvexApp.Service<StarbaseService>().GetCurrentLevel(1) == 5);
        Assert.InRange(purse - ShopPlay.Owned(1), 1, 99);
    }

    [Fact]
    public void WorkThatEndsWhileThePlayerLooksForAWayToHurryItIsCollectedThere()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { $"module {Operations} 12", "module 1 7", "resource 2 1000000", "resource 3 1000000", "resource 4 1000000", "resource 303 1" })
            _bench.Control("give " + gift);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Control("give upgrade 1");
        _bench.StepUntil(() => _bench.Shows("short/job/order"));
        _bench.Pass(1);
        _bench.Click("short/job/order");
        _bench.StepUntil(() => _bench.Shows("box/finish") && _bench.TextOf("box/finish").StartsWith("FINISH NOW", System.StringComparison.Ordinal));
        _bench.Control("clock 864000");
        _bench.StepUntil(() => _bench.TextOf("box/finish") == "DONE", 60);
        _bench.Click("box/finish");
        _bench.StepUntil(() => Station.GetCurrentLevel(1) == 8 && !_bench.Shows("box/finish"));
    }

    [Fact]
    public void WorkThatEndsWhileAllIsSwitchedOffIsCollectedOnce()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give upgrade {Operations}");
        _bench.RestartAll("MasterScene", away: 1800);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Shows("short/job/order") && _bench.TextOf("short/job/order") == "DONE");
        _bench.Pass(1);
        _bench.Click("short/job/order");
        _bench.StepUntil(static () => Station.GetCurrentLevel(Operations) == 2);

        _bench.RestartAll("MasterScene", away: 1800);
        _bench.ArriveAtHome();
        Assert.Equal((2, null), (Station.GetCurrentLevel(Operations), Station.GetModuleData(Operations)!.Job));
    }

    [Fact]
    public void WhatFindsAllWorkersBusyBeginsWhenOneIsFree()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        _bench.Control($"give module {Operations} 4");
        _bench.Control("give resource 2 3000");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(1);
        AskForAll((Drydock, "Drydock B"), (Laboratory, "Laboratory"), (Warehouse, "Warehouse"));
        _bench.StepUntil(() => _bench.TextOf("box/jobs/job/order") == "DONE", 300);
        _bench.Pass(1);
        _bench.Click("box/jobs/job/order");
        _bench.StepUntil(static () => Station.GetModuleData(Warehouse)!.Job != null);
        _bench.StepUntil(() => !_bench.Shows("box/jobs/job"), 3);
    }

    /// <summary>Nothing waits for a place there.</summary>
    [Fact]
    public void TheBusyLaboratoryShowsItsWorkAndAsksForNoMoreOfIt()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give module {Laboratory} 1");
        _bench.Control("give resource 1 1000");
        var (server, player) = (_bench.Server, _bench.Server.Get<AccountBook>().People()[0]);
        server.Get<Database>().InTransaction(() =>
        {
            foreach (var project in (long[])[1, 2])
                server.Get<JobBook>().Start(player, new ServerMessages.Job { Type = ServerMessages.JobType.Research, ResearchParams = new() { ProjectId = project, Level = 1 } }, 7200 * project);
        });
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Starbase_Interior);
        _bench.Pass(1);
        StarbaseManager.Instance.ModuleClicked(Station.GetModuleData(Laboratory), true);
        _bench.StepUntil(() => _bench.Shows("box/jobs/job/order"));
        Assert.DoesNotContain("What you wanted starts as soon as you finish one of these.", _bench.Texts);
        JobsManager.Instance.SpeedupJob(JobsManager.Instance.GetJobs(JobType.Research, false).MaxBy(static job => job.RemainingTime)!, new CallbackContainer<string>(null, null));
        _bench.StepUntil(() => !_bench.Shows("box/jobs/job"));
        _bench.PassWithout(() => _bench.Shows("box/finish"), 3);
    }

    /// <param name="isOver">The work ends while the player looks at it, and isn't collected there.</param>
    /// <param name="isSooner">They have shortened it, and the window is closed before the server has answered.</param>
    [Theory, InlineData(false, false), InlineData(true, false), InlineData(false, true)]
    public void WhatWasGivenUpBeforeAWorkerWasFreeNeverBegins(bool isOver, bool isSooner)
    {
        LookAtWhatIsInTheWay();
        if (isOver)
            AwaitEnd();
        if (isSooner)
        {
            _bench.Control("delay speedup_job_allow_tokens 2");
            _bench.Click(Scenes.FindAll<Label>().FindLast(static label => label.Layout.Text == "USE" && label.SceneObject.ActiveInHierarchy)!);
            _bench.Pass(0.5f);
        }

        _bench.Press(Key.Escape);
        _bench.StepUntil(() => !isSooner || _bench.Asked("speedup_job_allow_tokens") == 1);
        _bench.Pass(1);

        _bench.Go(SectionID.Starbase_Exterior);
        _bench.Frame = 1;
        _bench.StepUntil(() => _bench.Shows("short/job/order") && _bench.TextOf("short/job/order") == "DONE", 3600);
        _bench.Frame = 1 / 30f;
        _bench.Pass(1);
        _bench.Click("short/job/order");
        _bench.StepUntil(static () => Station.GetCurrentLevel(Foundry) + Station.GetCurrentLevel(Laboratory) > 14);
        _bench.Pass(3);
        Assert.Null(Station.GetModuleData(Warehouse)!.Job);
    }

    /// <param name="isHasty">They close the window before the server has answered.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void WhoCollectsWorkThatHasEndedBeforeTheirEyesSeesTheNextBegin(bool isHasty)
    {
        LookAtWhatIsInTheWay();
        AwaitEnd();
        _bench.Control("delay complete_job 2");
        _bench.Click("box/finish");
        if (isHasty)
        {
            _bench.Pass(0.5f);
            _bench.Press(Key.Escape);
        }

        _bench.StepUntil(static () => Station.GetModuleData(Warehouse)!.Job != null);
    }

    [Fact]
    public void WhoBuysTheEndOfWorkAndClosesItsWindowAtOnceSeesTheNextBegin()
    {
        LookAtWhatIsInTheWay();
        _bench.Control("delay speedup_job 2");
        _bench.Click("box/finish");
        _bench.StepUntil(() => _bench.Texts.Contains("Spend Lumerac?"));
        _bench.Pass(1);
        _bench.ClickText("CONFIRM");
        _bench.Pass(0.5f);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => Station.GetModuleData(Warehouse)!.Job != null);
    }

    /// <summary>Whoever waits for a builder may have the rest by then.</summary>
    [Fact]
    public void NobodyBuysWhatWorkLacksThatCannotBeginYet()
    {
        const int Ironvar = 2;
        _bench.ArriveAtHome();
        _bench.Control($"give module {Operations} 4");
        _bench.Control($"give resource {Ironvar} 3000");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(1);
        foreach (var (module, name) in new[] { (Drydock, "Drydock B"), (Laboratory, "Laboratory") })
        {
            Upgrade(module, name);
            _bench.StepUntil(() => Station.GetModuleData(module)!.Job != null);
        }

        _bench.ActElsewhere(player => _bench.Server.Get<ResourceStock>().Pay(player, new Dictionary<long, long> { [Ironvar] = ShopPlay.Owned(Ironvar) }));
        _bench.StepUntil(static () => ShopPlay.Owned(Ironvar) == 0);
        Upgrade(Warehouse, "Warehouse");
        _bench.StepUntil(() => _bench.Shows("box/jobs/job/order") || _bench.Texts.Contains("Buy what is missing?"));
        Assert.DoesNotContain("Buy what is missing?", _bench.Texts);
    }

    [Fact]
    public void WhoOwnsPackagesOfAllThatWorkLacksOpensOneAfterTheOther()
    {
        BeginWithoutMaterials("resource 301 1", "resource 302 1");
        Upgrade(Warehouse, "Warehouse");
        for (var opened = 1; opened <= 2; opened++)
        {
            _bench.StepUntil(() => _bench.Shows("way/use"), 5);
            _bench.Pass(1);
            _bench.ClickText("USE");
            _bench.StepUntil(() => _bench.Asked("unpack_resource_batch") == opened);
            _bench.Pass(1);
        }

        _bench.StepUntil(static () => Station.GetModuleData(Warehouse)!.Job != null, 5);
    }

    /// <summary>The Ironvar was sold first. They have a package of each, but more is missing.</summary>
    [Fact]
    public void WhoCanBuyOnlyOneOfTheThingsThatWorkLacksIsSoldNone()
    {
        BeginWithoutMaterials($"module {Operations} 12", $"module {Warehouse} 11", "resource 301 1", "resource 302 1", "resource 4 1400", "resource 1 1000");
        Upgrade(Warehouse, "Warehouse");
        _bench.StepUntil(() => _bench.Shows("way/use"), 5);
        var lumerac = Scenes.FindAll<InventoryUseRowWidget>().First(static row => row.Context is { IsLumeracUse: true });
        Spend(ShopPlay.Lumerac, ShopPlay.Owned(ShopPlay.Lumerac) - lumerac.Context!.InstantCost!.Amount);
        _bench.Pass(1);
        _bench.Click(lumerac.SceneObject.Find("use")!);
        _bench.StepUntil(() => _bench.Texts.Contains("Buy what is missing?"));
        _bench.Pass(1);
        _bench.Click("answers/green");
        _bench.StepUntil(() => _bench.Texts.Contains("Not enough Lumerac") || _bench.Asked("buy_resources") > 0, 5);
        Assert.Equal(0, _bench.Asked("buy_resources"));
    }

    /// <summary>There is no Ironvar or Crovanite but what the gifts hold.</summary>
    private void BeginWithoutMaterials(params string[] gifts)
    {
        const int Ironvar = 2, Crovanite = 3;
        _bench.ArriveAtHome();
        foreach (var gift in (string[])[$"module {Operations} 5", $"module {Warehouse} 4", .. gifts])
            _bench.Control("give " + gift);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Spend(Ironvar, ShopPlay.Owned(Ironvar));
        Spend(Crovanite, ShopPlay.Owned(Crovanite));
        _bench.Pass(1);
    }

    private void Spend(long resource, long amount)
    {
        var left = ShopPlay.Owned(resource) - amount;
        _bench.ActElsewhere(player => _bench.Server.Get<ResourceStock>().Pay(player, new Dictionary<long, long> { [resource] = amount }));
        _bench.StepUntil(() => ShopPlay.Owned(resource) == left);
    }

    /// <summary>The warehouse waits for a worker, and the player looks at what would free one.</summary>
    private void LookAtWhatIsInTheWay()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give module {Operations} 12");
        foreach (var module in new[] { Foundry, Warehouse, Laboratory })
            _bench.Control($"give module {module} 7");
        for (var resource = 2; resource <= 6; resource++)
            _bench.Control($"give resource {resource} 1000000");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(1);
        AskForAll((Foundry, "Ironvar Foundry"), (Laboratory, "Laboratory"), (Warehouse, "Warehouse"));
        _bench.Click("box/jobs/job/order");
        _bench.StepUntil(() => !_bench.Shows("box/jobs/job"));
        _bench.Pass(1);
    }

    private void AwaitEnd()
    {
        _bench.Control("clock 864000");
        _bench.StepUntil(() => _bench.TextOf("box/finish") == "DONE", 60);
    }

    /// <summary>There are workers for all but the last.</summary>
    private void AskForAll(params (int Module, string Name)[] wishes)
    {
        foreach (var (module, name) in wishes)
        {
            Upgrade(module, name);
            if (module != wishes[^1].Module)
                _bench.StepUntil(() => Station.GetModuleData(module)!.Job != null);
        }

        _bench.StepUntil(() => _bench.Shows("box/jobs/job/order"));
        Assert.Null(Station.GetModuleData(wishes[^1].Module)!.Job);
        _bench.Pass(1);
    }

    /// <summary>The first fleet, which has one ship, is worked on.</summary>
    private (Player Player, long Ship) BeginWith(int seconds, Func<long, long, ServerMessages.Job> work)
    {
        _bench.ArriveAtHome();
        _bench.Control("give damage 0.5");
        var (server, player) = (_bench.Server, _bench.Server.Get<AccountBook>().People()[0]);
        var fleet = server.Get<Ships>().FleetsOf(player).First();
        var ship = server.Get<Ships>().In(fleet)[0].Id;
        server.Get<Database>().InTransaction(() => server.Get<JobBook>().Start(player, work(fleet, ship), seconds));
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        return (player, ship);
    }

    private void Upgrade(int module, string name)
    {
        StarbaseSectionChanger.RequestSectionChangeToModule(module, false);
        _bench.StepUntil(() => _bench.Shows("orders/action") && _bench.TextOf("words/name") == name);
        _bench.Pass(2);
        _bench.Click("orders/action");
    }

    private static StarbaseService Station => OrvexApp.Service<StarbaseService>();
}
