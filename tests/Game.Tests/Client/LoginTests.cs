using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The way into the game, as a player goes it.</summary>
[Collection("one client")]
public sealed class LoginTests : IDisposable
{
    /// <summary>Asked for beside the way into the game, which doesn't wait for it.</summary>
    private static readonly string[] s_besideTheWay = ["/storage/", "/files/", "/sdk/", "/logging", "/privacy/", "/portraits/", "/payments/", "/missions/", "/messaging/"];

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ANewPlayerArrivesAndIsKnownTheNextTime()
    {
        _bench.ArriveAtHome();
        var player = _bench.TextOf("sign/commander");
        Assert.Equal("1", _bench.TextOf("sign/level"));
        Assert.NotEqual("", _bench.TextOf("sign/place/system"));

        var first = _bench.Requests;
        Assert.Equal(
            ["/settings/live", "/settings/CLIENTCONFIG-live", "/gateway/v2/game_info/orvex", "/gateway/v2/translations",
             "/bundles/*/Windows/master_index", "/accounts/v1/accounts/login/android", "/accounts/v1/accounts/create_account/android",
             "/game/001/check_account", "/game/001/static_sync", "/game/001/sync", "/game/001/game_world/galaxy_nodes_optimised",
             "/game/001/game_world/system"],
            Paths(first));

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Assert.Equal(player, _bench.TextOf("sign/commander"));
        var second = _bench.Requests[first.Length..];
        Assert.Contains("GET /game/001/static_sync 304", second);
        Assert.DoesNotContain(second, request => request.Contains("create_account"));
    }

    [Fact]
    public void AServerThatGoesAndComesBackCostsNothingThatWasDone()
    {
        _bench.StepUntil(() => _bench.Requests.Any(request => request.Contains("/check_account")));
        _bench.StopServer();
        _bench.Expect("Login Error");
        _bench.StepUntil(() => _bench.TextOf("loadingScreen/info") == "The line is weak. Trying again…", 120);
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"), 300);
        Assert.Equal("Couldn’t get in", _bench.TextOf("window/title"));
        Assert.DoesNotContain("HELP", _bench.Texts);

        var before = _bench.Requests.Length;
        _bench.StartServer();
        _bench.Click("answers/primary");
        _bench.ArriveAtHome();
        Assert.DoesNotContain(_bench.Requests[before..], request => request.Contains("/settings/") || request.Contains("create_account") || request.Contains("master_index"));
    }

    [Fact]
    public void TheGameComesBackByItselfAfterRepairs()
    {
        _bench.Control("maintenance all");
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"));
        Assert.Equal("Docked for repairs", _bench.TextOf("window/title"));
        _bench.Pass(30);
        Assert.True(_bench.Shows("errorPopup/window"));

        _bench.Control("maintenance off");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior, 90);
    }

    [Fact]
    public void WhoComesDuringRepairsReadsWhenTheyEndAndWaitsWithHisNextTry()
    {
        _bench.ArriveAtHome();
        _bench.Control("maintenance instance 5400");
        _bench.ExpectAnyErrors();
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"));
        Assert.Equal("Back in about 1 h 29 min", _bench.TextOf("window/text"));

        var again = _bench.Find("answers/primary").GetComponent<Button>()!;
        Assert.False(again.Interactable);
        _bench.Pass(11);
        Assert.True(again.Interactable);
    }

    [Fact]
    public void AnOldClientIsAskedToUpdateAndGoesNoFurther()
    {
        _bench.Control("unsupported on");
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"));
        Assert.Equal("A new version is here", _bench.TextOf("window/title"));
        Assert.Equal("UPDATE", _bench.TextOf("answers/primary"));
        _bench.Pass(5);
        Assert.DoesNotContain(_bench.Requests, request => request.Contains("/accounts/"));
    }

    [Fact]
    public void ALostSessionLeadsThroughTheLoginIntoTheGameAgain()
    {
        for (var session = 0; session < 3; session++)
        {
            _bench.ArriveAtHome();
            Assert.Equal(session, Hub.App.SessionCount);
            if (session == 0)
                _bench.Control("alliance join AMBER");
            // Until the new member has heard all about the alliance.
            _bench.Pass(4);
            _bench.Control("signout");
            OrvexApp.Service<TerritoryCaptureService>().BuildActiveServicesCache();
            Hub.App.FullSync();
            _bench.StepUntil(() => _bench.Shows("box/answers/blue"));
            _bench.Pass(1);
            _bench.Press(Key.Enter);
            _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Login);
        }

        _bench.ArriveAtHome();
        Assert.Single(_bench.Requests, request => request.Contains("create_account"));
    }

    /// <summary>What is asked when the window comes back needs a session, and its answer the tables.</summary>
    [Fact]
    public void WhoLooksElsewhereDuringTheLoginFindsEverythingAtHome()
    {
        ReadThatTheSessionIsOver();
        var before = _bench.Requests.Length;
        _bench.Press(Key.Enter);
        _bench.StepUntil(() =>
        {
            Loop.Pause(Clock.Frame % 10 < 5);
            return _bench.Requests.Skip(before).Any(static request => request.Contains("static_sync"));
        });
        Assert.DoesNotContain(_bench.Requests.Skip(before).TakeWhile(static request => !request.Contains("static_sync")), static request => request.Contains("wave_defense/sync"));
        Loop.Pause(false);
        _bench.ArriveAtHome();
    }

    /// <summary>Nobody could answer for whom.</summary>
    [Fact]
    public void WhetherDataMayBeSharedIsAskedOnlyForWhoIsSignedIn()
    {
        const string Question = "data_sharing_consent";
        ReadThatTheSessionIsOver();
        var before = _bench.Asked(Question);
        for (var look = 0; look < 3; look++)
        {
            _bench.PutTheWindowAway();
            _bench.Pass(1);
        }

        Assert.Equal(before, _bench.Asked(Question));
        _bench.Press(Key.Enter);
        _bench.StepUntil(static () => SectionID.Login.IsCurrent);
        _bench.ArriveAtHome();
        Assert.Equal(before + 1, _bench.Asked(Question));
    }

    /// <summary>What was still asked for the lost session is refused when the new way has begun.</summary>
    [Fact]
    public void ALateRefusalDoesNotEndTheNextLogin()
    {
        ReadThatTheSessionIsOver();
        _bench.Tolerate("GetCurrentWaveDefenseChallenge");
        _bench.Press(Key.Enter);
        _bench.StepUntil(static () =>
        {
            Hub.App.Services.GetService<WaveDefenseService>()?.GetWaveDefenseChallenge(null, null);
            return Hub.SectionManager.CurrentSection == SectionID.Login;
        });
        _bench.ArriveAtHome();
    }

    [Fact]
    public void WhoWasOnTheMapComesBackThereAlsoWhenTheNextSessionIsLostOnTheWay()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.Tolerate("No such session");
        _bench.Tolerate("401 Unauthorized");
        _bench.Control("signout");
        Hub.App.FullSync();
        _bench.StepUntil(() => _bench.Shows("box/answers/blue"));
        _bench.Pass(1);
        _bench.Press(Key.Enter);
        _bench.StepUntil(static () => Hub.SectionManager is { CurrentSection: SectionID.Login, IsSectionChangeInProgress: true, Activation.NextSection: SectionID.Navigation_System });
        _bench.Control("signout");
        Hub.App.FullSync();
        _bench.StepUntil(static () => Hub.App.SessionCount == 2);
        _bench.StepUntil(static () => !Utils.IsAppInitSection(Hub.SectionManager.CurrentSection));
        Assert.Equal(SectionID.Navigation_System, Hub.SectionManager.CurrentSection);
    }

    [Fact]
    public void ASessionLostOnTheWayBeginsTheWayAnewWithoutAWord()
    {
        _bench.StepUntil(() => _bench.Requests.Any(request => request.Contains("/galaxy_nodes_optimised")));
        _bench.Control("signout");
        _bench.Tolerate("No such session");
        _bench.StepUntil(() => IsHome() || _bench.Shows("errorPopup/window"));
        Assert.True(IsHome());
        Assert.Equal(2, _bench.Requests.Count(request => request.Contains("/check_account")));
    }

    [Fact]
    public void WhoHasToAcceptTermsGoesOnWhenTheServerKnows()
    {
        _bench.Control("terms on");
        _bench.StepUntil(() => _bench.Shows("sheet/continue") && _bench.TextOf("sheet/notice").Contains("privacy notice"));
        _bench.Pass(2);
        Assert.DoesNotContain(_bench.Requests, request => request.Contains("check_account"));

        _bench.Click("sheet/continue");
        _bench.StepUntil(IsHome);
        Assert.Single(_bench.Requests, request => request.StartsWith("POST") && request.Contains("/tos"));
    }

    [Fact]
    public void ADeveloperChoosesServersAndWhoHeIs()
    {
        _bench.Asks = true;
        _bench.Restart("MasterScene");
        ChooseServers();
        Assert.Equal(("", ""), (_bench.Find("email").GetComponent<TextField>()!.Text, _bench.Find("password").GetComponent<TextField>()!.Text));
        _bench.Click("debug/toggle");
        if (!_bench.Shows("panel/send"))
            _bench.Click("debug/toggle");
        foreach (var sent in new[] { "login_1.log", "login_2.log" })
        {
            _bench.Click("panel/send");
            _bench.StepUntil(() => _bench.TextOf("log/words").Contains($"sent as {sent}", StringComparison.Ordinal));
        }

        _bench.Click("debug/toggle");
        _bench.Click("sheet/random");
        _bench.ArriveAtHome();
        var player = _bench.TextOf("sign/commander");

        _bench.Restart("MasterScene");
        ChooseServers();
        Fill("password", "wrong");
        _bench.Expect("Login Error");
        _bench.ExpectAnyErrors();
        _bench.Click("sheet/go");
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"));
        _bench.Click("answers/primary");
        _bench.StepUntil(() => _bench.Shows("sheet/random") && !_bench.Shows("errorPopup/window"));
        _bench.Click("sheet/auto");
        _bench.ArriveAtHome();
        Assert.Equal(player, _bench.TextOf("sign/commander"));
    }

    [Fact]
    public void WhomTheServersDontKnowIsAskedWhetherHeHasPlayedBefore()
    {
        _bench.ExpectAnyErrors();
        _bench.Control("refuse create_account 12 account");
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("sheet/newcomer"));
        Assert.Equal("I’M NEW HERE", _bench.TextOf("sheet/newcomer"));

        _bench.Pass(1);
        _bench.Control("heal");
        _bench.Click("sheet/newcomer");
        _bench.ArriveAtHome();
    }

    [Fact]
    public void AtHomeTheConnectionIsTestedAndThePlayerSyncedAgainAndAgain()
    {
        _bench.ArriveAtHome();
        _bench.Pass(5);
        var before = _bench.Requests.Length;
        _bench.Pass(120);
        var later = _bench.Requests[before..];
        Assert.InRange(later.Count(request => request.Contains("crossdomain.xml")), 11, 13);
        Assert.InRange(later.Count(request => request.Contains("/sync ")), 1, 3);
    }

    [Theory]
    [InlineData("German", "Verbindung wird aufgebaut", "NOCH EINMAL")]
    [InlineData("Arabic", "جارٍ الاتصال", "أعد المحاولة")]
    public void TheWayInSpeaksThePlayersLanguageFromItsFirstWord(string language, string title, string retry)
    {
        Vantro.Client.Localization.LanguageManager.Instance.SelectedLanguage = Enum.Parse<Vantro.Client.Localization.Languages>(language);
        _bench.ExpectAnyErrors();
        _bench.Control("answer settings/live 500");
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("loading/title") && _bench.TextOf("loading/title") == title);
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"), 300);
        Assert.Equal(retry, _bench.TextOf("answers/primary"));
    }

    [Fact]
    public void NothingThatIsKeptSaysASessionOrAPassword()
    {
        _bench.ArriveAtHome();
        var account = Hub.App.AccountSystem.AccountInfo!;
        string[] secrets = [account.MasterSessionId, account.InstanceSessionId, account.AdHocPassword];
        Assert.DoesNotContain("", secrets);

        // A refused request is what logs speak of most.
        _bench.ExpectAnyErrors();
        _bench.Control("signout");
        Hub.App.FullSync();
        _bench.Pass(5);
        _bench.Restart(null);
        Assert.All(secrets, secret => Assert.DoesNotContain(_bench.KeptFiles(), file => file.Text.Contains(secret)));
    }

    private void ReadThatTheSessionIsOver()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        _bench.Control("signout");
        Hub.App.FullSync();
        _bench.StepUntil(() => _bench.Shows("box/answers/blue"));
        _bench.Pass(1);
    }

    private void ChooseServers()
    {
        _bench.StepUntil(() => _bench.Shows("sheet/instance") && !_bench.Shows("sheet/spinner"));
        _bench.Click("sheet/go");
        _bench.StepUntil(() => _bench.Shows("sheet/random"));
    }

    private void Fill(string field, string text)
    {
        _bench.Find(field).GetComponent<TextField>()!.Text = "";
        _bench.Click(field);
        _bench.Type(text);
    }

    private static bool IsHome() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior;

    /// <summary>Without what the client asks again and again, and with what belongs to a version or a player left out.</summary>
    private static string[] Paths(string[] requests) => requests.Select(request => request.Split(' ')[1])
        .Where(path => !s_besideTheWay.Any(path.Contains))
        .Select(path => path.Contains("/translations/") ? "/gateway/v2/translations" : path.Replace("/0.1.0.latest/", "/*/"))
        .Distinct()
        .Take(12)
        .ToArray();
}
