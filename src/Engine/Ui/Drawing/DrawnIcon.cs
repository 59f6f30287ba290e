using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>An icon on the screen, painted at the very size at which it is shown.</summary>
/// <param name="Area">In the element's own units.</param>
/// <param name="Placement">From those units to pixels of the screen.</param>
public readonly record struct DrawnIcon(string Name, Rect Area, Matrix3x2 Placement, Color32 Color);
