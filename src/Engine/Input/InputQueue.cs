using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine.Input;

/// <summary>
/// Where the window and tests report what the player does. A frame takes as many events as it can show: what is pressed stays
/// so for a frame at least, and later events wait for the next one.
/// </summary>
public static class InputQueue
{
    /// <summary>Some frames' worth. Whoever hits faster than that must not watch the game go on by itself afterwards.</summary>
    private const int MostWaiting = 24;

    private static readonly Queue<InputEvent> Waiting = new();

    public static bool IsEmpty => Waiting.Count == 0;

    public static void Push(in InputEvent e) => Waiting.Enqueue(e);

    /// <summary>Serves the host when the window loses the keyboard: lets go of all that is held.</summary>
    public static void ReleaseAll()
    {
        Touches.PushReleases();
        Mouse.PushReleases();
        Keyboard.PushReleases();
    }

    internal static void Step()
    {
        Keyboard.BeginFrame();
        Mouse.BeginFrame();
        Touches.BeginFrame();
        DropExcess();
        while (Waiting.TryPeek(out var e) && Take(e))
        {
            Waiting.Dequeue();
        }

        Touches.Settle();
        KeyCapture.StepRunning();
        InputAction.StepAll();
        Gestures.Step();
    }

    internal static void Clear()
    {
        Waiting.Clear();
        Keyboard.Clear();
        Mouse.Clear();
        Touches.Clear();
        Gestures.RemoveAll();
        Gestures.IsBlocked = false;
        InputAction.DisableAll();
    }

    /// <summary>Leaves out the oldest presses together with their releases, so that nothing stays held.</summary>
    private static void DropExcess()
    {
        if (Waiting.Count(HoldsUp) <= MostWaiting)
        {
            return;
        }

        var events = WithoutRepetitions();
        var excess = events.Count(HoldsUp) - MostWaiting;
        for (var i = 0; i < events.Count && excess > 0;)
        {
            var (press, release) = (events[i], -1);
            if (press.Kind is InputKind.KeyDown or InputKind.MouseDown)
            {
                var kind = press.Kind == InputKind.KeyDown ? InputKind.KeyUp : InputKind.MouseUp;
                release = events.FindIndex(i, e => e.Kind == kind && e.Code == press.Code);
            }

            if (release < 0)
            {
                i++;
                continue;
            }

            events.RemoveAt(release);
            events.RemoveAt(i);
            excess -= 2;
        }

        Waiting.Clear();
        events.ForEach(Waiting.Enqueue);
    }

    /// <summary>A frame takes any number of moves.</summary>
    private static bool HoldsUp(InputEvent e) => e.Kind is not (InputKind.MouseMove or InputKind.Wheel or InputKind.TouchMove);

    /// <summary>The system presses a held key again and again. Without that each release belongs to the press before it.</summary>
    private static List<InputEvent> WithoutRepetitions()
    {
        var held = new Dictionary<(bool IsKey, int Code), bool>();
        return Waiting.Where(e =>
        {
            if (e.Kind is not (InputKind.KeyDown or InputKind.KeyUp or InputKind.MouseDown or InputKind.MouseUp))
            {
                return true;
            }

            var (isKey, isPress) = (e.Kind is InputKind.KeyDown or InputKind.KeyUp, e.Kind is InputKind.KeyDown or InputKind.MouseDown);
            if (!held.TryGetValue((isKey, e.Code), out var wasHeld))
            {
                wasHeld = isKey ? Keyboard.IsDown((Key)e.Code) : Mouse.IsDown((MouseButton)e.Code);
            }

            held[(isKey, e.Code)] = isPress;
            return !isPress || !wasHeld;
        }).ToList();
    }

    private static bool Take(in InputEvent e) => e.Kind switch
    {
        InputKind.KeyDown or InputKind.KeyUp or InputKind.Text or InputKind.Composition => Keyboard.Take(e),
        InputKind.MouseMove or InputKind.MouseDown or InputKind.MouseUp or InputKind.Wheel => Mouse.Take(e),
        _ => Touches.Take(e),
    };
}
