using System.Numerics;
using Vantro.Client.Core.Systems;
using Vantro.Client.Tests.Core;
using Vantro.Client.Tests.Ui;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Map;

/// <summary>A bar along the lower edge and a column at the right one, in windows that they take much or little of.</summary>
public sealed class FreeFrameTests : EngineTest
{
    [Theory]
    [InlineData(1000, 1000, 1, 0, 0.1f, 0.9f, 1)]
    [InlineData(1000, 1000, 0, 0, 0.1f, 1, 1)]
    [InlineData(250, 1000, 1, 0, 0.1f, 0.8f, 1)]
    public void Cameras_frame_beside_what_is_seen_at_the_edges(int width, int height, float opacity, float left, float bottom, float right, float top)
    {
        Screen.SetSize(width, height);
        AuthoredScreen.Make($"""
            <Object at="fill">
              <Canvas />
              <Object at="bottom *x100"><LabelObstacle Edge="Bottom" /></Object>
              <Object at="right 100x400"><CanvasGroup alpha="{opacity}" /><LabelObstacle Edge="Right" /></Object>
              <Object at="center 300x300"><LabelObstacle /></Object>
            </Object>
            """);
        Step();
        var free = LabelObstacle.FreeOf(new Rect(0, 0, 1, 1));
        Assert.Equal((new Vector2(left, bottom), new Vector2(right, top)), (free.Min, free.Max));
    }
}
