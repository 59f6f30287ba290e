using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>The screen that the window stands on, as a host knows it.</summary>
public interface IDisplay
{
    /// <summary>Whoever leaves the full screen gets the window back as it was.</summary>
    FullScreenMode Mode { get; set; }

    /// <summary>The size of the whole screen, not of the window.</summary>
    Resolution Current { get; }

    /// <summary>What it can show when the game has it for itself, and the window's own size; largest first.</summary>
    IReadOnlyList<Resolution> Supported { get; }

    /// <summary>In pixels. The mode stays.</summary>
    void Resize(int width, int height);

    /// <inheritdoc cref="Display.BringForward"/>
    void BringForward();
}
