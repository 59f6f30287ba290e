using System;

namespace Orvex.Benchmarks.Goals;

/// <summary>How much of a measurement is played: all of it, for its figures, or each step once, to see whether it still gets through.</summary>
public abstract class Extent
{
    /// <summary>How many frames, fleets or rounds to take. Just a few in the short form.</summary>
    public abstract int Of(int all, int few = 2);

    /// <summary>Whether it is asked for, where a measurement takes many things one after the other. Mostly all are.</summary>
    public virtual bool Includes(string name) => true;

    /// <param name="isDrawn">Otherwise all but the drawing happens, as always in the short form.</param>
    /// <param name="galaxies">So many copies of the galaxy lie side by side.</param>
    public abstract PlayedMap Play(bool isDrawn = false, int galaxies = 1, int width = 1280, int height = 720);
}

/// <param name="size">Of the window, in place of what the measurement chooses.</param>
/// <param name="parts">Of the names of what is measured; none for all.</param>
public sealed class LongForm((int Width, int Height)? size = null, params string[] parts) : Extent
{
    public override int Of(int all, int few) => all;

    public override bool Includes(string name) => parts.Length == 0 || Array.Exists(parts, part => name.Contains(part, StringComparison.OrdinalIgnoreCase));

    public override PlayedMap Play(bool isDrawn, int galaxies, int width, int height) => new TimedMap(isDrawn, galaxies, size?.Width ?? width, size?.Height ?? height);
}
