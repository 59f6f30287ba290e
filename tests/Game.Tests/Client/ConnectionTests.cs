/*
 * Drives the whole client through a PlayBench and checks what is on screen when a socket is cut,
 * the servers close for maintenance, the stored sessions go back or an unknown error comes in. The
 * tests reach the starbase through ArriveAtHome, which waits until both channels are up, then send
 * the bench text commands and step until a badge, a box or a section appears. Tests that need
 * bad_network_reset_dialog switch it on and restart the scene before they arrive. xUnit makes a
 * new instance for each case, so each one has its own bench, which Dispose ends.
 */
using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.MaintenanceMode;
using Vantro.Orvex.Navigation;
using Vantro.OrvexPlatform.Services;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What a player sees of a bad line while playing.</summary>
[Collection("one client")]
public sealed class ConnectionTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    /// <summary>
    /// Follows the canvas groups from the badge outwards. One group with alpha 0 is enough to hide
    /// it: 0.4 inside 1 counts as shown, 1 inside 0 doesn't.
    /// </summary>
    private bool IsBadgeShown
    {
        get
        {
            var isSeen = true;
            for (var group = CanvasGroup.Above(_bench.Find("connectionBadge").Transform); group is not null; group = group.Outer)
            {
                isSeen &= group.Alpha > 0;
            }

            return isSeen;
        }
    }

    private static bool IsAtHome => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior;

    public void Dispose() => _bench.Dispose();

    [Theory]
    [InlineData("game")]
    [InlineData("platform")]
    public void ALineThatIsSoonBackCostsNothing(string channel)
    {
        _bench.Control("feature bad_network_reset_dialog on");
        _bench.Restart("MasterScene");
        ArriveAtHome();
        Assert.False(IsBadgeShown);

        // The answer counts the sockets, so this also proves that just one was open on the
        // channel.
        Assert.Equal("1 sockets cut", _bench.Control("cut " + channel));
        _bench.Step(2);
        Assert.True(IsBadgeShown);
        Assert.True(_bench.Shows("connectionBadge/lost"));
        // Whoever is led through the login is at home again before that.
        _bench.PassWithout(static () => !IsAtHome, 4);
        Assert.False(IsBadgeShown);
        // Keeps watching after the badge has gone, so that a login that starts late fails the test
        // too.
        _bench.PassWithout(static () => !IsAtHome, 10);
    }

    [Theory]
    [InlineData(SectionID.Starbase_Interior)]
    [InlineData(SectionID.Navigation_Galaxy)]
    [InlineData(SectionID.Navigation_System)]
    public void ALostLineLeadsThroughTheLoginToTheSamePlace(SectionID place)
    {
        const long star = 1101;
        _bench.Control("feature bad_network_reset_dialog on");
        _bench.Restart("MasterScene");
        ArriveAtHome();
        // Only the system map needs a fleet out there: it is sent to star 1101 and must idle in
        // space before the map opens on that star.
        if (place == SectionID.Navigation_System)
        {
            _bench.Control($"send {star}");
            _bench.StepUntil(static () => FleetsManager.Instance.GetSelectedFleetData()!.CurrentState == FleetState.IdleInSpace, 200);
        }

        if (place == SectionID.Starbase_Interior)
            _bench.Go(place);
        else
            _bench.OpenMap(place == SectionID.Navigation_System ? new NodeAddress(star) : NodeAddress.GalaxyAddress);
        // The list is opened on top of the place, so the way back has to remember what was beneath
        // it and not just the current section.
        _bench.Go(SectionID.InventoryList);
        // While /push/ answers 503 the cut line can't come back by itself, as it does in the test
        // above. This has to be set before the cut.
        _bench.Control("answer /push/ 503");
        _bench.Control("cut game");
        _bench.Pass(4);
        Assert.True(SectionID.InventoryList.IsCurrent);
        _bench.StepUntil(() => _bench.Shows("box/answers"), 4);
        // The line is healed before the click, because the click leads into a login that has to
        // get through.
        _bench.Control("heal");
        _bench.Pass(1);
        _bench.Click("box/answers/blue");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.Await(place);
        // The section alone doesn't tell which system is on view, so the address is awaited as
        // well.
        if (place == SectionID.Navigation_System)
            _bench.StepUntil(static () => MapPlay.Map.ViewData.ViewingAddress.System == star);
    }

    [Fact]
    public void WithoutTheFeatureALostLineOnlyShows()
    {
        ArriveAtHome();
        _bench.Control("answer /push/ 503");
        _bench.Control("cut game");
        // The feature isn't switched on here, so the player must stay at home for as long as the
        // line is refused.
        _bench.PassWithout(static () => !IsAtHome, 10);
        Assert.True(IsBadgeShown);
    }

    [Fact]
    public void ALostLineShowsBesideTheNameOfTheSystemOnView()
    {
        ArriveAtHome();
        NavigationSectionManager.ChangeNavigationSection(new NodeAddress(OrvexApp.Service<StarbaseService>().GetStarbaseAddress().System), null, false, false, null);
        _bench.Await(SectionID.Navigation_System);
        _bench.Control("answer /push/ 503");
        _bench.Control("cut game");
        _bench.Pass(4);
        Assert.True(IsBadgeShown);
        Assert.False(PlaceOf("connectionBadge").Overlaps(PlaceOf("center/place")));

        Rect PlaceOf(string path) => ((RectTransform)_bench.Find(path).Transform).ScreenRect;
    }

    [Fact]
    public void WhoPlaysWhenTheServersCloseIsToldWhyAndGetsInAgainWhenTheyOpen()
    {
        ArriveAtHome();
        _bench.Control("maintenance all");
        // Asks at once, so that the box can be expected within the short wait that follows.
        MaintenanceModeManager.Instance.CheckNow();
        _bench.StepUntil(() => _bench.Shows("box/answers"), 2);
        Assert.Contains(Words("login", "login_maintenance_title"), _bench.Texts);

        _bench.Pass(1);
        _bench.Click("box/answers/blue");
        // The servers are still closed, so the first answer only leads to a popup with the same
        // title.
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"));
        Assert.Contains(Words("login", "login_maintenance_title"), _bench.Texts);
        _bench.Control("maintenance off");
        // Nothing is clicked after the servers open: the client has to get in by its own repeated
        // attempts.
        _bench.StepUntil(() => IsAtHome && _bench.Shows("sign/commander"), 120);
    }

    /// <summary>Whichever server is the first to say so.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoseStoreWentBackToACopyReadsItOnceAndPlaysOn(bool isPlatformFirst)
    {
        ArriveAtHome();
        _bench.ExpectAnyErrors();
        _bench.Server.Get<Database>().InTransaction(_bench.Server.Get<Sessions>().GoBack);
        // The call decides which server meets the old session first: the heartbeat goes to the
        // platform, the full sync to the game server.
        if (isPlatformFirst)
        {
            OrvexApp.Service<AccountService>().Heartbeat(null);
        }
        else
        {
            Hub.App.FullSync();
        }

        // A platform that refuses is asked several times.
        _bench.StepUntil(() => _bench.Shows("box/answers"), 60);
        Assert.Contains(Words("shared_common", "user_authentication_error_104"), _bench.Texts);
        Assert.Contains(Words("utility", "invalid_session_button"), _bench.Texts);
        _bench.Pass(1);
        _bench.Click("box/answers/blue");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Login);
        ArriveAtHome();
        // The box has to be gone after the second arrival, or the player would be sent round in a
        // circle.
        Assert.False(_bench.Shows("box/answers"));
    }

    [Fact]
    public void AnErrorThatNobodyHasPutIntoWordsIsToldAllTheSame()
    {
        ArriveAtHome();
        // There is no text for code 3 in the category "odd", so the general title has to stand in.
        Hub.GsErrorHandler.OnGSError(new GSError { Type = GSError.ErrorType.SERVER, Code = 3, Category = "odd", CallbackErrorHandling = CallbackErrorHandling.HandleError });
        _bench.StepUntil(() => _bench.Shows("box/answers"), 2);
        Assert.Contains(Words("shared_common", "shared_error_title"), _bench.Texts);
    }

    /// <summary>
    /// LocaleTextContext takes the id first and the category second, the other way round from this
    /// method.
    /// </summary>
    private static string Words(string category, string id) => LocaleUtilities.Localize(new LocaleTextContext(id, category), false, false);

    private void ArriveAtHome()
    {
        _bench.Tolerate("WebSocket got error");
        _bench.ArriveAtHome();
        // Waits for a status line that ends with both channels. A line that ends with " game"
        // alone isn't enough, as a test may cut either one next.
        _bench.StepUntil(() => _bench.Control("status").Split('\n').Any(line => line.EndsWith(" game platform", StringComparison.Ordinal)));
        // The first test of the connection tells that a player is there.
        _bench.Pass(11);
    }
}
