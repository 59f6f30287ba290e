using System.Numerics;
using Vantro.Client.Tests.App;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Vantro.Client.Tests.Ui;

public class SwipeTests : HubTest
{
    /// <summary>1,500 pixels a second are a flick, and 900 a press that slips.</summary>
    [Theory]
    [InlineData(0.004f)]
    [InlineData(0.007f)]
    [InlineData(0.016f)]
    [InlineData(0.033f)]
    public void AFlickIsOneWithFramesOfAnyLength(float frame)
    {
        var swipe = new SceneObject("card", ui: true).AddComponent<SwipeController>();
        Assert.Equal((true, false), (IsSwipe(1500), IsSwipe(900)));

        bool IsSwipe(float speed)
        {
            var (pointer, swipes) = (new PointerEvent(), 0);
            swipe.OnSwipeEvent += _ => swipes++;
            swipe.OnPointerDown(pointer);
            for (var time = 0f; time < 0.15f; time += frame)
            {
                pointer.Position += new Vector2(speed * frame, 0);
                Loop.Step(frame);
            }

            swipe.OnPointerUp(pointer);
            return swipes > 0;
        }
    }
}
