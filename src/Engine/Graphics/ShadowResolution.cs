/*
 * Grades shadow resolution; Quality.ShadowResolution sets no start, so begins at Low.
 */
namespace Vantro.Engine;

public enum ShadowResolution
{
    Low = 0,
    Medium = 1,
    High = 2,
    VeryHigh = 3,
}
