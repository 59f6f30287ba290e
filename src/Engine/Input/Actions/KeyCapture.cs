using System;
using System.Collections.Generic;

namespace Vantro.Engine.Input;

/// <summary>Waits for the key or button that the player wants for an action.</summary>
public sealed class KeyCapture : IDisposable
{
    private static KeyCapture? running;
    private readonly List<string> candidates = [];
    private readonly HashSet<string> excluded = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Raised with what went down, before one is picked; listeners may take candidates out.</summary>
    public event Action<List<string>>? Matching;

    /// <summary>Raised with the picked path. The capture is over then.</summary>
    public event Action<string>? Completed;

    public KeyCapture Exclude(params ReadOnlySpan<string> paths)
    {
        foreach (var path in paths)
        {
            excluded.Add(path);
        }

        return this;
    }

    /// <summary>Listens from the next frame on. Only one capture runs at a time.</summary>
    public void Start() => running = this;

    public void Dispose() => running = ReferenceEquals(running, this) ? null : running;

    internal static void StepRunning() => running?.Step();

    private void Step()
    {
        candidates.Clear();
        ControlPath.AppendPressed(candidates);
        candidates.RemoveAll(excluded.Contains);
        if (candidates.Count > 0)
        {
            Matching?.Raise(candidates);
        }

        if (candidates.Count > 0)
        {
            Dispose();
            Completed?.Raise(candidates[0]);
        }
    }
}
