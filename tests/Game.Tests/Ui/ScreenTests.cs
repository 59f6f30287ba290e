using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Orvex.Game.Tests.Bench;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Missions;
using Vantro.OrvexPlatform.Services;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Ui;

/// <summary>Screens, dialogs and busy buttons, as a player at home meets them.</summary>
[Collection("one client")]
public sealed class ScreenTests : IDisposable
{
    private const float Blink = 0.5f;

    /// <summary>Screens whose buttons wait for somebody to choose something on the map or in the settings, to say a line, or to fight.</summary>
    private static readonly string[] s_onlyInPlay = ["ScanTargetViewController", "CoursePromptPopupViewController", "DoNotSellOrShareViewController",
        "DefaultDialogueViewController", "MinigameViewController"];

    private readonly PlayBench _bench = new("MasterScene");

    public ScreenTests()
    {
        _bench.TolerateSecondScreens();
        _bench.ArriveAtHome();
    }

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void Every_screen_opens_and_closes_and_leaves_nothing_behind()
    {
        var screens = _bench.LoadAll("screens").Where(t => t.GetComponent<CanvasController>() != null).ToList();
        Assert.NotEmpty(screens);
        _bench.Pass(3);

        // The HUD makes room for people who talk, and from then on each of its lists keeps a row to spare.
        Hub.HudManager.SetTargetState(default);
        _bench.Pass(1);
        Hub.HudManager.ClearTargetState();
        _bench.Pass(1);
        var before = Scenes.FindAll<Transform>(includeInactive: true).ToHashSet();
        var open = ScreenManager.ScreenCount;
        foreach (var template in screens)
        {
            var screen = ScreenManager.Show(template, ScreenSample.Of(template.Name), UIPriority.Dialog, false, 0, UIFrame.Main)!;
            _bench.Pass(1);
            Assert.True(screen.VisibilityState == VisibilityState.Visible, $"{template.Name} never says that it is shown.");

            ScreenManager.DismissModal(screen);
            _bench.Pass(1);
            Assert.True(screen == null, $"{template.Name} is still there.");
        }

        // News that came meanwhile go by themselves.
        for (var wait = 0; wait < 30 && (ScreenManager.ScreenCount > open || Left().Count > before.Count); wait++)
        {
            _bench.Pass(1);
        }

        Assert.Equal(open, ScreenManager.ScreenCount);
        Assert.True(Left().Count <= before.Count, "Left behind: " + string.Join(", ", Left().Where(thing => !before.Contains(thing)).Select(static thing => thing.SceneObject.Name)));

        // What there is one of is made when somebody first asks for it, small pictures stay for the next screen, and at home the menu has a button more once there is something behind it.
        List<Transform> Left() => Scenes.FindAll<Transform>(includeInactive: true)
            .Where(thing => before.Contains(thing)
                || thing.GetComponent<MonoSingleton>() == null && thing.SceneObject.Name != "small picture"
                && thing.SceneObject.GetComponentInParent<ThumbActionWidget>(includeInactive: true) == null).ToList();
    }

    /// <summary>A low bar needs a thinner edge, or it always looks empty.</summary>
    [Fact]
    public void Every_bar_has_room_for_its_filling()
    {
        var flat = _bench.LoadAll("screens").SelectMany(static screen => screen.GetComponentsInChildren<RectTransform>(true).ToArray())
            .Where(static part => part is { SceneObject.Name: "fill", Parent.SceneObject.Name: "track", Rect.Height: < 3 });
        Assert.Equal([], flat.Select(static part => Elements.PathOf(part.SceneObject)).ToArray());
    }

    [Fact]
    public void News_of_the_player_leave_a_sample_of_missions_as_it_is()
    {
        var sample = (MissionContext)ScreenSample.Of(nameof(MissionViewController))!;
        MissionManager.Instance.UpdateSharedContext();
        Assert.Equal(2, sample.ListCount);
    }

    [Fact]
    public void Every_button_does_something_or_says_why_it_is_off()
    {
        _bench.Pass(1);
        ButtonFaults.ExpectNone();
        var faults = new List<string>();
        foreach (var template in _bench.LoadAll("screens").Where(static t => t.GetComponent<CanvasController>() != null && !s_onlyInPlay.Contains(t.Name)))
        {
            var screen = ScreenManager.Show(template, ScreenSample.Of(template.Name), UIPriority.Dialog, false, 0, UIFrame.Main)!;
            _bench.Pass(1);
            faults.AddRange(ButtonFaults.Find().Where(fault => fault.Contains(screen.SceneObject.Name, StringComparison.Ordinal)));
            ScreenManager.DismissModal(screen);
            _bench.Pass(1);
        }

        ButtonFaults.ExpectNone(faults);
    }

    [Fact]
    public void Who_opens_a_screen_that_cannot_be_had_is_told()
    {
        _bench.Expect("screens/Nowhere");
        Loader("screens/Nowhere").LoadAndShow();
        _bench.StepUntil(() => _bench.Texts.Contains("Couldn’t be loaded"));
    }

    /// <summary>Whoever has opened it is done with it, and nobody would ever close it.</summary>
    [Fact]
    public void A_screen_that_is_ended_while_it_loads_never_comes()
    {
        var loader = Loader("screens/Features/Tutorial/Mask/TutorialViewController");
        loader.LoadAndShow();
        loader.KillController();
        _bench.Pass(3);
        Assert.True(loader.IsLoaded);
        Assert.False(loader.IsShownOrShowing);
    }

    private GenericLoadAndShowUI Loader(string resource)
    {
        var loader = new SceneObject("loader").AddComponent<GenericLoadAndShowUI>();
        typeof(AssetBundleResource).GetField("_editorGuid", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(loader.Resource, resource);
        _bench.Pass(Blink);
        return loader;
    }

    [Fact]
    public void A_button_is_busy_while_its_request_runs_and_a_double_click_sends_once()
    {
        var screen = ScreenManager.Show(Template("Screen"), UIPriority.Dialog)!;
        var rename = EngineObject.Instantiate(Template("GenericButton"), screen.Transform).GetComponent<GenericButtonWidget>()!;
        rename.SceneObject.Name = "rename";
        rename.SemaphoreButtonListener.SetSemaphoreIdentifiers(17, 4);
        rename.SubscribeToOnClick(() => OrvexApp.Service<AccountService>().SetAccountName("en", "Lark",
            new SemaphoreCallbackContainer<int>(null, null, 17, 4)));
        _bench.Pass(Blink);

        var button = rename.SemaphoreButtonListener.Button;
        var at = button.UiTransform!.ScreenRect.Center;
        InputQueue.Push(InputEvent.MouseMove(at));
        for (var click = 0; click < 2; click++)
        {
            InputQueue.Push(InputEvent.MouseDown());
            InputQueue.Push(InputEvent.MouseUp());
        }

        var sent = _bench.Requests.Length;
        var wasBusy = false;
        rename.SemaphoreButtonListener.onBusy.Add(busy => wasBusy |= busy);
        _bench.Pass(Blink);
        Assert.Single(_bench.Requests[sent..], request => request.Contains("instance_account"));
        Assert.True(wasBusy);
        _bench.StepUntil(button.IsInteractable);
    }

    [Fact]
    public void Ten_errors_at_once_are_told_one_at_a_time_however_each_is_closed()
    {
        for (var i = 0; i < 10; i++)
        {
            var error = Box($"Error {i}");
            error.ShowExitButton = i == 3;
            Hub.ErrorDialogMan.AddError(error);
            Hub.ErrorDialogMan.AddError(Box($"Error {i}"));
        }

        for (var i = 0; i < 10; i++)
        {
            _bench.Pass(Blink);
            Assert.Equal([$"Error {i}"], Titles());
            if (i == 3)
                _bench.Click("box/exit");
            else if (i == 6)
                _bench.Press(Key.Escape);
            else
                _bench.Click("answers/blue");
        }

        _bench.Pass(Blink);
        Assert.Empty(Titles());
        Assert.False(Hub.ErrorDialogMan.IsDialogDisplayed);
    }

    [Fact]
    public void A_lost_network_is_told_again_when_a_new_start_took_the_first_box_away()
    {
        for (var session = 0; session < 2; session++)
        {
            Report(NetworkReachability.NotReachable);
            Report(NetworkReachability.ReachableViaLocalAreaNetwork);
            Assert.True(Hub.ErrorDialogMan.IsDialogDisplayed);
            _bench.Pass(Blink);
            MessageBox.CloseAllImmediately();
            LifecycleManagerEvents.TriggerGameSessionStartedEvent();
            _bench.Pass(Blink);
        }

        static void Report(NetworkReachability reachability) =>
            ConnectivityEvents.TriggerConnectivityReportUpdatedEvent(new ConnectivityService.ConnectivityReport { LoggedIn = true, Reachability = reachability });
    }

    [Fact]
    public void A_box_that_can_not_be_loaded_gives_way_to_the_packaged_one()
    {
        ScreenManager.MessageBoxResource.Release(false);
        AssetBundleResource.TryParse("screens/None", null, out var missing);
        typeof(ScreenManager).GetField("m_messageBoxResource", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!
            .SetValue(ScreenManager.Instance, missing);
        _bench.Expect("screens/None");
        Hub.ErrorDialogMan.AddError(Box("Nothing lost"));
        _bench.Pass(Blink);
        Assert.Equal(["Nothing lost"], Titles());
    }

    [Fact]
    public void Escape_closes_the_dialog_and_leaves_the_screen_below()
    {
        var screen = ScreenManager.Show(Template("Screen"))!;
        var answers = new List<MessageBox.ButtonResult>();
        MessageBox.Show(Box("Sure?", MessageBox.ButtonLayoutMode.YesNo), answers.Add);
        _bench.Pass(Blink);

        _bench.Press(Key.Escape);
        _bench.Pass(Blink);
        Assert.Equal([MessageBox.ButtonResult.No], answers);
        Assert.Empty(Titles());
        Assert.True(screen.Visible);
    }

    /// <summary>Nor does the next visit find it open.</summary>
    [Fact]
    public void Escape_closes_what_lies_open_over_a_screen_before_the_screen()
    {
        var closesFirst = typeof(VisibilityController).GetField("_closesFirst", BindingFlags.Instance | BindingFlags.NonPublic)!;
        var seen = 0;
        foreach (var template in _bench.LoadAll("screens").Where(HasPanels))
        {
            // Without a way back of its own, it lies over the place where the player is.
            var priority = template.GetComponentInChildren<BackButtonViewController>(true) == null ? UIPriority.Default : UIPriority.Dialog;
            var screen = ScreenManager.Show(template, ScreenSample.Of(template.Name), priority, false, 0, UIFrame.Main)!;
            screen.ShouldDestroyOnHide = false;
            _bench.Pass(1);
            foreach (var panel in PanelsOf(screen.SceneObject).Where(static panel => panel.IsActiveAndEnabled))
            {
                var name = $"{panel.SceneObject.Name} of {template.Name}";
                panel.Show();
                _bench.Pass(Blink);
                Assert.True(panel.IsShownOrShowing, $"{name} doesn't open.");
                _bench.Press(Key.Escape);
                _bench.Pass(Blink);
                Assert.True((panel.IsShownOrShowing, screen.Visible) == (false, true), $"Escape doesn't close {name} alone.");

                panel.Show();
                _bench.Pass(Blink);
                screen.Hide();
                _bench.Pass(1);
                screen.Show();
                _bench.Pass(Blink);
                Assert.False(panel.IsShownOrShowing, $"{name} is still open at the next visit.");
                seen++;
            }

            ScreenManager.DismissModal(screen);
            _bench.Pass(1);
        }

        Assert.NotEqual(0, seen);

        bool HasPanels(SceneObject template) => template.GetComponent<CanvasController>() != null && PanelsOf(template).Any();
        IEnumerable<VisibilityController> PanelsOf(SceneObject screen) =>
            screen.GetComponentsInChildren<VisibilityController>(true).Where(panel => (bool)closesFirst.GetValue(panel)!);
    }

    [Fact]
    public void A_question_goes_with_what_it_is_about()
    {
        var (question, answers, isThere) = (Box("Sure?", MessageBox.ButtonLayoutMode.YesNo), new List<MessageBox.ButtonResult>(), true);
        question.IsStillTrue = () => isThere;
        MessageBox.Show(question, answers.Add);
        _bench.Pass(Blink);
        Assert.Equal(["Sure?"], Titles());

        isThere = false;
        _bench.Pass(Blink);
        Assert.Equal([MessageBox.ButtonResult.No], answers);
        Assert.Empty(Titles());
    }

    /// <summary>A question of the content is one for all who ask it.</summary>
    [Fact]
    public void A_question_that_is_asked_again_while_it_fades_out_is_answered_again()
    {
        var (question, answers) = (Box("Sure?", MessageBox.ButtonLayoutMode.YesNo), new List<string>());
        question.Ask(() => answers.Add("first"), () => question.Ask(() => answers.Add("second")));
        _bench.Pass(Blink);
        _bench.Press(Key.Escape);
        _bench.Pass(Blink);
        _bench.Press(Key.Enter);
        _bench.Pass(Blink);
        Assert.Equal(["second"], answers);
        Assert.Null(question.OnSelection);
    }

    [Fact]
    public void A_dialog_can_be_answered_with_the_keyboard_alone()
    {
        foreach (var (buttons, keys, expected) in new (MessageBox.ButtonLayoutMode, Key[], MessageBox.ButtonResult)[]
        {
            (MessageBox.ButtonLayoutMode.Ok, [Key.Enter], MessageBox.ButtonResult.Cancel),
            (MessageBox.ButtonLayoutMode.YesNo, [Key.Enter], MessageBox.ButtonResult.Yes),
            (MessageBox.ButtonLayoutMode.YesNo, [Key.Tab, Key.Enter], MessageBox.ButtonResult.No),
            (MessageBox.ButtonLayoutMode.YesNo, [Key.Tab, Key.Tab, Key.Space], MessageBox.ButtonResult.Yes),
            (MessageBox.ButtonLayoutMode.YesNo, [Key.Tab, Key.RightArrow, Key.Enter], MessageBox.ButtonResult.Yes),
        })
        {
            var answers = new List<MessageBox.ButtonResult>();
            MessageBox.Show(Box("Sure?", buttons), answers.Add);
            _bench.Pass(Blink);
            foreach (var key in keys)
                _bench.Press(key);
            _bench.Pass(Blink);
            Assert.Equal([expected], answers);
        }
    }

    [Fact]
    public void A_text_that_is_long_enough_can_be_confirmed()
    {
        string? written = null;
        var context = new InputFieldPopupViewControllerContext { CharacterMinimum = 3, CharacterLimit = 12, OnConfirmed = text => written = text };
        var template = _bench.LoadAll("screens").Single(static t => t.Name == nameof(InputFieldPopupViewController));
        ScreenManager.Show(template, context, UIPriority.Dialog, false, 0, UIFrame.Main);
        _bench.Pass(Blink);
        _bench.Type("La");
        Assert.False(_bench.Find("box/confirm").GetComponent<Button>()!.IsInteractable());

        _bench.Type("rk");
        Assert.Equal("8 characters left", _bench.TextOf("box/left"));

        // A press beside it takes nothing away.
        _bench.Click(new Vector2(8, 8));
        _bench.Pass(Blink);
        _bench.Click("box/confirm");
        _bench.Pass(Blink);
        Assert.Equal("Lark", written);
        Assert.False(_bench.Shows("box/confirm"));
    }

    [Fact]
    public void A_purchase_waits_for_the_players_word()
    {
        var bought = 0;
        foreach (var (answer, expected) in new[] { ("navy", 0), ("green", 1) })
        {
            MessageUtility.ShowPurchaseConfirmationPopUp("The Borrowed Ladder", "60 Field Notes", () => bought++);
            _bench.Pass(Blink);
            Assert.Equal("Confirm your purchase", _bench.TextOf("words/title"));
            _bench.Click("answers/" + answer);
            _bench.Pass(Blink);
            Assert.Equal(expected, bought);
        }
    }

    [Fact]
    public void A_tooltip_opens_inwards_in_every_corner_and_a_click_closes_it()
    {
        Hub.HudManager.SetElementsState(0);
        var screen = ScreenManager.Show(Template("Screen"))!;
        var thing = UiObject("thing", screen.Transform, new Vector2(40));
        thing.AddComponent<RaycastBlocker>();
        thing.AddComponent<TooltipTrigger>().Header = new LocaleTextContext("Shield", "");
        foreach (var corner in new[] { new Vector2(0, 0), new Vector2(0, 1), new Vector2(1, 0), new Vector2(1, 1) })
        {
            var place = (RectTransform)thing.Transform;
            place.AnchorMin = place.AnchorMax = place.Pivot = corner;
            _bench.Pass(Blink);
            _bench.Click("thing");
            _bench.Pass(Blink);
            var body = ((RectTransform)_bench.Find("tip/body").Transform).ScreenRect;
            Assert.True(new Rect(Vector2.Zero, Screen.Size).Contains(body), $"In {corner} the tooltip lies at {body}.");
            Assert.Equal("Shield", _bench.TextOf("tip/body/header"));

            _bench.Click(Screen.Size / 2);
            _bench.Pass(Blink);
            Assert.False(_bench.Shows("tip/body"));
        }

        // Whoever goes on to something else needn't click twice.
        var (other, clicks) = (UiObject("other", screen.Transform, new Vector2(80)), 0);
        other.AddComponent<RaycastBlocker>();
        other.AddComponent<Button>().Clicked.Add(() => clicks++);
        _bench.Click("thing");
        _bench.Pass(Blink);
        _bench.Click(((RectTransform)other.Transform).ScreenRect.Center);
        _bench.Pass(Blink);
        Assert.Equal((false, 1), (_bench.Shows("tip/body"), clicks));

        // Nor wait until the tooltip has appeared.
        _bench.Click("thing");
        _bench.StepUntil(() => _bench.Shows("tip/body"));
        _bench.Click(((RectTransform)other.Transform).ScreenRect.Center);
        _bench.Pass(Blink);
        Assert.Equal((false, 2), (_bench.Shows("tip/body"), clicks));
    }

    [Fact]
    public void What_the_mouse_rests_on_is_explained_without_a_click()
    {
        Hub.HudManager.SetElementsState(0);
        var thing = UiObject("thing", ScreenManager.Show(Template("Screen"))!.Transform, new Vector2(80));
        thing.AddComponent<RaycastBlocker>();
        thing.AddComponent<TooltipTrigger>().Header = new LocaleTextContext("Shield", "");
        _bench.Pass(Blink);
        var place = ((RectTransform)thing.Transform).ScreenRect.Center;
        foreach (var step in new[] { 0, 4 })
        {
            InputQueue.Push(InputEvent.MouseMove(place + new Vector2(step)));
            _bench.Step();
        }

        Assert.False(_bench.Shows("hint/header"));
        _bench.Pass(1);
        Assert.Equal("Shield", _bench.TextOf("hint/header"));
        InputQueue.Push(InputEvent.MouseMove(place + new Vector2(200)));
        _bench.Step(2);
        Assert.False(_bench.Shows("hint/header"));

        // After a click only a new movement asks again.
        _bench.ClickTwice("thing");
        _bench.Pass(2);
        Assert.False(_bench.Shows("hint/header"));
    }

    [Fact]
    public void A_passing_word_goes_by_itself()
    {
        UIManager.Instance.ShowTransientBox(new LocaleTextContext("Saved", ""));
        _bench.Pass(1);
        Assert.Equal("Saved", _bench.TextOf("box/label"));
        Assert.Equal(1, _bench.Find("TransientBoxViewController/box").GetComponent<CanvasGroup>()!.Alpha);
        _bench.Pass(3);
        Assert.False(_bench.Shows("box/label"));
    }

    [Fact]
    public void A_passing_word_of_many_lines_keeps_a_distance_from_its_frame()
    {
        UIManager.Instance.ShowTransientBox(new LocaleTextContext(string.Join(' ', Enumerable.Repeat("Saved", 40)), ""));
        _bench.Pass(1);
        var words = _bench.Find("box/label").GetComponent<Label>()!.Layout;
        Assert.True(words.Lines.Length > 2);
        Assert.True(((RectTransform)_bench.Find("TransientBoxViewController/box").Transform).Size.Y - words.Area.Height >= 24);
    }

    private static SceneObject UiObject(string name, Transform parent, Vector2 size)
    {
        var o = new SceneObject(name, ui: true);
        o.Transform.SetParent(parent, false);
        ((RectTransform)o.Transform).SizeDelta = size;
        return o;
    }

    private static SceneObject Template(string name) => (SceneObject)AssetLibrary.Current!.Load("templates/" + name, typeof(SceneObject))!;

    private static MessageBoxContext Box(string title, MessageBox.ButtonLayoutMode buttons = MessageBox.ButtonLayoutMode.Ok)
    {
        var box = SettingsAsset.Create<MessageBoxContext>();
        box.TitleContext = new LocaleTextContext(title, "");
        box.ButtonMode = buttons;
        return box;
    }

    /// <summary>Of the boxes that the player can answer.</summary>
    private static IEnumerable<string> Titles() => Scenes.FindAll<MessageBoxViewController>()
        .Where(box => box.GetComponent<CanvasController>()!.TargetState == VisibilityState.Visible)
        .Select(box => box.CanvasContext.TitleContext.Identifier);
}
