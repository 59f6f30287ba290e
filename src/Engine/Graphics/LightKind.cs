/*
 * Lists the kinds of light; Directional, being zero, is the default.
 */
namespace Vantro.Engine;

public enum LightKind
{
    Directional,
    Point,
    Spot,
}
