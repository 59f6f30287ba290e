/*
 * Checks that a swipe turns an object by nearly the same angle at 30, 60 and 120 frames a second.
 * TurnBy plays the swipe through the input queue, waits for the object to come to rest and returns
 * its turn about the Y axis in degrees.
 */
using System.Linq;
using System.Numerics;
using System.Reflection;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Input;
using Xunit;

namespace Vantro.Client.Tests.App;

public class SmoothPanRotatorTests : HubTest
{
    /// <summary>The player chooses how many frames a second the game draws; a ship must not spin the faster for it.</summary>
    [Fact]
    public void AnObjectComesToRestAtTheSamePlaceWhateverTheFrameRate()
    {
        var angles = new[] { 30, 60, 120 }.Select(rate => TurnBy(400, rate)).ToArray();
        Assert.InRange(angles[0], 60, 100);
        Assert.All(angles, angle => Assert.InRange(angle, angles[0] * 0.95f, angles[0] * 1.05f));
        // Dragging the other way turns further: if 400 pixels give 80 degrees, -400 must give
        // between -104 and -120.
        Assert.InRange(TurnBy(-400, 30) / -angles[0], 1.3f, 1.5f);
    }

    static float TurnBy(int pixels, int frameRate)
    {
        var shown = new SceneObject("ship");
        shown.SetActive(false);
        var rotator = shown.AddComponent<SmoothPanRotator>();
        typeof(SmoothPanRotator).GetField("_transformToRotate", BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(rotator, shown.Transform);
        shown.SetActive(true);

        var start = Screen.Size / 2;
        // The swipe lasts a tenth of a second at each rate, in 3, 6 or 12 frames.
        var frames = frameRate / 10;
        InputQueue.Push(InputEvent.TouchDown(0, start));
        Step(1, 1f / frameRate);
        for (var i = 1; i <= frames; i++)
        {
            InputQueue.Push(InputEvent.TouchMove(0, start + new Vector2((float)pixels * i / frames, 0)));
            Step(1, 1f / frameRate);
        }

        InputQueue.Push(InputEvent.TouchUp(0));
        Step(3 * frameRate, 1f / frameRate);
        var angle = Turns.ToDegrees(shown.Transform.Rotation).Y;
        // Removed so that an earlier ship doesn't take part in the next swipe.
        EngineObject.DestroyNow(shown);
        return angle;
    }
}
