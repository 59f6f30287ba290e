using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Vantro.Client.Tests.Ui;

public class ScreenManagerTests : EngineTest
{
    readonly List<string> events = new();

    public ScreenManagerTests()
    {
        var root = new SceneObject("screens", ui: true);
        new SceneObject("CanvasRoot", ui: true).Transform.SetParent(root.Transform, false);
        root.AddComponent<Canvas>();
        root.AddComponent<ScreenManager>();
        ScreenManager.AboutToHideEvent += screen => events.Add("about to hide " + screen.Name);
        ScreenManager.DidHideEvent += screen => events.Add("did hide " + screen.Name);
        ScreenManager.AboutToDestroyCanvasEvent += screen => events.Add("about to destroy " + screen.Name);
    }

    [Fact]
    public void EachScreenStandsAboveTheLastOfItsLayerAndGoesWhenItWasHidden()
    {
        var (first, second, third) = (Show("first"), Show("second"), Show("third"));
        var dialog = ScreenManager.Show(Template("dialog"), UIPriority.Dialog);
        Assert.Equal([0, 10, 20, 0], new[] { first, second, third, dialog }.Select(screen => screen!.sortingOrder));
        Step(10);
        Assert.Same(third, ScreenManager.GetTopCanvas(visibleOnly: true));
        Assert.True(ScreenManager.IsDialogShowing);

        second.Hide();
        Step(10);
        Assert.Equal(["about to hide second", "did hide second", "about to destroy second"], events);
        Assert.True(second == null);

        third.ShouldDestroyOnHide = false;
        third.Hide();
        Step(10);
        Assert.False(third.SceneObject.ActiveSelf);
        Assert.Equal(30, Show("fourth").sortingOrder);
        ScreenManager.MoveOnTop(first, UIPriority.Dialog);
        Assert.Equal(10, first.sortingOrder);
    }

    [Fact]
    public void AHideInTheMiddleOfAShowWins()
    {
        var screen = Show("screen");
        var shown = false;
        screen.DidShowEvent += (_, _) => shown = true;
        Step();
        screen.Hide();
        Step(10);
        Assert.False(shown);
        Assert.True(screen == null);
    }

    /// <summary>The screen manager is the first to listen, the HUD and others come later.</summary>
    [Fact]
    public void AScreenWhoseOwnPartFailsComesAndGoesAllTheSame()
    {
        var heard = new List<string>();
        var screen = Show("screen");
        screen.ShouldDestroyOnHide = false;
        screen.Hide(instant: true);
        Step(10);
        screen.AboutToShowEvent += (_, _) => throw new InvalidOperationException("about to show");
        screen.AboutToShowEvent += (_, _) => heard.Add("about to show");
        screen.DidShowEvent += (_, _) => throw new InvalidOperationException("did show");
        screen.DidShowEvent += (_, _) => heard.Add("did show");
        screen.AboutToHideEvent += (_, _) => throw new InvalidOperationException("about to hide");
        screen.AboutToHideEvent += (_, _) => heard.Add("about to hide");
        screen.DidHideEvent += (_, _) => throw new InvalidOperationException("did hide");
        screen.DidHideEvent += (_, _) => heard.Add("did hide");

        screen.Show();
        Step(10);
        Assert.True(screen.Visible);
        screen.Hide();
        Step(10);
        Assert.False(screen.SceneObject.ActiveSelf);
        Assert.Equal(["about to show", "did show", "about to hide", "did hide"], heard);
        Assert.Equal(4, Log.Lines.Count(static line => line.StartsWith("ScreenManagerTests failed when its screen ", StringComparison.Ordinal)));
    }

    static CanvasController Show(string name) => ScreenManager.Show(Template(name))!;

    static SceneObject Template(string name)
    {
        var template = SceneObject.NewTemplate(name, ui: true);
        template.AddComponent<Canvas>();
        template.AddComponent<CanvasGroup>();
        template.AddComponent<CanvasController>();
        template.AddComponent<Animator>().Controller = AnimatorController.Of(new VisibilityLayer());
        return template;
    }
}
