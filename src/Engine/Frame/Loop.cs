using System;
using System.Collections.Generic;
using System.Reflection;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;

namespace Vantro.Engine;

/// <summary>Runs the frames, with or without a window.</summary>
public static class Loop
{
    /// <summary>A request takes several frames, which nobody has to see.</summary>
    private static readonly TimeSpan ShortFrame = TimeSpan.FromMilliseconds(4);

    private static readonly TimeSpan ShortestFrame = TimeSpan.FromMilliseconds(0.1);

    /// <summary>What runs in each <see cref="FramePhase"/>: the engine's own steps, then those that others add.</summary>
    private static readonly List<Action>[] Steps =
    [
        [MainThread.Drain],
        [InputQueue.Step, EventSystem.StepCurrent],
        [TickQueue.StepAll, Tweens.Step, static () => Mixer.KeepPace(Clock.UnscaledDelta), Preferences.Step],
        [FrameSteps.Update],
        [Routines.Step],
        [Animators.Step],
        [FrameSteps.LateUpdate],
        // Whoever is told that a list was scrolled may change sizes again.
        [Graveyard.Sweep, UiLayout.Run, ScrollView.TellAll, UiLayout.Run],
        [DrawScreen],
    ];

    /// <summary>What takes the place of the game that runs, and the frame in which it was asked for.</summary>
    private static (Action Begin, int Frame)? next;
    private static bool isNextDue;

    /// <summary>True between <see cref="Begin"/> and <see cref="End"/>.</summary>
    public static bool IsPlaying { get; private set; }

    /// <summary>The program was asked to end; the host leaves its frame loop.</summary>
    public static bool QuitRequested { get; private set; }

    /// <summary>Whether keys go to the program. Without a window they always do.</summary>
    public static bool HasFocus { get; private set; } = true;

    /// <summary>The time from one frame to the next. Pictures keep to <see cref="Clock.TargetFrameRate"/>; frames between them hand on results at once.</summary>
    public static TimeSpan FrameTime => Activity.IsHasty ? ShortestFrame : Activity.IsRecent ? ShortFrame : TimeSpan.FromSeconds(1.0 / Clock.TargetFrameRate);

    /// <summary>Asked when the window is to be closed: false when there is something to tell first. Whoever closes it again ends the program.</summary>
    public static Func<bool>? MayClose { get; set; }

    public static event Action? LowMemory;

    /// <summary>Starts the clocks and runs the hooks marked <see cref="BeforeFirstSceneAttribute"/>.</summary>
    public static void Begin(TimeProvider? time = null, params Assembly[] assemblies)
    {
        Clock.Begin(time ?? new SteadyTime(TimeProvider.System));
        // What workers have posted since the last game ended is none of this one's business.
        MainThread.Clear();
        MainThread.Claim();
        IsPlaying = true;
        QuitRequested = false;
        foreach (var hook in BeforeFirstSceneAttribute.Find(assemblies))
        {
            Guard.Run(hook);
        }
    }

    /// <summary>Adds a step that runs in each frame, behind the engine's own of that phase.</summary>
    public static void Add(FramePhase phase, Action step) => Steps[(int)phase].Add(step);

    public static void Remove(FramePhase phase, Action step) => Steps[(int)phase].Remove(step);

    public static void Step(float seconds)
    {
        if (isNextDue && next is { } game)
        {
            var mustEnd = QuitRequested;
            (next, isNextDue) = (null, false);
            Guard.Run(game.Begin);
            QuitRequested |= mustEnd;
        }

        Clock.Advance(seconds);
        foreach (var phase in Steps)
        {
            Pass.Over(phase, Guard.Run);
        }

        // The window keeps its picture meanwhile: one that has what was shown in the frame after the order.
        isNextDue = next is { } coming && Screen.IsSeen && Clock.Frame > coming.Frame;
    }

    /// <summary>Has another game begin soon in the same window. Whoever begins it ends this one first.</summary>
    public static void BeginSoon(Action begin) => next = (begin, Clock.Frame);

    private static void DrawScreen()
    {
        if (Screen.IsSeen)
        {
            CanvasTree.Draw(DrawList.Current);
        }
    }

    public static void Pause(bool paused) => Scenes.TellAll(Behaviour.Hooks.Paused(paused));

    public static void Focus(bool focused)
    {
        HasFocus = focused;
        Scenes.TellAll(Behaviour.Hooks.Focused(focused));
    }

    public static void TellLowMemory() => LowMemory?.Raise();

    /// <summary>Asks for the end of the program.</summary>
    public static void Quit() => QuitRequested = true;

    /// <summary>The player closes the window.</summary>
    public static void Close()
    {
        var ask = MayClose;
        MayClose = null;
        if (ask?.Invoke() != false)
        {
            Quit();
        }
    }

    /// <summary>Tells everybody, ends all objects and writes the preferences.</summary>
    public static void End()
    {
        if (!IsPlaying)
        {
            return;
        }

        Scenes.TellAll(Behaviour.Hooks.Quit);
        IsPlaying = false;
        Scenes.Clear();
        Routines.Clear();
        Graveyard.Clear();
        FrameSteps.Clear();
        Animators.Clear();
        Tweens.Clear();
        TickQueue.ClearAll();
        Mixer.Clear();
        MainThread.Clear();
        SpareTime.Clear();
        CodeAhead.End();
        InputQueue.Clear();
        UiLayout.Clear();
        CanvasTree.Clear();
        LowMemory = null;
        (next, isNextDue) = (null, false);
        Preferences.Close();
    }
}
