using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Consumables;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What the player reads on the desktop while the game is minimised.</summary>
[Collection("one client")]
public sealed class DesktopNoticeTests : INotices, IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");
    private readonly List<string> _shown = [];

    public DesktopNoticeTests() => Notices.Host = this;

    [Fact]
    public void ANoticeComesWhenItIsDueUnlessTheyAreSwitchedOff()
    {
        _bench.ArriveAtHome();
        Queue("Your ship is ready");
        Loop.Pause(true);
        _bench.Pass(5);
        Assert.Empty(_shown);
        _bench.StepUntil(() => _shown.Count == 1);
        Assert.Equal("Your ship is ready", _shown[0]);
        Loop.Pause(false);
        Assert.Empty(_shown);

        // The game goes on while it is minimised, and hears of new things. What it fetches on its way back would hand over all that waits, so that comes first.
        _bench.Pass(3);
        Loop.Pause(true);
        Queue("Your fleet is back", 3);
        _bench.StepUntil(() => _shown.Count == 1, 3);
        Assert.Equal("Your fleet is back", _shown[0]);
        Loop.Pause(false);

        PushNotificationManager.LocalNotificationsEnabled = false;
        Queue("Your mine is full");
        Loop.Pause(true);
        _bench.Pass(30);
        Assert.Empty(_shown);
        Loop.Pause(false);
    }

    /// <summary>As when the player looks elsewhere while they are moved to another server.</summary>
    [Fact]
    public void ASessionThatBeginsOutOfSightTellsOfWhatIsDueToo()
    {
        _bench.ArriveAtHome();
        Loop.Focus(false);
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.App.SessionCount == 1);
        _bench.ArriveAtHome();
        Queue("Your ship is ready", 3);
        _bench.StepUntil(() => _shown.Contains("Your ship is ready"), 10);
        Loop.Focus(true);
    }

    [Theory]
    [InlineData("2030-03-31T00:40:00Z")]
    [InlineData("2030-10-27T00:40:00Z")]
    public void SummerTimeMovesNoNotice(string begin)
    {
        SteppedTime.Zone = TimeZoneInfo.FindSystemTimeZoneById("Europe/Berlin");
        _bench.ArriveAtHome();
        _bench.RestartAll("MasterScene", (DateTimeOffset.Parse(begin, CultureInfo.InvariantCulture) - Clock.Source.GetUtcNow()).TotalSeconds);
        _bench.ArriveAtHome();
        Queue("Your ship is ready", 3600);
        var due = Clock.Source.GetUtcNow().AddSeconds(3600);
        _bench.Frame = 1;
        // The clocks change at one. Only then the player puts the window away.
        _bench.Pass(1500);
        Loop.Pause(true);
        _bench.StepUntil(() => _shown.Contains("Your ship is ready"), 2 * 3600);
        Assert.InRange((Clock.Source.GetUtcNow() - due).TotalSeconds, -5, 5);
    }

    [Fact]
    public void WorkThatIsDoneMeanwhileIsTold()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 41 5");
        _bench.Control("give ship 1");
        var fleets = OrvexApp.Service<FleetService>();
        _bench.StepUntil(() => fleets.GetIdleShips().Any());
        fleets.ScrapShip(fleets.GetIdleShips().First().ID, null);
        _bench.Control("give upgrade 0");
        _bench.StepUntil(static () => Hub.JobsManager.GetAllJobs().Count == 2);
        _bench.Pass(1);
        Loop.Pause(true);
        _bench.StepUntil(() => _shown.Count == 2, 300);
        Assert.Single(_shown, static notice => notice.EndsWith("is finished", StringComparison.Ordinal));
        Assert.Single(_shown, static notice => notice.EndsWith("has been taken apart", StringComparison.Ordinal));
        Loop.Pause(false);
    }

    /// <summary>With the first news the job comes before the fleet that it is about.</summary>
    [Fact]
    public void WorkFromBeforeTheStartIsToldByName()
    {
        _bench.ArriveAtHome();
        _bench.Control("give damage 1");
        var isOrdered = false;
        OrvexApp.Service<FleetService>().RepairFleet(FleetsManager.Instance.GetAllPlayerFleets()[0].ID, new CallbackContainer<int>(_ => isOrdered = true, static error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => isOrdered);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Loop.Pause(true);
        _bench.StepUntil(() => _shown.Count > 0, 600);
        Assert.Equal("Fleet 1 is repaired", _shown[0]);
        Loop.Pause(false);
    }

    [Fact]
    public void WorkOfAFormerAllianceIsNotTold()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "level 20", "resource 1 100000", "resource 2 1000" })
            _bench.Control("give " + gift);
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => LocalPlayer.Alliance?.LocalPlayer != null);
        foreach (var command in new[] { "grow 1", "bank", "hold" })
            _bench.Control("yard " + command);
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.GetModuleData(1000) is { CurrentLevel: 1 } built && built.CanAffordAllUpgradeCosts());
        var keel = AllianceStarbaseManager.Instance.GetModuleData(1000)!;
        AllianceStarbaseManager.Instance.UpgradeAllianceStarbaseModule(1000, 2, false, null);
        _bench.StepUntil(() => keel.Job != null);
        _bench.Pass(1);
        var left = (float)keel.Job!.RemainingTime.TotalSeconds;
        _bench.Control("alliance kick");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() == null);
        Loop.Pause(true);
        _bench.Frame = 1;
        _bench.Pass(left + 30);
        Assert.Empty(_shown);
    }

    [Fact]
    public void ABoostThatEndsMeanwhileIsTold()
    {
        _bench.ArriveAtHome();
        _bench.Control("give boost 1 1");
        _bench.Pass(1);
        var place = ConsumableManager.Instance.TryGetAvailableSlotForConsumable(SpecManager.Instance.GetConsumableSpec(1)!, out var free, out _) ? free.Id : 0;
        OrvexApp.Service<ConsumableService>().RequestActivateConsumableInSlot(1, place, new CallbackContainer<bool>(static _ => { }, static error => Assert.Fail($"{error}")));
        _bench.Pass(1);
        Loop.Pause(true);
        _bench.Frame = 1;
        _bench.StepUntil(() => _shown.Count > 0, 3700);
        Assert.EndsWith("has ended", _shown[0]);
        Loop.Pause(false);
    }

    /// <param name="wasAhead">The clock, by a month, when the last one was told.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void APackThatReturnsMeanwhileIsTold(bool wasAhead)
    {
        _bench.ArriveAtHome();
        if (wasAhead)
            UserPrefs.SetString(ShopSceneManager.DailyRewardPackTimestampKey, DateTimeUtils.UtcNow.AddDays(30).ToString("O"), addUserKey: true);
        _bench.StepUntil(static () => Pack != null);
        Assert.True(Hub.ShopSceneManager.TryPurchaseChest(Pack!, 1));
        _bench.StepUntil(static () => Pack!.CooldownTimerData != null);
        _bench.Pass(1);
        Loop.Pause(true);
        _bench.Frame = 60;
        _bench.Pass(18 * 3600);
        Assert.DoesNotContain(_shown, IsAboutThePack);
        _bench.StepUntil(() => _shown.Exists(IsAboutThePack), 3 * 3600);
        Loop.Pause(false);

        static bool IsAboutThePack(string notice) => notice.EndsWith("your daily pack is ready.", StringComparison.Ordinal);
    }

    /// <summary>Nobody has seen what slid in meanwhile. After a long time only results are told.</summary>
    [Theory]
    [InlineData(30, true)]
    [InlineData(400, false)]
    public void NewsWaitForWhoHasPutTheWindowAway(float seconds, bool isAllTold)
    {
        _bench.ArriveAtHome();
        _bench.Pass(5);
        Loop.Pause(true);
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common") });
        _bench.Control("skirmish 1 now");
        _bench.Frame = 0.2f;
        _bench.Pass(seconds);
        Loop.Pause(false);
        Assert.Equal(isAllTold ? 2 : 1, ToastManager.Instance.Context.ToastQueue.Count);
        _bench.StepUntil(static () => Scenes.FindAll<BattleResultToastWidget>().Any(static news => news.Context != null), 5);
    }

    private static Bundle? Pack
    {
        get
        {
            Bundle? pack = null;
            return OrvexApp.Service<ShopService>().TryGetBundle(1107, ref pack) ? pack : null;
        }
    }

    public void Dispose()
    {
        Loop.Pause(false);
        Notices.Host = null;
        _bench.Dispose();
        SteppedTime.Zone = TimeZoneInfo.Local;
    }

    Task<NoticeOutcome> INotices.ShowAsync(string? title, string text, Action opened)
    {
        _shown.Add(text);
        return Task.FromResult(NoticeOutcome.Shown);
    }

    void INotices.Withdraw() => _shown.Clear();

    private void Queue(string text, int seconds = 20)
    {
        _bench.Control($"notify {seconds} {text}");
        _bench.Pass(1);
    }
}
