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
