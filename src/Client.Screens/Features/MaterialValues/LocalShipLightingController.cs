/*
 * Writes ship lighting values into the given block: direction and colour from a local light, the
 * mode from the settings, and ambient colour and specular cube only where the settings provide
 * them. LocalShipLightingRuntimeOverride writes the same sun colour, so the one applied later
 * decides it.
 */
using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Gives ships a light of their own in place of the scene's.</summary>
public class LocalShipLightingController : MaterialPropertyBlockRuntimeModifier
{
    static readonly int Mode = NameHash.Of("_ShipLightMode");
    static readonly int SunDirection = NameHash.Of("_SunDirection");
    static readonly int SunColor = NameHash.Of("_SunColor");
    static readonly int Ambient = NameHash.Of("_ShipAmbient");
    static readonly int SpecularCube = NameHash.Of("_SpecIBLCube");

    [Stored] Light _localLight;
    [Stored] LocalShipLightingSettings _localShipLightingSettings;

    public override void Apply(ShaderValues propertyBlock)
    {
        var settings = _localShipLightingSettings;
        propertyBlock.SetFloat(Mode, (int)settings.ShipLightMode);
        // Negated, so that the vector points back against the light's forward; a w of 0 marks a
        // direction, not a point.
        propertyBlock.SetVector(SunDirection, new Vector4(-_localLight.Transform.Forward, 0));
        propertyBlock.SetColor(SunColor, _localLight.Color * _localLight.Intensity);
        // Without a custom ambient nothing is written, and a value already in the block stays.
        if (settings.CustomAmbient)
            propertyBlock.SetColor(Ambient, settings.AmbientColor);
        if (settings.SpecularCubemap != null)
            propertyBlock.SetTexture(SpecularCube, settings.SpecularCubemap);
    }
}
