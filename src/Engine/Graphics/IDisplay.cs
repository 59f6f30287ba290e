using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>The screen that the window stands on, as a host knows it.</summary>
public interface IDisplay
{
    FullScreenMode Mode { get; }

    /// <summary>Of the whole screen, not of the window.</summary>
    Resolution Current { get; }

    /// <summary>What it can show when the game has it for itself, and the window's own size; largest first.</summary>
    IReadOnlyList<Resolution> Supported { get; }

    void Set(int width, int height, FullScreenMode mode);
}
