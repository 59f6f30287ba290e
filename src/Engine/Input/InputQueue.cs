using System.Collections.Generic;

namespace Vantro.Engine.Input;

/// <summary>
/// Where the window and tests report what the player does. A frame takes as many events as it can show: what is pressed stays
/// so for a frame at least, and later events wait for the next one.
/// </summary>
public static class InputQueue
{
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

    private static bool Take(in InputEvent e) => e.Kind switch
    {
        InputKind.KeyDown or InputKind.KeyUp or InputKind.Text or InputKind.Composition => Keyboard.Take(e),
        InputKind.MouseMove or InputKind.MouseDown or InputKind.MouseUp or InputKind.Wheel => Mouse.Take(e),
        _ => Touches.Take(e),
    };
}
