/*
 * Adds a movement to a value: freely if the range is off, cut at its ends if it has no padding,
 * and through a spring otherwise, whose speed stays in Velocity between calls.
 */
namespace Vantro.Client.CameraController;

/// <summary>Moves a value within its range, and remembers how fast it glides back.</summary>
struct SoftLimit
{
    public float Velocity;

    public float Move(float value, float delta, bool isDragged, Constraint.FloatData range) => !range.Enabled
        ? value + delta
        : Move(value, delta, isDragged, range.Min, range.Max, range.SoftPadding, range.SoftStrenght, range.SoftResetDuration);

    /// <summary>
    /// With a max of 10 and a padding of 2 the soft edge runs to 12.
    /// </summary>
    public float Move(float value, float delta, bool isDragged, float min, float max, float padding, float strength, float resetDuration) => padding > 0
        ? MathUtils.SoftLimitedSpring(isDragged, value, delta, min, min - padding, max, max + padding, ref Velocity, strength, resetDuration)
        : System.Math.Clamp(value + delta, min, max);
}
