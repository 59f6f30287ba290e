using System;
using System.Linq;
using System.Numerics;
using Halvane;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Links into the game, as a player follows them. They come from anybody.</summary>
[Collection("one client")]
public sealed class DeepLinkTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void TheLastLinkBeforeTheGameIsFollowedOnArrival()
    {
        HalvanePlatform.Instance.HandleNativeOpenUrl("drevan://link/settings");
        HalvanePlatform.Instance.HandleNativeOpenUrl("drevan://link/settings/page?number=1");
        HalvanePlatform.Instance.HandleNativeOpenUrl("no link");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.GameSettings);
        _bench.Pass(1);
        Assert.Equal("Graphics", _bench.TextOf("header/title"));

        MessageBox.ShowIncompleteFeatureMessageBox("<link=drevan://link/home>HOME</link>", null);
        _bench.StepUntil(() => _bench.Shows("viewport/text"));
        _bench.Pass(1);
        var text = _bench.Find("viewport/text").GetComponent<Label>()!;
        var (start, size) = (((RectTransform)text.Transform).ScreenRect.Min, ((RectTransform)text.Transform).ScreenRect.Size);
        var points = Enumerable.Range(0, 1600).Select(i => start + size * new Vector2(i % 80 / 80f, i / 80 / 20f));
        _bench.Click(points.First(point => text.LinkAt(point) is not null));
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior);
        Assert.False(Hub.DeepLinkingManager.Processing);
    }

    [Fact]
    public void ALinkThatCannotBeFollowedLeadsNowhereAndSaysSoWhereItCan()
    {
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior);
        _bench.Pass(1);
        (string Link, string Error)[] links =
        [
            ("drevan://link/nowhere", ""), ("drevan://link/home/", ""),
            ("drevan://link/news", "requires a parameter but none was received"),
            ("drevan://link/news?id=4%0A2", "requires a long parameter but got some other type (4%0A2)"),
            ("drevan://link/home?utm=1", "failed to trigger (parameter: null, CurrentSection: Starbase_Exterior)")
        ];
        foreach (var (link, error) in links)
        {
            if (error != "")
                _bench.Expect(error);
            Assert.True(Hub.App.OpenUrl(link));
            _bench.Step(2);
            Assert.Equal((SectionID.Starbase_Exterior, false), (Hub.SectionManager.CurrentSection, Hub.DeepLinkingManager.Processing));
        }

        Assert.True(Hub.App.OpenUrl("drevan://link/news/?x=42&id=seven"));
        _bench.StepUntil(() => _bench.Texts.Contains("This link leads nowhere"));
        Assert.DoesNotContain(new[] { "drevan://link", "drevan://link/", "drevan://other/x", "file:///etc/passwd", "home" }, Hub.DeepLinkingManager.TryOpenUrl);
    }
}
