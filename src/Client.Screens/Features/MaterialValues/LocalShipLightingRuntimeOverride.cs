namespace Vantro.Client.Effects;

/// <summary>Another colour for the light of a <see cref="LocalShipLightingController"/> that stands before it.</summary>
public class LocalShipLightingRuntimeOverride : MaterialPropertyBlockRuntimeModifier
{
    static readonly int SunColor = NameHash.Of("_SunColor");

    [Stored] public Color LightColor = Color.White;
    [Stored] public float LightIntensity = 1;

    public override void Apply(ShaderValues propertyBlock) => propertyBlock.SetColor(SunColor, LightColor * LightIntensity);
}
