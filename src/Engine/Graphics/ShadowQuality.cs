/*
 * Grades the shadows that Quality.Shadows asks for, HardOnly at first.
 */
namespace Vantro.Engine;

public enum ShadowQuality
{
    Disable = 0,
    HardOnly = 1,
    All = 2,
}
