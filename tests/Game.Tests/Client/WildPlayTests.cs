using System;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Somebody hits everything there is, faster than any screen can follow.</summary>
[Collection("one client")]
public sealed class WildPlayTests : IDisposable
{
    private const int InputsPerFrame = 7;

    private static readonly Key[] s_keys = [Key.Escape, Key.Enter, Key.Tab, Key.LeftArrow, Key.RightArrow, Key.UpArrow, Key.DownArrow, Key.Escape];

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void WhateverIsHitThePlayerFindsHome(int seed)
    {
        var random = new Random(seed);
        _bench.ArriveAtHome();
        for (var frame = 0; frame < 20 * 30; frame++)
        {
            for (var i = 0; i < InputsPerFrame; i++)
            {
                Hit(random);
            }

            _bench.Step();
            if (Loop.QuitRequested)
            {
                _bench.Restart("MasterScene");
            }
        }

        InputQueue.Push(InputEvent.MouseUp());
        // Escape leads out of everything that is open, also out of the question whether to leave the game; from the map a button does.
        _bench.StepUntil(() =>
        {
            if (_bench.Shows("controls/home") && !_bench.Shows("box/answers"))
            {
                _bench.Click("controls/home");
            }
            else if (!Hub.SectionManager.IsSectionChangeInProgress)
            {
                _bench.Press(Key.Escape);
            }

            _bench.Pass(1);

            return Hub.SectionManager.CurrentSection is SectionID.Starbase_Exterior or SectionID.Starbase_Interior && !Hub.SectionManager.IsSectionChangeInProgress
                && _bench.Shows("screen/settings") && PlayBench.TakesClicks(_bench.Find("screen/settings"));
        }, 120);
        _bench.Pass(1);
        _bench.Click("screen/settings");
        _bench.StepUntil(() => _bench.Shows("header/back"));
        _bench.AssertAgreed();
    }

    private static void Hit(Random random)
    {
        switch (random.Next(6))
        {
            case 0 or 1:
                InputQueue.Push(InputEvent.MouseMove(new Vector2(random.Next(Screen.Width), random.Next(Screen.Height))));
                InputQueue.Push(InputEvent.MouseDown());
                break;
            case 2 or 3:
                InputQueue.Push(InputEvent.MouseUp());
                break;
            case 4:
                InputQueue.Push(InputEvent.Wheel(new Vector2(0, random.Next(-2, 3))));
                break;
            default:
                var key = s_keys[random.Next(s_keys.Length)];
                InputQueue.Push(InputEvent.KeyDown(key));
                InputQueue.Push(InputEvent.KeyUp(key));
                break;
        }
    }
}
