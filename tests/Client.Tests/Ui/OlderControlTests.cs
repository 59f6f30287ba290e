using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Tests.App;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Vantro.Client.Tests.Ui;

/// <summary>Controls that no scene shows yet.</summary>
public class OlderControlTests : HubTest
{
    [Fact]
    public void APanelSlidesOpenAndOneOfSeveralStaysOpen()
    {
        var panel = AuthoredScreen.Make("""
            <Object at="400x200"><Object name="panel" at="left 0,0 100x200"><SlidingPanel slideType="ExpandRight" lerpSpeed="2" /><Object name="imageTransform" at="10x10" /></Object></Object>
            """).GetComponentInChildren<SlidingPanel>();
        var steps = new List<string>();
        panel!.PanelExpandAction = start => steps.Add(start ? "opens" : "open");
        panel.PanelCollapseAction = start => steps.Add(start ? "closes" : "closed");
        Step();
        panel.ToggleSlideTo();
        panel.ToggleSlideTo();
        Step(20);
        Assert.Equal(400, panel.UiTransform!.Size.X);
        panel.ToggleSlideTo();
        Step(20);
        Assert.Equal((100, "opens open closes closed"), (panel.UiTransform.Size.X, string.Join(' ', steps)));
    }

    [Theory]
    [InlineData(3, "270 300 240")]
    [InlineData(4, "285 255 315 225")]
    public void ChildrenFanOutFromTheBottom(int count, string degrees)
    {
        var fan = AuthoredScreen.Make($"<Object at=\"10x10\"><RadialLayoutGroup EllipseMinorRadius=\"200\" />{string.Concat(Enumerable.Repeat("<Object at=\"10x10\"><LayoutElement /></Object>", count))}</Object>");
        UiLayout.RebuildNow((RectTransform)fan.Transform);
        var angles = fan.Transform.Children.Select(child => (int)System.MathF.Round(float.RadiansToDegrees(System.MathF.Atan2(child.LocalPosition.Y, child.LocalPosition.X))));
        Assert.Equal(degrees, string.Join(' ', angles.Select(angle => (angle + 360) % 360)));
    }
}
