/*
 * Names the side of a triangle that drawing leaves out.
 */
namespace Vantro.Engine;

public enum CullMode
{
    Back,
    Front,
    None,
}
