using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Vantro.Engine.Input;
using Xunit;

namespace Orvex.Engine.Tests.Input;

[Collection("engine")]
public sealed class InputQueueTests : IDisposable
{
    public InputQueueTests() => Loop.Begin(new SteppedTime());

    public void Dispose() => Loop.End();

    /// <summary>The system repeats a held key. More of that than a frame can show must not take the release with it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatIsLetGoWhileAFrameTakesLongIsLetGo(bool wasHeldBefore)
    {
        InputQueue.Push(InputEvent.KeyDown(Key.W));
        if (wasHeldBefore)
        {
            Loop.Step(0.1f);
            Assert.True(Keyboard.IsDown(Key.W));
        }

        foreach (var again in Enumerable.Repeat(InputEvent.KeyDown(Key.W), 40))
        {
            InputQueue.Push(again);
        }

        InputQueue.Push(InputEvent.KeyUp(Key.W));
        while (!InputQueue.IsEmpty)
        {
            Loop.Step(0.1f);
        }

        Assert.False(Keyboard.IsDown(Key.W));
    }

    [Fact]
    public void AClickCountsHoweverFarTheMouseMovedWhileAFrameTookLong()
    {
        for (var x = 0; x < 100; x++)
        {
            InputQueue.Push(InputEvent.MouseMove(new(x, 0)));
        }

        InputQueue.Push(InputEvent.MouseDown(MouseButton.Left));
        InputQueue.Push(InputEvent.MouseUp(MouseButton.Left));
        Loop.Step(0.1f);
        Assert.True(Mouse.WentDown(MouseButton.Left));
    }
}
