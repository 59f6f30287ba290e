using Orvex.Game.Tests.Bench;
using System.Linq;
using System.Numerics;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The small parts that no screen needs yet, tried as a developer tries them.</summary>
[Collection("one client")]
public class KitWorkshopTests
{
    [Fact]
    public void The_parts_of_the_kit_work()
    {
        using var bench = new PlayBench("Kit");
        bench.Pass(0.5f);

        bench.Click("countFive");
        bench.Pass(0.1f);
        Assert.Equal("5", bench.TextOf("counter/count"));
        bench.Click("countAll");
        Assert.False(bench.Shows("counter/count"));

        bench.Click("more");
        bench.Click("more");
        bench.Click("fewer");
        Assert.Single(bench.Find("pips").Transform.Children);

        Assert.True(bench.Shows("yesMark/on"));
        bench.Click("no");
        Assert.True(bench.Shows("noMark/on"));
        Assert.False(bench.Shows("yesMark/on"));

        var row = bench.Find("row8").GetComponent<LayoutElement>()!.UiTransform!;
        var list = bench.Find("list").GetComponent<ScrollView>()!.UiTransform!;
        Assert.False(list.ScreenRect.Contains(row.ScreenRect.Center));
        bench.Click("last");
        bench.Pass(2);
        Assert.True(list.ScreenRect.Contains(row.ScreenRect.Center));

        bench.Click("stop3");
        var (arrow, stop) = ((RectTransform)bench.Find("arrow").Transform, (RectTransform)bench.Find("stop3").Transform);
        Assert.Equal(stop.ScreenRect.Center.X, arrow.ScreenRect.Center.X, 1f);

        bench.Click("longer");
        bench.Pass(0.1f);
        Assert.Equal(200, ((RectTransform)bench.Find("growing").Transform).Size.X);

        bench.Click("wave");
        bench.Pass(0.6f);
        Assert.Equal("is there", bench.TextOf("told"));
        bench.Click("load");
        bench.Pass(0.2f);
        Assert.True(bench.Shows("cover/turning"));
        bench.Pass(1.5f);
        Assert.False(bench.Shows("cover/turning"));
    }

    [Fact]
    public void More_parts_answer_to_somebody_else()
    {
        using var bench = new PlayBench("Parts");
        bench.Pass(1);
        var note = Scenes.FindAll<DebugScreenSpawner>().Single().ControllerInstance;
        Assert.Equal(1, note.GetComponent<CanvasGroup>()!.Alpha);

        bench.Click("raise");
        Assert.True(bench.Shows("bell"));
        bench.Click("turn");
        bench.Pass(0.1f);
        Assert.True(bench.Shows("gate/light"));
        bench.Click("turn");
        bench.Pass(0.1f);
        Assert.False(bench.Shows("gate/light"));
        bench.Click("call");
        Assert.EndsWith(" s", bench.TextOf("clock"));
        bench.Click("redraw");
        Assert.NotEqual("", bench.TextOf("drawn"));
        bench.Click("instant");
        Assert.Equal("Done at once", bench.TextOf("told"));
        bench.Click("greet");
        Assert.Equal("Hello", bench.TextOf("told"));
    }

    [Fact]
    public void Each_button_has_steps_of_its_own()
    {
        using var bench = new PlayBench("Steps");
        bench.Pass(0.5f);
        Assert.Equal("Nothing is kept yet", AnswerTo("find"));
        bench.Click("note");
        bench.Type("Lark");
        Assert.Equal("Kept", AnswerTo("keep"));
        Assert.Equal("Found", AnswerTo("find"));
        Assert.Equal("Lark", bench.Find("note").GetComponent<TextField>()!.Text);
        Assert.Equal("All is well", AnswerTo("ask"));
        Assert.Equal("All is still well", AnswerTo("ask"));
        bench.Click("leave");
        bench.StepUntil(() => bench.Shows("openThings"));

        string AnswerTo(string button)
        {
            bench.Click(button);
            bench.Pass(0.5f);
            return bench.TextOf("answer");
        }
    }

    [Fact]
    public void Things_of_a_scene_hide_and_hear_clicks()
    {
        using var bench = new PlayBench("Things");
        bench.Pass(0.5f);
        bench.Click("fire");
        bench.Click("show");
        bench.Click("hide");
        var ship = Assert.Single(Scenes.FindAll<SemaphoreColliderListener>());
        bench.Click(Camera.Main!.WorldToScreen(ship.Transform.Position).AsVector2());
        bench.Pass(0.2f);
        Assert.Equal("clicked", bench.TextOf("state"));
    }
}
