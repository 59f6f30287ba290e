using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Vantro;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Bookmarks;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.TextSuggestion;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class BookmarkTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void APlaceIsKeptFoundAfterARestartAndLeadsThere()
    {
        OpenMap();
        var star = Scenes.FindAll<NavigationStarEntityWidget>()
            .First(static star => star.Context.ID != GameWorldManager.Instance.GetHomeGalaxyNode().ID && star.GetComponent<CanvasGroup>()!.Alpha > 0);
        var neighbour = star.Context.ID;
        _bench.Click(star.GetComponentInChildren<Label>()!);
        _bench.Pass(2);
        _bench.Click("keep");
        Arrive(SectionID.Bookmarks_Details);
        Assert.Equal(NameOf(neighbour), Scenes.FindAll<TextField>().Single().Text);
        Assert.Equal("Up to 25 characters", _bench.TextOf("box/limit"));
        _bench.Pass(1);
        _bench.Type("!");
        Assert.Equal(NameOf(neighbour) + "!", Scenes.FindAll<TextField>().Single().Text);
        _bench.Click("tags/enemy");
        _bench.Click("box/save");
        Arrive(SectionID.Navigation_Galaxy);
        _bench.Pass(2);

        _bench.Restart("MasterScene");
        OpenMap();
        _bench.Click("tools/bookmarks");
        Arrive(SectionID.Bookmarks_Main);
        var row = Assert.Single(Scenes.FindAll<BookmarkListWidget>(), static row => row.Context != null);
        Assert.Equal((neighbour, BookmarkCategory.Enemy), (row.Context.SystemID, row.Context.CategoryEnum));
        _bench.Click("tabs/friends");
        _bench.Pass(1);
        Assert.DoesNotContain(Scenes.FindAll<BookmarkListWidget>(), static row => row.Context != null);
        Assert.True(SaysNothingIsThere());
        _bench.Click("tabs/enemies");
        _bench.Pass(1);
        Assert.False(SaysNothingIsThere());

        // None of the player's fleets has been there, so the star is shown from outside.
        _bench.Click("buttons/locate");
        Arrive(SectionID.Navigation_Galaxy);
        _bench.StepUntil(() => Scenes.FindAll<SelectionReticleEntity>().Any(reticle => reticle.ID == neighbour));
    }

    [Fact]
    public void WhatWasWrittenOfAPlaceIsStillThereForWhoSharesItFirst()
    {
        OpenMap();
        _bench.Tap(POI.Get(GameWorldManager.Instance.GetHomeGalaxyNode().ID)!);
        _bench.Pass(2);
        _bench.Click("keep");
        Arrive(SectionID.Bookmarks_Details);
        _bench.Pass(1);
        var name = Name;
        _bench.Type("!");
        _bench.Click("tags/enemy");
        _bench.Click("box/share");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection != SectionID.Bookmarks_Details && !Hub.SectionManager.IsSectionChangeInProgress);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        Arrive(SectionID.Bookmarks_Details);
        Assert.Equal((name + "!", true), (Name, _bench.Shows("tags/enemy/on")));

        // Whoever leaves without saving hasn't changed anything.
        _bench.Press(Key.Escape);
        Arrive(SectionID.Navigation_Galaxy);
        _bench.Pass(1);
        _bench.Click("keep");
        Arrive(SectionID.Bookmarks_Details);
        Assert.Equal((name, false), (Name, _bench.Shows("tags/enemy/on")));
    }

    [Fact]
    public void ASharedStationHasItsOwnersNameAlsoWhereNobodyKnewThem()
    {
        _bench.ArriveAtHome();
        var others = _bench.Server.Get<AccountBook>().All().FindAll(static other => other.IsPlayedByServer);
        // Somebody else was asked about just now, so others would have to wait.
        UserProfileManager.Instance.GetUserProfile(others[^1].Id, null, true);
        _bench.Pass(0.5f);
        Share(others[^2].Id);
        _bench.Await(SectionID.Chat_Main);
        _bench.Pass(0.5f);
        Assert.Contains(others[^2].Name, Name, StringComparison.Ordinal);

        // A slow server doesn't keep the player from the chat.
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.Control("delay user_profile/profiles 10");
        Share(others[^3].Id);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Chat_Main, 3);

        static void Share(string owner) => BookmarksManager.Instance.ShareBookmarkLocation(
            new Bookmark(NavigationUtils.GetSystemLocation(1001, 12, -40.5f, 0)!, BookmarkLocationType.PlayerStation) { UserProfileId = owner });
    }

    private static string Name => Scenes.FindAll<TextField>().Single().Text;

    private static bool SaysNothingIsThere() =>
        !Scenes.FindAll<Label>().Single(static label => label.Layout.Text.StartsWith("Nothing here yet.", StringComparison.Ordinal)).GetComponent<CanvasGroup>()!.IsWithheld;

    [Fact]
    public void APlaceInTheSystemOnViewIsChosen()
    {
        OpenMap();
        var home = GameWorldManager.Instance.GetHomeGalaxyNode();
        FleetsManager.Instance.OnViewLocationInSpace(home.Address, null, false, null, 0, false);
        Arrive(SectionID.Navigation_System);
        _bench.StepUntil(static () => Scenes.FindAll<NavigationPlanetEntity>().Any(static planet => planet.Data != null));

        var planet = Scenes.FindAll<NavigationPlanetEntity>().First(static planet => planet.Data != null);
        BookmarksManager.Instance.ViewLocation(new Location(home.Address, home.GalaxyPosition, planet.Transform.Position, NodeDepth.SolarSystem, planet.ID));
        _bench.StepUntil(() => Scenes.FindAll<SelectionReticleEntity>().Any(reticle => reticle.ID == planet.ID && reticle.Transform.Position == planet.Body.Position));
    }

    /// <summary>It marked the place on the map, as if nothing were there, and named only the star.</summary>
    [Fact]
    public void AMineThatIsKeptIsCalledByItsPlaceAndOpensItsPanel()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        var mine = Hub.App.GameServer!.Models.FetchModel<SystemMineNodes>()!.Mines.Keys.First();
        _bench.BringIntoView(POI.Get(mine)!);
        _bench.Tap(POI.Get(mine)!);
        _bench.StepUntil(() => _bench.Shows("MiningObjectViewerWidget/title/name") && _bench.Shows("orders/keep"));
        _bench.Pass(1);
        var name = _bench.TextOf("MiningObjectViewerWidget/title/name");
        Assert.False(_bench.Shows("orders/keep/kept"));
        _bench.Click("orders/keep");
        Arrive(SectionID.Bookmarks_Details);
        _bench.Click("box/save");
        Arrive(SectionID.Navigation_System);
        _bench.StepUntil(() => _bench.Shows("orders/keep/kept"));

        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.Click("tools/bookmarks");
        Arrive(SectionID.Bookmarks_Main);
        Assert.Equal(name, _bench.TextOf("row/system"));
        _bench.Click("buttons/locate");
        Arrive(SectionID.Navigation_System);
        _bench.StepUntil(() => _bench.Shows("MiningObjectViewerWidget/title/name") && _bench.TextOf("MiningObjectViewerWidget/title/name") == name);
    }

    [Fact]
    public void WhoChangesAPlaceFarDownTheListComesBackToIt()
    {
        OpenMap();
        var home = GameWorldManager.Instance.GetHomeGalaxyNode();
        for (var place = 0; place < 20; place++)
        {
            var bookmark = new Bookmark(new Location(home.Address, home.GalaxyPosition, new Vector3(place * 10, 0, 0), NodeDepth.SolarSystem, 0), BookmarkLocationType.SystemSpace) { Name = $"Place {place}" };
            BookmarksManager.Instance.SaveBookmark(bookmark);
            _bench.Pass(0.5f);
        }

        _bench.Click("tools/bookmarks");
        Arrive(SectionID.Bookmarks_Main);
        var list = Scenes.FindAll<SmartScroller>().Single(static list => list.Name == "list" && list.SceneObject.ActiveInHierarchy);
        list.TryScrollToIndex(15, 0.5f, 0.5f, 0, null);
        _bench.Pass(1);
        var seen = list.GetMiddleIndex();
        Assert.InRange(seen, 12, 18);

        _bench.Click(Scenes.FindAll<BookmarkListWidget>().Where(static row => row.Context != null).Select(static row => row.SceneObject.Find("buttons/edit")!).First(PlayBench.TakesClicks));
        Arrive(SectionID.Bookmarks_Details);
        _bench.Press(Key.Escape);
        Arrive(SectionID.Bookmarks_Main);
        Assert.Equal(seen, Scenes.FindAll<SmartScroller>().Single(static list => list.Name == "list" && list.SceneObject.ActiveInHierarchy).GetMiddleIndex());

        _bench.Click("tabs/favourites");
        _bench.Click("tabs/all");
        _bench.Pass(1);
        Assert.InRange(list.GetMiddleIndex(), 0, 6);
    }

    [Fact]
    public void PlacesThatCantBeReadAreKeptAside()
    {
        _bench.ArriveAtHome();
        byte[] broken = [0x0A, 0x7F, 1, 2];
        var isSaved = false;
        Hub.App.SaveSystem.Cloud.Save(CloudFileType.Startup, CloudSectionType.Bookmarks, broken,
            new CallbackContainer<int>(_ => isSaved = true, null, CallbackErrorHandling.HandleError), MergeFileStrategy.NoSaveBeforeLoad);
        _bench.StepUntil(() => isSaved);
        _bench.Expect("Failed Loading Bookmarks");
        BookmarksManager.Instance.LoadBookmarksFromCloud();
        _bench.StepUntil(static () => Directory.GetFiles(AppInfo.DataFolder, "bookmarks-*").Length > 0);
        Assert.Equal(broken, File.ReadAllBytes(Directory.GetFiles(AppInfo.DataFolder, "bookmarks-*").Single()));
    }

    [Fact]
    public void ASystemIsFoundByItsNameAndAPlaceInItByItsCoordinates()
    {
        OpenMap();
        _bench.Click("tools/bookmarks");
        Arrive(SectionID.Bookmarks_Main);
        _bench.Click("search");
        Arrive(SectionID.Bookmarks_Search_Coordinates);

        // Whoever comes here can type at once.
        Assert.False(_bench.Find("box/go").GetComponent<Button>()!.Interactable);
        _bench.Type("Nowhere");
        Assert.Equal("Nowhere", _bench.Find("box/system").GetComponent<TextField>()!.Text);
        _bench.Press(Key.Enter);
        _bench.Pass(1);
        Assert.Contains("No star system has this name.", _bench.Texts);
        Assert.False(_bench.Find("box/go").GetComponent<Button>()!.Interactable);
        Assert.True(TextInput.IsActive);

        var home = NameOf(GameWorldManager.Instance.GetHomeGalaxyNode().ID);
        Write("box/system", home.ToLowerInvariant()[1..^1]);
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<TextSuggestionButtonWidget>().Single(button => button.GetComponentInChildren<Label>()!.Text == home).GetComponentInChildren<Label>()!);
        _bench.Pass(1);
        Assert.Equal(home, _bench.Find("box/system").GetComponent<TextField>()!.Text);
        Write("box/x", "120,5");
        // As an Arabic keyboard writes -40.
        Write("box/y", "\u061C-\u0664\u0660");
        Write("box/system", home[..^1]);
        _bench.Click("box/go");
        Arrive(SectionID.Navigation_System);
        _bench.Pass(1);
        Assert.Equal(GameWorldManager.Instance.GetHomeGalaxyNode().ID, Map.ViewData.ViewingAddress.System);
        Assert.Equal((120.5f, -40f), (Focus.X, Focus.Z), (expected, actual) => Vector2.Distance(new(expected.Item1, expected.Item2), new(actual.Item1, actual.Item2)) < 2);

        // The very place is marked, and a fleet can be sent there at once.
        _bench.StepUntil(static () => Scenes.FindAll<SelectionReticleEntity>().Any(static mark => mark.Data is { Targeting: false } place && MathF.Abs(place.SystemPosition.X - 120.5f) < 1));
    }

    [Fact]
    public void AStarIsAlsoFoundByItsLatinName()
    {
        const long aldermere = 1001;
        _bench.ArriveAtHome();
        LanguageManager.Instance.SelectedLanguage = Languages.Japanese;
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();

        var stars = TextSuggestionManager.SystemNames;
        stars.Initialize();
        _bench.StepUntil(() => stars.SuggestionsDataStatus == DataStatus.Done);
        Assert.Equal(["オルダーミア"], stars.RetrieveSuggestions("aldermer", 3));
        Assert.Equal((aldermere, aldermere), (stars.GetNodeIdForSystemName("aldermere"), stars.GetNodeIdForSystemName("オルダーミア")));
        stars.Clear();
    }

    private static string NameOf(long system) => LocaleUtilities.Localize(new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [system] }, false, false);

    private static Vector3 Focus => NavigationSectionManager.Instance.NavigationTransitionAnimator.CurrentPosition;

    private static NavigationManager Map => NavigationSectionManager.Instance.NavigationManager;

    private void OpenMap()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        _bench.Click("screen/map");
        _bench.StepUntil(static () => NavigationSectionManager.Initialized && Map.ViewData.ViewingAddress.NodeDepth == NodeDepth.Galaxy);
        Arrive(SectionID.Navigation_Galaxy);
        _bench.Pass(2);
    }

    private void Arrive(SectionID section)
    {
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == section && !Hub.SectionManager.IsSectionChangeInProgress);
        _bench.Pass(1);
    }

    private void Write(string field, string text)
    {
        _bench.Find(field).GetComponent<TextField>()!.Text = "";
        _bench.Click(field);
        _bench.Type(text);
    }
}
