/*
 * Holds the choices that LocalShipLightingController reads on each Apply; AmbientColor counts only
 * while CustomAmbient is set.
 */
namespace Vantro.Client.Effects;

public class LocalShipLightingSettings : SettingsAsset
{
    [Stored] public ShipLightMode ShipLightMode;
    [Stored] public bool CustomAmbient;
    [Stored] public Color AmbientColor = Color.Black;
    [Stored(Optional = true)] public Texture? SpecularCubemap;
}
