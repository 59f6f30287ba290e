/*
 * Lists the light modes, whose numbers LocalShipLightingController sends to the shader and which
 * must therefore stay.
 */
namespace Vantro.Client.Effects;

public enum ShipLightMode
{
    Exterior = 0,
    SceneLight = 1,
    ModifiedPointLight = 2
}
