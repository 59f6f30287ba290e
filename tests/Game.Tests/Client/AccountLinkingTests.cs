using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Text.RegularExpressions;
using Halvane.Identity;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Login.Core;
using Vantro.Engine.Login.Platforms;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Chat;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.GameSettings;
using Vantro.Orvex.HailingFrequencies;
using Vantro.Orvex.Login;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Services;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Signing in through the browser, with a browser that the test plays.</summary>
[Collection("one client")]
public sealed partial class AccountLinkingTests : IDisposable
{
    private const string Email = "lark@players.example";

    private string _email = Email;

    private readonly PlayBench _bench = new("MasterScene");
    private readonly Func<string, Action?, bool> _realBrowser = OidcAuthorizer.OpenUrl;
    private string? _page;

    public AccountLinkingTests()
    {
        OidcAuthorizer.OpenUrl = (address, _) =>
        {
            _page = address;
            return true;
        };

        // Another process may play another of these tests, and each browser has to find its own game.
        var ports = LocalHttpListener.ListenerPorts;
        for (var i = 0; i < ports.Length; i++)
        {
            ports[i] = 10_000 + (Environment.ProcessId * ports.Length + i) % 10_000;
        }
    }

    private static string PlayerId => Hub.App.AccountSystem.AccountInfo!.InstanceAccountId;

    private static string PlayerName => Hub.App.AccountSystem.AccountInfo!.UserDisplayName;

    public void Dispose()
    {
        OidcAuthorizer.OpenUrl = _realBrowser;
        Display.Host = null;
        _bench.Dispose();
    }

    [Fact]
    public void ASecondDeviceIsLinkedAndThePlayerChoosesBetweenTwoAccounts()
    {
        _bench.ArriveAtHome();
        var (first, firstName) = (PlayerId, PlayerName);
        _bench.Control("give level 3");
        _bench.Control("give module 31 1");
        LinkNewIdentity();

        // Another device has its own account until the player signs in there.
        TakeDevice("client", "first");
        _bench.ArriveAtHome();
        var second = PlayerId;
        Assert.NotEqual(first, second);
        _bench.Control("give all to " + second);
        _bench.Pass(1);
        Assert.Equal(["1M", "1M", "1M", "5"], LookAtPossessions());
        SignIn("enter");
        _bench.StepUntil(() => _bench.Shows("accounts/other"));
        Assert.Contains(firstName, _bench.Texts);
        Assert.Contains(PlayerName, _bench.Texts);
        _bench.StepUntil(() => _bench.TextOf("other/profile/level/number") == "3");
        Assert.Equal("1", _bench.TextOf("current/profile/level/number"));

        TakeOther();
        Assert.Equal(first, PlayerId);
        Assert.Equal(["50", "0", "0", "1"], LookAtPossessions());
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Assert.Equal(first, PlayerId);
    }

    /// <summary>Two people share a device, and the game goes on in the same process.</summary>
    [Fact]
    public void WhoSignsInAfterSomebodyElseFindsNothingOfTheirs()
    {
        _bench.ArriveAtHome();
        LinkNewIdentity();
        TakeDevice("client", "first");
        _bench.ArriveAtHome();
        _bench.Control("give all to " + PlayerId);

        // A list of missions is open, a talk is read, the refinery shows what is owned, and a fleet has greeted.
        _bench.Go(SectionID.Missions_DailyGoals);
        _bench.Control("say Old_Barnaby me Psst");
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.ChatPrivateList) == 1);
        _bench.Go(SectionID.Chat_Private_List);
        _bench.Click("talks/list/view/content/partner");
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.ChatPrivateList) == 0);
        var talk = ChatManager.Instance.SelectedPrivateChannelId!;
        _bench.Go(SectionID.Shop_Refining_List);
        _bench.StepUntil(() => _bench.Texts.Contains("1M"));
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Control("send 1101");
        _bench.StepUntil(() => fleet.CurrentState == FleetState.IdleInSpace, 200);
        var dock = fleet.DrydockID;
        SignIn("enter");
        _bench.StepUntil(() => _bench.Shows("accounts/other"));
        HailingFrequenciesEvents.TriggerSentHailingFrequencyEvent(new(fleet.ID, 0, DateTimeUtils.UtcNow));
        Assert.True(HailingFrequenciesManager.Instance.GetHailingFrequencyCooldownForDock(dock) > 0);

        TakeOther();
        Assert.Multiple(
            () => Assert.Equal(SectionID.Missions_AcceptedList, MissionManager.Instance.LastMissionListSectionID),
            () => Assert.Equal(0, HailingFrequenciesManager.Instance.GetHailingFrequencyCooldownForDock(dock)),
            () => Assert.Equal(0, OrvexApp.Service<ChatService>().GetChannelLastViewedDate(talk)),
            () => Assert.Empty(ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Shop_List)!.ResourceList.SoftResources));
    }

    [Fact]
    public void ASignInMovesToTheAccountThatThePlayerKeeps()
    {
        _bench.ArriveAtHome();
        LinkNewIdentity();
        TakeDevice("client", "first");
        _bench.ArriveAtHome();
        var second = PlayerId;
        // It has an older one, too.
        _email = "wren@players.example";
        LinkNewIdentity();
        _email = Email;
        OrvexApp.Service<AccountService>().SetAccountName("en", "Wren", new CallbackContainer<int>(null, null));
        SignIn("enter");
        _bench.StepUntil(() => _bench.Shows("accounts/current"));
        _bench.Pass(1);
        Assert.Contains("Wren", _bench.Texts);
        Assert.DoesNotContain(PlayerName, _bench.Texts);

        // Nothing happens before the player is sure.
        _bench.Click("current/keepButton");
        _bench.Pass(1);
        _bench.Click("answers/back");
        _bench.Pass(1);
        _bench.Expect("Swapping account here");
        _bench.Click("current/keepButton");
        _bench.Pass(1);
        _bench.Click("answers/keep");
        Answer("The game restarts");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.ArriveAtHome();
        Assert.Equal(second, PlayerId);
        OpenSettings();
        _bench.StepUntil(() => _bench.Texts.Contains(Email));
    }

    [Fact]
    public void WhoGivesUpKeepsHisAccountAndCanTryAgain()
    {
        _bench.ArriveAtHome();
        var player = PlayerId;
        _bench.Tolerate("SocialAuthenticationFailure");
        var window = new CoveredWindow();
        Display.Host = window;
        SignIn("leave");
        Answer("Your account is unchanged");
        Assert.False(window.IsCovered);

        _bench.Tolerate("Canceling login");
        OpenPanel();
        _bench.Pass(1);
        _bench.Click("waiting/cancel");
        _bench.StepUntil(() => !_bench.Shows("waiting/cancel"));

        // What the browser brings now is for nobody.
        Assert.Throws<HttpRequestException>(() => Browse("join"));
        _bench.Pass(2);
        Assert.Equal(player, PlayerId);
        LinkNewIdentity(anew: false);
        Assert.Equal(player, PlayerId);
    }

    /// <summary>The page in the browser waits for as long as it likes.</summary>
    [Fact]
    public void ASignInEndsWithTheSessionAndTheNextOneCanBegin()
    {
        _bench.ArriveAtHome();
        OpenPanel();
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.App.SessionCount == 1);
        _bench.ArriveAtHome();
        Assert.Throws<HttpRequestException>(() => Browse("join"));
        LinkNewIdentity(anew: false);
    }

    [Fact]
    public void ALinkThatTheServerRefusesIsToldOnce()
    {
        _bench.ArriveAtHome();
        _bench.ExpectAnyErrors();
        SignIn("join");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("you can then play this account")));
        _bench.Pass(1);
        _bench.Control("refuse auth 1 full");
        Press("YES");
        Answer("Please try again later");
        _bench.Pass(1);
        Assert.False(ConflictPanelViewController.IsOpen && _bench.Shows("outcome/ok"));
        _bench.Control("heal");
        LinkNewIdentity(anew: false);
    }

    [Fact]
    public void WhoHasPlayedBeforeFindsHisAccountWhenTheDeviceIsUnknown()
    {
        _bench.ArriveAtHome();
        var player = PlayerId;
        LinkNewIdentity();
        _bench.ExpectAnyErrors();
        _bench.Control("refuse create_account 12 account");
        TakeDevice("client", "first");
        _bench.StepUntil(() => _bench.Shows("sheet/existing"));
        _bench.Pass(1);
        _bench.Control("heal");
        _page = null;
        _bench.Click("sheet/existing");
        _bench.StepUntil(() => _page is not null);
        Browse("enter");
        _bench.ArriveAtHome();
        Assert.Equal(player, PlayerId);
    }

    /// <summary>Built up to the edge of the phone's service, which the test plays.</summary>
    [Fact]
    public void AGamesServiceOfAPhoneProvesWhoThePlayerIs()
    {
        _bench.ArriveAtHome();
        var phone = new Phone();
        GamesService.Active = phone;
        var service = Hub.App.AccountSystem.LoginController!.AuthenticationService;
        var platform = new GooglePlayGamesAuthentication(service.AuthenticationPlatform.AuthenticationPlatformConfiguration, service);
        var answers = new List<string>();
        _bench.Expect("Login failed. busy");
        platform.Authenticate(error => answers.Add($"{error?.Message}"));
        Assert.Equal(0, phone.CodesAsked);

        phone.Owner = new SocialUser("g1", "Lark");
        platform.Authenticate(error => answers.Add(error?.Message ?? "fine"));
        Assert.Equal(["busy", "fine"], answers);
        Assert.Equal(("g1", "Lark", "code 1"), (platform.UserId, platform.UserDisplayName, platform.AuthCode));
        (GamesService.Active, SocialUser.Local) = (null, null);
    }

    /// <summary>By the browser.</summary>
    private sealed class CoveredWindow : IDisplay
    {
        public bool IsCovered { get; private set; } = true;

        public FullScreenMode Mode { get; set; } = FullScreenMode.Windowed;

        public Resolution Current => new(Screen.Width, Screen.Height, 60);

        public IReadOnlyList<Resolution> Supported => [Current];

        public void Resize(int width, int height)
        {
        }

        public void BringForward() => IsCovered = false;
    }

    private sealed class Phone : GamesService
    {
        public SocialUser? Owner { get; set; }

        public int CodesAsked { get; private set; }

        public override void Authenticate(Action<bool, string> onResult)
        {
            SocialUser.Local = Owner;
            onResult(Owner is not null, Owner is null ? "busy" : "");
        }

        public override void GetAnotherServerAuthCode(Action<string> onReceived) => onReceived($"code {++CodesAsked}");

        public override void SignOut()
        {
        }
    }

    private void LinkNewIdentity(bool anew = true)
    {
        SignIn(anew ? "join" : "enter");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("you can then play this account")));
        _bench.Pass(1);
        Press("YES");
        Answer("opens it on every device");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior);
        OpenSettings();
        _bench.StepUntil(() => _bench.Texts.Contains(_email));
    }

    /// <summary>Goes on with the files of another device, or with none.</summary>
    private void TakeDevice(string now, string away) => _bench.Restart("MasterScene", folder => Directory.Move(Path.Combine(folder, now), Path.Combine(folder, away)));

    /// <summary>Goes on with the account of the identity, not with the one that the device has had.</summary>
    private void TakeOther()
    {
        _bench.Pass(1);
        _bench.Click("other/keepButton");
        _bench.Pass(1);
        _bench.Click("answers/keep");
        Answer("The game restarts");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.ArriveAtHome();
    }

    private void SignIn(string button)
    {
        OpenPanel();
        Browse(button);
    }

    private void OpenPanel()
    {
        OpenSettings();
        // The button waits for the answer who is signed in already.
        _bench.StepUntil(static () => Scenes.FindAll<Label>().Find(static label => label.Layout.Text is "SIGN IN" or "CHANGE")?.GetComponentInParent<Button>() is { Interactable: true });
        _page = null;
        Press("SIGN IN", "CHANGE");
        _bench.StepUntil(() => _page is not null);
    }

    private void OpenSettings()
    {
        _bench.Pass(1);
        if (Hub.SectionManager.CurrentSection != SectionID.GameSettings)
        {
            _bench.LeaveFor(SectionID.GameSettings, SettingsSectionCategory.GeneralSettings);
        }

        _bench.StepUntil(() => _bench.Shows("header/back") && !Hub.SectionManager.IsSectionChangeInProgress);
        _bench.Pass(1);
    }

    private void Press(params string[] words) =>
        _bench.Click(((RectTransform)Scenes.FindAll<Label>().First(label => words.Contains(label.Layout.Text)).Transform).ScreenRect.Center);

    /// <summary>Closes the message that says this.</summary>
    private void Answer(string words)
    {
        _bench.StepUntil(() => _bench.Texts.Any(text => text.Contains(words)));
        _bench.Pass(1);
        _bench.Press(Vantro.Engine.Input.Key.Escape);
    }

    /// <summary>Reads what the player owns in places that are still there when another player comes: the resources for officers and techs, and the level of the refinery.</summary>
    private string[] LookAtPossessions() =>
    [
        .. Read(SectionID.OfficerInventory, "/resources/soft/"), .. Read(SectionID.ForbiddenTech_Management, "/resources/soft/"), .. Read(SectionID.Shop_Refining_List, "/stat/value")
    ];

    private List<string> Read(SectionID place, string part)
    {
        _bench.Go(place);
        return Scenes.FindAll<Label>().Where(label => Elements.PathOf(label.SceneObject).Contains(part, StringComparison.Ordinal)).Select(static label => label.Layout.Text).ToList();
    }

    /// <summary>Opens the page, fills in its form, presses a button and follows where that leads.</summary>
    private void Browse(string button)
    {
        using var browser = new HttpClient(new HttpClientHandler { AllowAutoRedirect = false });
        var form = Hidden().Matches(Read(browser.Send(new HttpRequestMessage(HttpMethod.Get, Follow(browser, _page!)))))
            .ToDictionary(static field => field.Groups[1].Value, static field => WebUtility.HtmlDecode(field.Groups[2].Value));
        form["email"] = _email;
        form["password"] = "correct horse";
        form["do"] = button;
        var answer = browser.Send(new HttpRequestMessage(HttpMethod.Post, _bench.Server.Address.Url + "/identity/authorize") { Content = new FormUrlEncodedContent(form) });
        Assert.Equal(HttpStatusCode.SeeOther, answer.StatusCode);
        Assert.StartsWith("http://localhost:", answer.Headers.Location!.ToString());
        var end = browser.Send(new HttpRequestMessage(HttpMethod.Get, answer.Headers.Location));
        Assert.Contains(button == "leave" ? "/pages/not-signed-in" : "/pages/signed-in", end.Headers.Location!.ToString());
    }

    /// <summary>Past the page that ends an earlier sign-in, where there was one.</summary>
    private static string Follow(HttpClient browser, string address) =>
        browser.Send(new HttpRequestMessage(HttpMethod.Get, address)).Headers.Location?.ToString() ?? address;

    private static string Read(HttpResponseMessage reply)
    {
        using var text = new StreamReader(reply.Content.ReadAsStream());
        return text.ReadToEnd();
    }

    [GeneratedRegex("type=\"hidden\" name=\"([^\"]*)\" value=\"([^\"]*)\"")]
    private static partial Regex Hidden();
}
