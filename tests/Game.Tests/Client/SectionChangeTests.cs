/*
 * Drives the whole client frame by frame and checks what is visible, stored and sent while it
 * moves between sections, restarts or fails to load a place. A test advances the client through
 * its PlayBench (StepUntil for a condition, Step for frames, Pass for a stretch of time) and then
 * reads the outcome from the static Hub, Scenes, Clock and Preferences. Because that state is
 * static, a test first waits for a known point, usually IsHome, before it acts. The last tests
 * reach into private fields by reflection to provoke failures that ordinary play doesn't bring
 * about.
 */
using System;
using System.Linq;
using System.Reflection;
using Orvex.Game.Tests.Bench;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.GameSettings;
using Vantro.Orvex.LoadingScreen;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What the player sees between two sections.</summary>
[Collection("one client")]
public sealed class SectionChangeTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so every case starts its own
    /// bench and Dispose ends it. The shared collection keeps the cases from running side by side
    /// on the static client state.
    /// </summary>
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>
    /// The section alone isn't enough: a change may still be in progress while CurrentSection
    /// already, or still, names the starbase.
    /// </summary>
    private static bool IsHome => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior && !Hub.SectionManager.IsSectionChangeInProgress;

    /// <summary>The old game is never seen again, though a reload ends all screens, and may begin in the middle of a change.</summary>
    [Fact]
    public void ANewStartIsCoveredFromTheGameToTheLogin()
    {
        _bench.StepUntil(() => IsHome);
        _bench.Pass(1);
        // The change is begun and deliberately not awaited; the assertion below proves that the
        // reload really falls into the middle of it.
        _bench.LeaveFor(SectionID.Bookmarks_Main);
        Assert.True(Hub.SectionManager.IsSectionChangeInProgress);
        Hub.App.Reload();
        _bench.StepUntil(() => Hub.UI.LoadingManager!.IsCovering && Hub.UI.IsLoadingScreenActive);
        // The cover is checked before each step, so a single open frame fails the test. The
        // message names the activation state at that moment, which tells where the gap is.
        while (Hub.SectionManager.CurrentSection != SectionID.Login)
        {
            Assert.True(IsCovered(), $"The game can be seen in {Hub.SectionManager.Activation}.");
            _bench.Step();
        }
    }

    /// <summary>The first place of the game takes longer than others, and a dark window would look like a broken one.</summary>
    [Fact]
    public void BehindTheLoginThePlayerReadsAtOnceWhatIsLoaded()
    {
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Login && Hub.UI.IsLoadingScreenActive && Hub.UI.LoadingManager!.IsCovering);
        Assert.Equal(1, Scenes.FindAll<TransitionViewController>().Single().SceneObject.Find("cover/waiting")!.GetComponent<CanvasGroup>()!.Alpha);
    }

    /// <summary>The title fades while the first loading screen comes, and both have a line at the bottom.</summary>
    [Fact]
    public void TheTipAndTheWordsOfTheTitleDoNotLieOnEachOther()
    {
        // Both lines must be visible in the same frame, otherwise comparing their areas would say
        // nothing about what the player sees.
        _bench.StepUntil(static () => IsSeen("waiting/tip") && IsSeen("loadingScreen/info"));
        Assert.False(AreaOf("waiting/tip").Overlaps(AreaOf("loadingScreen/info")));

        // A path that isn't there yet counts as not seen, so the wait goes on instead of failing.
        static bool IsSeen(string path) => Elements.TryFind(path) is { } words && CanvasGroup.Above(words.Transform)!.TotalAlpha > 0;
        Rect AreaOf(string path) => ((RectTransform)_bench.Find(path).Transform).ScreenRect;
    }

    /// <summary>Loading goes faster with more frames, which must not cost the player the chosen rate.</summary>
    [Fact]
    public void TheFrameRateIsThePlayersOwnAgainAfterEveryLoading()
    {
        const string key = "QualityManager/TargetFPSUserSetting";
        // Written before the restart, so that the new client finds it when it starts. At 60 the
        // chosen rate equals the loading rate; only the run with 30 below can tell the two apart.
        Preferences.SetInt(key, 60);
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => IsHome);
        Assert.Equal((60, 60), (Clock.TargetFrameRate, Preferences.GetInt(key)));

        Preferences.SetInt(key, 30);
        _bench.Restart("MasterScene");
        // The first round follows the restart and the second the reload at the end of the first,
        // so the rate must come back after both kinds of start.
        for (var session = 0; session < 2; session++)
        {
            _bench.StepUntil(() => Clock.TargetFrameRate == 60 && Hub.SectionManager.CurrentSection == SectionID.Login);
            // The raised rate may be on the clock only: if 60 were stored, the player's 30 would
            // be lost.
            Assert.Equal(30, Preferences.GetInt(key));
            _bench.StepUntil(() => IsHome);
            Assert.Equal((30, 30), (Clock.TargetFrameRate, Preferences.GetInt(key)));
            Hub.App.Reload();
        }
    }

    /// <summary>However fast the player goes back and forth: one place is shown, and nothing is left of the other.</summary>
    [Fact]
    public void GoingBackAndForthLeavesNothingBehind()
    {
        _bench.StepUntil(() => IsHome);
        _bench.Pass(1);
        var objects = 0;
        for (var visit = 0; visit < 50; visit++)
        {
            // Every third time the way leads back at once, in the middle of the change.
            _bench.Click("screen/settings");
            // Visits 0, 3, 6 and so on up to 48 skip this wait and go back mid-change, which makes
            // 17 of the 50; the other 33 let the settings open fully.
            if (visit % 3 > 0)
            {
                _bench.StepUntil(() => _bench.Shows("header/back") && !Hub.SectionManager.IsSectionChangeInProgress);
                _bench.Pass(0.5f);
            }

            // Escape is pressed again at every check, so the way home doesn't hang on one press
            // that comes in the middle of a change.
            _bench.StepUntil(() =>
            {
                _bench.Press(Key.Escape);
                return IsHome;
            });
            _bench.Pass(1);
            Assert.True(_bench.Shows("screen/settings") && !_bench.Shows("header/back"));
            // The count is taken after the third visit, when one hasty and two full visits have
            // already made what is made only once. Anything left behind by the 47 later visits
            // shows as a difference, inactive objects included.
            objects = visit == 2 ? Scenes.FindAll<Transform>(includeInactive: true).Count : objects;
        }

        Assert.Equal(objects, Scenes.FindAll<Transform>(includeInactive: true).Count);
        // Going back must also take the visited place out of the history, which would otherwise
        // grow with each visit.
        Assert.Equal(SectionID.Login, Hub.SectionManager.History.Last);
    }

    [Fact]
    public void ThePlayerChoosesAnotherLanguageAndTheGameSpeaksIt()
    {
        _bench.StepUntil(() => IsHome);
        _bench.Pass(1);
        _bench.Click("screen/settings");
        ClickText("Language");
        // The click goes to the toggle beside the label, found through their common parent, and
        // not to the words themselves.
        ClickAt("Deutsch", static label => label.Transform.Parent!.SceneObject.GetComponentInChildren<Toggle>()!.Transform);
        _bench.StepUntil(() => _bench.Texts.Contains("Change the language?"));
        // Whoever doesn't read the old language reads it in the new one.
        Assert.Contains("The game restarts and speaks Deutsch. Nothing is lost.\nDas Spiel startet auf Deutsch neu. Nichts geht verloren.", _bench.Texts);
        _bench.Pass(1);
        ClickText("YES");

        // Login is awaited first, since IsHome may still hold from before the restart and would
        // end the wait too early.
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.StepUntil(() => IsHome);
        _bench.Pass(1);
        _bench.Click("screen/settings");
        // This is the check of the new language: ClickText goes on only once the German word is on
        // the screen.
        ClickText("Sprache");
        Assert.Contains(_bench.Requests, request => request.StartsWith("POST") && request.Contains("/instance_accounts/"));
    }

    [Theory]
    [InlineData(SectionID.Bookmarks_Main)]
    [InlineData(SectionID.Starbase_ModuleDetails)]
    public void APlaceThatCannotBeLoadedOffersANewStart(SectionID section)
    {
        _bench.StepUntil(() => IsHome);
        _bench.Pass(1);
        _bench.ExpectAnyErrors();
        var screen = Scenes.FindAll<SectionDirectorBase>().Single(place => place.MySectionId == section).GetComponent<GenericLoadAndShowUI>()!.Resource;
        // The resource is released before its path is changed, so that what was loaded earlier
        // isn't simply shown again. The path is a private field found by name; if it is renamed,
        // GetField gives null and the test ends in a NullReferenceException.
        screen.Release(true);
        typeof(AssetBundleResource).GetField("_editorGuid", BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(screen, "screens/gone");

        _bench.LeaveFor(section);
        _bench.StepUntil(() => _bench.Texts.Contains("This place can’t be reached"));
        _bench.Pass(1);
        _bench.Click("answers/blue");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.StepUntil(() => IsHome);
    }

    /// <summary>What is written to a screen before it is on is lost, and its first tab would open instead of the wanted one.</summary>
    [Fact]
    public void AScreenIsThereAsSoonAsItsTemplateIs()
    {
        _bench.StepUntil(() => IsHome);
        var screen = Scenes.FindAll<SectionDirectorBase>().Single(static place => place.MySectionId == SectionID.Bookmarks_Main).GetComponent<GenericLoadAndShowUI>()!;
        var isThere = false;
        // LoadAndShow is called from within the completion event, and the controller must exist
        // when it returns, not some frames later. The handler is attached before Load, so the
        // event can't be missed.
        screen.Resource.DidCompleteLoadEvent += _ =>
        {
            screen.LoadAndShow();
            isThere = screen.Controller != null;
        };
        screen.Load();
        _bench.StepUntil(() => screen.IsOpen());
        Assert.True(isThere);
        _bench.Pass(1);
        // Opening from within the event must not make the screen a second time.
        Assert.Single(Scenes.FindAll<CanvasController>(), open => open.Name == screen.Controller!.Name);
    }

    [Fact]
    public void WhoOpensAScreenWhileItIsMadeAheadSeesIt()
    {
        _bench.StepUntil(() => IsHome);
        var screen = Scenes.FindAll<SectionDirectorBase>().Single(static place => place.MySectionId == SectionID.Bookmarks_Main).GetComponent<GenericLoadAndShowUI>()!;
        screen.PreInstantiate();
        // No frame passes between the two calls, so the wish to open arrives while the making
        // ahead is still pending.
        screen.LoadAndShow();
        _bench.StepUntil(() => screen.IsOpen());
    }

    [Fact]
    public void AScreenThatWasToBeMadeAheadAndWasDroppedIsSeenWhenItIsOpened()
    {
        _bench.StepUntil(() => IsHome);
        var screen = Scenes.FindAll<SectionDirectorBase>().Single(static place => place.MySectionId == SectionID.Bookmarks_Main).GetComponent<GenericLoadAndShowUI>()!;
        // The order matters: the making ahead is asked for, the notice of unloading drops it, and
        // only then is the screen opened, all without a frame in between.
        screen.PreInstantiate();
        ((WillUnloadAllAssetBundlesListener)screen.Resource).OnWillUnloadAllAssetBundles();
        screen.LoadAndShow();
        _bench.StepUntil(() => screen.IsOpen());
    }

    /// <summary>In whatever frame the other wish comes.</summary>
    [Fact]
    public void TheLastWishCountsForAScreenThatIsOpenedAndClosed()
    {
        _bench.StepUntil(() => IsHome);
        var screen = Scenes.FindAll<SectionDirectorBase>().Single(static place => place.MySectionId == SectionID.Bookmarks_Main).GetComponent<GenericLoadAndShowUI>()!;
        // Each round tries one distance between the two wishes, from 0 to 11 frames, first open
        // then close, then close then open. The distance stands in both tuples only so that a
        // failure shows which one broke.
        for (var frames = 0; frames < 12; frames++)
        {
            screen.LoadAndShow();
            _bench.Step(frames);
            screen.Hide();
            _bench.Pass(1);
            Assert.Equal((frames, false), (frames, screen.IsOpen()));

            screen.LoadAndShow();
            _bench.Pass(1);
            screen.Hide();
            _bench.Step(frames);
            screen.LoadAndShow();
            _bench.Pass(1);
            Assert.Equal((frames, true), (frames, screen.IsOpen()));
            // Closes the screen again, so that the next round also starts from a closed one.
            screen.Hide();
            _bench.Pass(1);
        }
    }

    /// <summary>The screen is there, and its scene isn't.</summary>
    [Fact]
    public void APlaceWhoseSceneCannotBeLoadedOffersANewStart()
    {
        _bench.StepUntil(() => IsHome);
        _bench.Pass(1);
        _bench.ExpectAnyErrors();
        var holder = new SceneObject("place");
        // The holder stays inactive until the section, the message context and the scene are set,
        // so that the director doesn't wake with empty fields. The context is borrowed from the
        // settings director, which already has one.
        holder.SetActive(false);
        var place = holder.AddComponent<SceneAssetPreloadSectionDirector>();
        Set<SectionDirectorBase>("_mySectionId", SectionID.Treasury);
        Set<SectionDirectorBase>("_errorMessageBoxContext", Field<SectionDirectorBase>("_errorMessageBoxContext").GetValue(Scenes.FindAny<SettingsSectionDirector>())!);
        Set<SceneAssetPreloadSectionDirector>("_sceneAsset", AssetBundleResource.GenerateAssetBundleResource("places/gone"));
        holder.SetActive(true);
        _bench.Step(2);

        _bench.LeaveFor(SectionID.Treasury);
        _bench.StepUntil(() => _bench.Texts.Contains("This place can’t be reached"));
        _bench.Pass(1);
        _bench.Click("answers/blue");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.StepUntil(() => IsHome);

        // T must be the class that declares the field: reflection doesn't return private fields of
        // a base class when asked on the derived one. So _mySectionId is set through
        // SectionDirectorBase, although the place is a SceneAssetPreloadSectionDirector.
        void Set<T>(string field, object value) => Field<T>(field).SetValue(place, value);

        static FieldInfo Field<T>(string name) => typeof(T).GetField(name, BindingFlags.NonPublic | BindingFlags.Instance)!;
    }

    private void ClickText(string text) => ClickAt(text, static label => label.Transform);

    /// <summary>Waits for a label, and clicks on it or on what belongs to it.</summary>
    private void ClickAt(string text, Func<Label, Transform> find)
    {
        _bench.StepUntil(() => _bench.Texts.Contains(text));
        _bench.Pass(1);
        // Looked up only after the pause, so that the click goes to where the label is by then.
        // The text must match exactly, and of several equal labels the first is taken.
        var label = Scenes.FindAll<Label>().First(label => label.Layout.Text == text);
        _bench.Click(((RectTransform)find(label)).ScreenRect.Center);
    }

    /// <summary>
    /// A cover counts only when the group directly above it is fully opaque: at an alpha of 0.9 the
    /// game would still shine through, and the test fails.
    /// </summary>
    private static bool IsCovered() => Scenes.FindAll<CanvasGroup>().Exists(static group =>
        group.Alpha >= 1 && group.Transform.Children.Any(static child => child.SceneObject.Name == "cover"));
}
