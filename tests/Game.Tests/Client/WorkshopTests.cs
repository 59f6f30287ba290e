using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The shared controls, built from their templates and used as a player uses them.</summary>
[Collection("one client")]
public class WorkshopTests
{
    [Fact]
    public void Shared_controls_do_what_they_look_like()
    {
        using var bench = new PlayBench("Workshop");
        bench.Pass(0.5f);

        // A busy button takes no second click, and is free again afterwards.
        var send = bench.Find("sendFleet").GetComponent<Button>()!;
        bench.Click("sendFleet");
        bench.Pass(0.3f);
        Assert.False(send.IsInteractable());
        Assert.True(bench.Shows("sendFleet/spinner"));
        bench.Pass(2);
        Assert.True(send.IsInteractable());
        Assert.False(bench.Shows("sendFleet/spinner"));
        Assert.Equal("The fleet is on its way", bench.TextOf("news/body/text"));

        bench.Click("fleetName");
        bench.Type("Lark");
        Assert.Equal("Lark", bench.TextOf("firstFleet/words/title"));

        var share = bench.Find("strength").GetComponent<Slider>()!;
        bench.Drag(Center(share), Center(share) + new System.Numerics.Vector2(2000, 0));
        Assert.Equal(1, share.Value);
        Assert.Equal("20,000 / 20,000", bench.TextOf("share"));

        bench.Click("silent");
        Assert.False(bench.Shows("silent/on"));

        bench.Click("tabs/officers");
        Assert.Equal([false, true, false], bench.Find("tabs").GetComponentsInChildren<Toggle>().Select(tab => tab.IsOn));

        // A window opens over everything and takes the clicks until it is closed.
        var window = bench.Find("window").GetComponent<CanvasGroup>()!;
        Assert.Equal(0, window.Alpha);
        bench.Click("openWindow");
        bench.Pass(0.5f);
        Assert.Equal(1, window.Alpha);
        bench.Click(((RectTransform)bench.Find("silent").Transform).ScreenRect.Center);
        Assert.False(bench.Shows("silent/on"));
        bench.Pass(0.5f);
        Assert.Equal(0, window.Alpha);
        bench.Click("silent");
        Assert.True(bench.Shows("silent/on"));
    }

    private static System.Numerics.Vector2 Center(Component c) => c.UiTransform!.ScreenRect.Center;
}
