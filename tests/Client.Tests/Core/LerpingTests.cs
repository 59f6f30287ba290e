/*
 * Checks values that glide over time, the ticker that calls its subscribers each frame, and the
 * blending of colours by hue, saturation and brightness.
 */
using System.Collections.Generic;
using Vantro.Client.Lerping;
using Vantro.Client.Utils;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class LerpingTests : EngineTest
{
    /// <summary>
    /// The expected text lists the value after each tick, with a dash once Tick returns false. Over
    /// 2 seconds, steps of 0.6 cover 3 of the 10 each, and the last is cut off at 20. At a speed of
    /// 5, one second covers 5. An instant lerp jumps to 20 at once but does not end while no time
    /// passes.
    /// </summary>
    [Theory]
    [InlineData(LerpSettings.LerpType.TimeDriven, 2, 0.6f, "13 16 19 20 -")]
    [InlineData(LerpSettings.LerpType.SpeedDriven, 5, 1, "15 20 20 -")]
    [InlineData(LerpSettings.LerpType.Instant, 0, 1, "20 -")]
    [InlineData(LerpSettings.LerpType.Instant, 0, 0, "20 20 20 20 20 20")]
    public void AValueGlidesToItsTargetAndStops(LerpSettings.LerpType type, float reference, float step, string expected)
    {
        var lerper = new FloatLerper(new LerpSettings(type, reference));
        lerper.Lerp(10, 20);
        Assert.Equal(10, lerper.Result);

        var shown = new List<string>();
        // The limit of six ticks is needed for the last case, which would otherwise run forever.
        while (shown.Count < 6 && (shown.Count == 0 || shown[^1] != "-"))
            shown.Add(lerper.Tick(step) ? lerper.Result.ToString("0") : "-");
        Assert.Equal(expected, string.Join(" ", shown));
    }

    [Fact]
    public void ATickerPassesOverWhatIsDestroyedOrFails()
    {
        var ticker = new Ticker(2);
        var gone = new SceneObject("gone").AddComponent<Counter>();
        var here = new SceneObject("here").AddComponent<Counter>();
        var sick = new SceneObject("sick").AddComponent<Counter>();
        // The next increment overflows and throws, on both ticks, which makes the two log lines.
        // It stands before here in the list, so here is reached only if the ticker carries on.
        sick.Ticks = int.MaxValue;
        foreach (var counter in new[] { gone, sick, here, here })
            ticker.Subscribe(counter);
        EngineObject.DestroyNow(gone);

        ticker.Tick(1);
        ticker.Tick(1);
        // Although subscribed twice, it is ticked once per call.
        Assert.Equal(2, here.Ticks);
        Assert.Equal(2, Log.Lines.Count);

        ticker.Unsubscribe(here);
        ticker.Tick(1);
        Assert.Equal(2, here.Ticks);
    }

    [Fact]
    public void AFadeFromBlackKeepsTheHue()
    {
        // Black has neither hue nor saturation to give, so both come from red and only the
        // brightness is halved.
        var half = ColorHSB.Lerp(new ColorHSB(Color.Black), new ColorHSB(new Color(1, 0, 0)), 0.5f);
        Assert.Equal(new Color(0.5f, 0, 0), half.ToColor());

        // From 0.9 to 0.1 the short way leads through 1, which is the same hue as 0; a plain
        // average would give 0.5.
        var violet = ColorHSB.Lerp(new ColorHSB(0.9f, 1, 1), new ColorHSB(0.1f, 1, 1), 0.5f);
        Assert.Equal(0, violet.h % 1, 3);
    }

    sealed class Counter : Behaviour, ITickable
    {
        public int Ticks;

        public bool Tick(float deltaTime) => checked(++Ticks) > 0;
    }
}
