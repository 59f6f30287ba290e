/*
 * Offers three vertical placements, with Top as the default value.
 */
namespace Vantro.Engine.Text;

public enum VerticalAlignment
{
    Top,
    Middle,
    Bottom,
}
