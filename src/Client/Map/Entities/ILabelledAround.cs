using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A large thing, beside which its sign has room on each side.</summary>
public interface ILabelledAround
{
    /// <summary>Where its sign stands, as one sees it: (0, 1) above it, (1, 0) at its right.</summary>
    Vector2 SignSide { get; }

    /// <summary>The sign goes with its thing, and taps are for what comes to light behind it.</summary>
    bool IsLeaving { get; }

    /// <summary>Whether the sign tells of that, too, so that both have to be in sight.</summary>
    bool IsAimedAt(IVisibleLocationData other);

    /// <summary>The point of its edge there.</summary>
    Vector3 EdgeAt(Vector2 side);

    /// <param name="atOnce">Nobody sees the sign yet.</param>
    void MoveSign(Vector2 side, bool atOnce);
}
