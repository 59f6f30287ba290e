using System.Collections.Generic;

namespace Vantro.Engine.Input;

/// <summary>
/// Where the window and tests report what the player does. A frame takes as many events as it can show: what is pressed stays
/// so for a frame at least, and later events wait for the next one.
/// </summary>
public static class InputQueue
{
    /// <summary>Some frames' worth. Who hits faster than that must not watch the game go on by itself afterwards.</summary>
    private const int MostWaiting = 24;

    private static readonly Queue<InputEvent> Waiting = new();

    public static bool IsEmpty => Waiting.Count == 0;

    public static void Push(in InputEvent e) => Waiting.Enqueue(e);

    /// <summary>For the host, when the window loses the keyboard: lets go of all that is held.</summary>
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
        if (Waiting.Count <= MostWaiting)
        {
            return;
        }

        var events = new List<InputEvent>(Waiting);
        for (var i = 0; i < events.Count && events.Count > MostWaiting;)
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
        }

        Waiting.Clear();
        events.ForEach(Waiting.Enqueue);
    }

    private static bool Take(in InputEvent e) => e.Kind switch
    {
        InputKind.KeyDown or InputKind.KeyUp or InputKind.Text or InputKind.Composition => Keyboard.Take(e),
        InputKind.MouseMove or InputKind.MouseDown or InputKind.MouseUp or InputKind.Wheel => Mouse.Take(e),
        _ => Touches.Take(e),
    };
}
