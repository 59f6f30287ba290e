using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;

namespace Vantro.Engine;

/// <summary>Runs the frames, with or without a window.</summary>
public static class Loop
{
    /// <summary>A request takes several frames, which nobody has to see.</summary>
    private static readonly TimeSpan ShortFrame = TimeSpan.FromMilliseconds(4);

    private static readonly List<Action>[] Steps = Enum.GetValues<FramePhase>().Select(static _ => new List<Action>()).ToArray();

    /// <summary>Between <see cref="Begin"/> and <see cref="End"/>.</summary>
    public static bool IsPlaying { get; private set; }

    /// <summary>The program was asked to end; the host leaves its frame loop.</summary>
    public static bool QuitRequested { get; private set; }

    /// <summary>Whether keys go to the program. Without a window they always do.</summary>
    public static bool HasFocus { get; private set; } = true;

    /// <summary>The time from one frame to the next. Pictures keep to <see cref="Clock.TargetFrameRate"/>; frames between them hand on results at once.</summary>
    public static TimeSpan FrameTime => Activity.IsRecent ? ShortFrame : TimeSpan.FromSeconds(1.0 / Clock.TargetFrameRate);

    public static event Action? LowMemory;

    /// <summary>Starts the clocks and runs the hooks marked <see cref="BeforeFirstSceneAttribute"/>.</summary>
    public static void Begin(TimeProvider? time = null, params Assembly[] assemblies)
    {
        Clock.Begin(time ?? TimeProvider.System);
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
        Clock.Advance(seconds);
        for (var phase = FramePhase.Results; phase <= FramePhase.Drawing; phase++)
        {
            switch (phase)
            {
                case FramePhase.Results:
                    MainThread.Drain();
                    break;
                case FramePhase.Input:
                    InputQueue.Step();
                    EventSystem.StepCurrent();
                    break;
                case FramePhase.Queues:
                    TickQueue.StepAll();
                    Tweens.Step();
                    Mixer.KeepPace(Clock.UnscaledDelta);
                    break;
                case FramePhase.Updates:
                    FrameSteps.Update();
                    break;
                case FramePhase.Routines:
                    Routines.Step();
                    break;
                case FramePhase.Animators:
                    Animators.Step();
                    break;
                case FramePhase.LateUpdates:
                    FrameSteps.LateUpdate();
                    break;
                case FramePhase.Layout:
                    Graveyard.Sweep();
                    UiLayout.Run();
                    ScrollView.TellAll();
                    UiLayout.Run();
                    break;
                case FramePhase.Drawing:
                    CanvasTree.Draw(DrawList.Current);
                    break;
            }

            var steps = Steps[(int)phase];
            for (var i = 0; i < steps.Count; i++)
            {
                Guard.Run(steps[i]);
            }
        }
    }

    public static void Pause(bool paused) => Scenes.TellAll(Behaviour.Hooks.Paused(paused));

    public static void Focus(bool focused)
    {
        HasFocus = focused;
        Scenes.TellAll(Behaviour.Hooks.Focused(focused));
    }

    public static void TellLowMemory() => LowMemory?.Invoke();

    /// <summary>Asks for the end of the program.</summary>
    public static void Quit() => QuitRequested = true;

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
        InputQueue.Clear();
        UiLayout.Clear();
        CanvasTree.Clear();
        LowMemory = null;
        Preferences.Close();
    }
}
