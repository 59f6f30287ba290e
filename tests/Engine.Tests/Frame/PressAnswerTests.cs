using System;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Frame;

[Collection("engine")]
public sealed class PressAnswerTests : IDisposable
{
    private const float Frame = 0.02f;

    private readonly PressAnswer answer = new();

    public PressAnswerTests() => Loop.Begin(new SteppedTime());

    public void Dispose() => Loop.End();

    [Fact]
    public void What_a_press_brings_is_shown_once_it_stands_and_nothing_else_hurries()
    {
        answer.Step(Frame);
        Assert.False(answer.Stands);

        answer.Press();
        answer.Step(Frame);
        Assert.True(answer.Stands);
        answer.Show();
        Assert.False(answer.Stands);

        using (Activity.Begin("picture"))
        {
            answer.Step(Frame);
            Assert.False(answer.Stands);
        }

        answer.Step(Frame);
        Assert.True(answer.Stands);
        answer.Show();

        answer.Step(1);
        using (Activity.Begin("something later"))
        {
            answer.Step(Frame);
        }

        answer.Step(Frame);
        Assert.False(answer.Stands);
    }
}
