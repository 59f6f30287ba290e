/*
 * Times how long screens, panels and toasts take to open in a played game, the first time and
 * again. Measure prepares one game, which AtHome, News, OnTheMap and Samples then share and move
 * from place to place. Nearly all their figures come through Open, which repeats a pair of
 * actions, one that opens and is watched and one that closes, and hands the results to Tell. The
 * map part picks its targets by kind among objects that stand still, and the samples are found
 * among the client's types.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.BattleResults;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Inbox;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.SectionChange;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using static Orvex.Benchmarks.Goals.PlayedGame;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Orvex.Benchmarks.Goals;

/// <summary>
/// From the click to the first full picture: all that stands on the screen a second later can be read, at its place. What the renderer takes for
/// each picture is told apart, since a graphics card takes next to nothing. New places of the menu, kinds of things on the map and screens with a
/// sample join by themselves.
/// </summary>
public sealed class OpeningScreens : IGoals
{
    const double Most = 100;
    const int Times = 3;
    const int All = int.MaxValue;
    /// <summary>
    /// These are both keys of Kinds and part of the figures' names, and OpenPanel compares against
    /// them to pick its special cases.
    /// </summary>
    const string OwnFleet = "own Fleet", HostileFleet = "Fleet of a hostile", OthersFleet = "Fleet of others, once the server has scanned it";

    public IEnumerable<Figure> Measure(Extent extent)
    {
        using var game = extent.Play(isDrawn: true);
        game.Control("skirmish 1");
        // The station's news slide in and out, and its camera comes to rest.
        game.Run(300);
        game.WaitForSpareWork();
        game.IsHurried = game.IsUnseen = true;
        // Concat draws on a part only when the one before is used up, so they act on the game in
        // this order. News is no iterator, though: its texts and report are loaded as soon as this
        // chain is built.
        foreach (var figure in AtHome(game, extent).Concat(News(game, extent)).Concat(OnTheMap(game, extent)).Concat(Samples(game, extent)))
            yield return figure;
        // Comes last and is opened once, as nothing here leads back from the loaded scene.
        yield return Tell("the replay", game.Watch(() => Scenes.Load("Replay")));
    }

    static IEnumerable<Figure> AtHome(PlayedMap game, Extent extent)
    {
        foreach (var figure in Open(game, extent, "the menu", () => game.WatchClick(PlaceOf("menu")), () => game.Click(PlaceOf("menu"))))
            yield return figure;

        // The panels are open at first.
        game.Click(PlaceOf("handle"));
        game.Run(30);
        // The handle both opens and closes, so the panels had to be shut above for the first
        // watched click to open them.
        foreach (var figure in Open(game, extent, "the jobs", () => game.WatchClick(PlaceOf("handle")), () => game.Click(PlaceOf("handle"))))
            yield return figure;
        foreach (var figure in Open(game, extent, "a resource", () => game.WatchClick(PlaceOf(Scenes.FindAll<HudResourceWidget>()[0].SceneObject)), () => game.Click(Screen.Size / 2)))
            yield return figure;
        foreach (var figure in Open(game, extent, "a fleet", () => game.WatchClick(PlaceOf(Scenes.FindAll<FleetBarItem>()[0].SceneObject)),
            () => game.Click(PlaceOf(Scenes.FindAll<FleetBarItem>()[0].SceneObject))))
            yield return figure;

        OpenMenu();
        // ToList fixes the places before any section changes. The widgets aren't kept: each
        // opening looks its button up again by place, since GoHome has reopened the menu in
        // between.
        foreach (var place in Places().Select(button => button.Place).Distinct().Where(place => !Vantro.Client.Sections.Utils.IsCoreSection(place)).Take(extent.Of(All)).ToList())
        {
            foreach (var figure in Open(game, extent, $"the menu's {place}", () => game.WatchClick(PlaceOf(Places().First(button => button.Place == place).Object)), GoHome))
                yield return figure;
        }

        Hub.SectionManager.TriggerSectionChange(SectionID.Inbox_Main, null);
        game.Run(30);
        foreach (var figure in Open(game, extent, "a report",
            () => game.WatchClick(PlaceOf(Scenes.FindAll<BattleReportRowWidget>().First(row => row.Context != null).SceneObject.Find("row/open")!)), () => Press(Key.Escape)))
            yield return figure;

        void GoHome()
        {
            Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Exterior, null);
            game.Run(30);
            OpenMenu();
        }

        void OpenMenu()
        {
            // A click on an open menu would close it, so only a collapsed one is clicked.
            if (Hub.HudManager.GetPanelState(HUDElements.PlayerProfile) == PanelState.Collapsed)
                game.Click(PlaceOf("menu"));
            game.Run(30);
        }
    }

    /// <summary>Measures news, which come alone. The fight is the one of the reports.</summary>
    static IEnumerable<Figure> News(PlayedMap game, Extent extent)
    {
        var texts = PackagedResources.Load<ToastLocaleSettings>("Toasts/Texts")!;
        // Index 0 fails without a report, so the skirmish in Measure has to come first.
        var fight = BattleResultsManager.Instance.GetBattleReportHeaders()[0];
        // Factories, so that each round enqueues a new toast instead of one already shown.
        var news = new Dictionary<string, Func<Toast>>
        {
            ["news"] = () => new Toast(ToastState.Standard, texts.BookmarkSavedContext, texts.BookmarkIconId, null, GameEvents.TOASTS_SHOW_NEUTRAL),
            ["news of a fight"] = () => new Toast(ToastState.Victory, texts.Victory, texts.FleetBattleIconId, null, GameEvents.TOASTS_SHOW_VICTORY, fight),
        };
        return news.SelectMany(one => Open(game, extent, one.Key, () => game.Watch(() => ToastManager.Instance.Context.ToastQueue.Enqueue(one.Value())), () => game.Click(PlaceOf("banner/body"))));
    }

    /// <summary>
    /// A button's section is the LocaId of its context, cast; a missing property gives section 0.
    /// Only sections that IsOpen accepts are left.
    /// </summary>
    static IEnumerable<(SceneObject Object, SectionID Place)> Places() => Scenes.FindAll<ThumbActionWidget>().Where(button => button.Context != null)
        .Select(button => (button.SceneObject, (SectionID)(((IContextProperty<IdRefs?>)button.Context).Property?.LocaId ?? 0)))
        .Where(button => SectionSceneChangeController.IsOpen(button.Item2));

    static IEnumerable<Figure> OnTheMap(PlayedMap game, Extent extent)
    {
        long home = OrvexApp.Service<StarbaseService>().GetStarbaseAddress().System;
        NavigationSectionManager.ChangeNavigationSection(SectionID.Navigation_System, home);
        game.RunUntil(() => Hub.SectionManager.CurrentSection == SectionID.Navigation_System);
        game.Run(90);
        // The server may take longer to tell who is there than hurried frames do.
        game.RunUntil(() => Kinds() is var kinds && kinds.ContainsKey(HostileFleet) && kinds.ContainsKey(nameof(InteractableType.Starbase)));
        foreach (var kind in Kinds())
        {
            foreach (var figure in OpenPanel(game, extent, kind.Key, kind.Value))
                yield return figure;
        }

        // Kinds lists the player's fleet only once it is idle, so the wait below also covers the
        // time it is under way.
        game.Control($"send {home}");
        game.RunUntil(() => Kinds().ContainsKey(OwnFleet));
        foreach (var figure in OpenPanel(game, extent, OwnFleet, Kinds()[OwnFleet]))
            yield return figure;
        game.Click(PlaceOf(Scenes.FindAll<FleetBarItem>()[0].SceneObject));
        game.Run(30);
        // Measured once and without a limit, since the time includes the server's answer.
        yield return Tell("its recall, once the server agrees", game.WatchClick(PlaceOf("recall/main"))) with { Most = null };
    }

    static IEnumerable<Figure> OpenPanel(PlayedMap game, Extent extent, string kind, POI poi)
    {
        var map = NavigationSectionManager.Instance.NavigationManager;
        // Brings the object into view; the frames after it let the camera settle, as Place
        // projects onto the screen of that moment.
        map.NavigationCamera.SetFocusPosition(map.ViewData.Camera.WorldSpaceToGameSpace(poi.Transform.Position));
        game.Run(60);
        foreach (var figure in Open(game, extent, $"on the map: {kind}", Tap, () => Press(Key.Escape)))
            yield return kind == OthersFleet ? figure with { Most = null } : figure;
        if (kind != HostileFleet)
            yield break;

        game.Click(Place());
        game.Run(30);
        // Each round clicks the scan button again, so Escape has to lead back to the panel opened
        // above, not out of it.
        foreach (var figure in Open(game, extent, "the scan", () => game.WatchClick(PlaceOf("closer/scan")), () => Press(Key.Escape)))
            yield return figure;

        Opening Tap()
        {
            // The map glides aside for a panel, and other labels of its own come into view then.
            Scenes.FindAll<CanvasController>().First(screen => screen.Name == "MapLabels").GetComponent<CanvasGroup>()!.Alpha = 0;
            return game.WatchClick(Place());
        }

        // Computed anew for each click, because the map moves when panels open. The pattern always
        // matches and only names the projected point, so default is never chosen.
        Vector2 Place() => map.ViewData.Camera.MainCamera.WorldToScreen(poi.Middle) is var place ? new(place.X, place.Y) : default;
    }

    /// <summary>Finds one of each kind that stands still.</summary>
    static Dictionary<string, POI> Kinds() => Scenes.FindAll<POI>().Where(StandsStill).GroupBy(KindOf).ToDictionary(kind => kind.Key, kind => kind.First());

    /// <summary>
    /// A moving fleet could leave its place between projection and click. A fleet that isn't found
    /// gives null, which isn't Idle, and is left out as well.
    /// </summary>
    static bool StandsStill(POI poi) => poi.InteractableType != InteractableType.NonInteractable
        && (poi.InteractableType != InteractableType.Fleet || DeploymentManager.Instance.GetDeployedFleet(poi.ID)?.CurrentState == DeployedFleetState.Idle);

    static string KindOf(POI poi) => poi.InteractableType != InteractableType.Fleet ? poi.InteractableType.ToString() : DeploymentManager.Instance.GetDeployedFleet(poi.ID) switch
    {
        { FleetType: DeployedFleetType.Marauder } => HostileFleet,
        { IsLocalPlayer: true } => OwnFleet,
        _ => OthersFleet,
    };

    static IEnumerable<Figure> Samples(PlayedMap game, Extent extent)
    {
        Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Exterior, null);
        game.RunUntil(() => Hub.Initialized && Hub.SectionManager is { CurrentSection: SectionID.Starbase_Exterior, IsSectionChangeInProgress: false });
        // The station's signs come up again one after the other.
        game.Run(300);
        var screens = Hub.AssetBundles.AssetBundleManager.AssetBundleMasterIndexObject!.AssetBundles.Single(bundle => bundle.Name == "screens").AssetBundle!;
        bool isAnyOpen = false;
        // Some are parts of a picture that isn't there, and show nothing.
        var names = ClientCode.Types.Where(type => type.IsSubclassOf(typeof(ScreenSample))).Select(type => type.Name[..^"Sample".Length]).Where(extent.Includes).Take(extent.Of(All)).ToList();
        foreach (var name in names)
        {
            if (screens.Find(name) is not { } asset)
                continue;

            var loader = new SceneObject(name).AddComponent<GenericLoadAndShowUI>();
            // The loader's resource is pointed at the asset by writing a private field; if that
            // field is renamed, GetField returns null and this line throws.
            typeof(AssetBundleResource).GetField("_editorGuid", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(loader.Resource, asset.Id);
            var context = ScreenSample.Of(name);
            game.Run(3);
            foreach (var figure in Open(game, extent, name, () => game.Watch(() => MainThread.Post(() => loader.LoadAndShowWithContext(context!))), loader.Hide, mayBeEmpty: true))
            {
                isAnyOpen = true;
                yield return figure;
            }

            loader.ClearInternalState();
            EngineObject.Destroy(loader.SceneObject);
        }

        // Single samples may show nothing, but if none opens, an empty result would hide a cause
        // they share. Having no names at all, as when the extent excludes them, is no error.
        if (names.Count > 0 && !isAnyOpen)
            throw new InvalidOperationException("No screen with a sample opens.");
    }

    static IEnumerable<Figure> Open(PlayedMap game, Extent extent, string name, Func<Opening> open, Action close, bool mayBeEmpty = false)
    {
        if (!extent.Includes(name))
            yield break;

        // One opening more than this is made: with 3, four in all. There must be at least one
        // repeat, or ElementAt below finds nothing.
        int times = extent.Of(Times, 1);
        var openings = new List<Opening>();
        for (int i = 0; i <= times; i++)
        {
            try
            {
                openings.Add(open());
            }
            catch (InvalidOperationException e) when (mayBeEmpty)
            {
                Console.WriteLine($"{name} isn't measured, as it shows nothing of its own at home. {e.Message}");
                yield break;
            }

            close();
            game.Run(30);
        }

        yield return Tell(name + ", first time", openings[0]);
        // Sorted by their own time, the middle one of the repeats is told: of 3, index 3 / 2 = 1,
        // the second.
        yield return Tell(name + ", again", openings.Skip(1).OrderBy(opening => opening.Own).ElementAt(times / 2));
    }

    static void Press(Key key)
    {
        // Both events are queued at once and wait for the game's next frames, which Open runs
        // after closing.
        InputQueue.Push(InputEvent.KeyDown(key));
        InputQueue.Push(InputEvent.KeyUp(key));
    }

    /// <summary>
    /// Only Own is the figure held against the limit; the other times go into the name, with the
    /// last item's text cut to 24 characters.
    /// </summary>
    static Figure Tell(string name, Opening opening) =>
        new($"{name} ({opening.Drawn:F0} with the renderer's {opening.Picture:F0} a picture; longest {opening.Longest:F0}; last \"{(opening.Last.Length > 24 ? opening.Last[..24] : opening.Last)}\")", opening.Own, "ms", Most);
}
