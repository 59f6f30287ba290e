/*
 * Each class writes its stored Value to the block under PropertyID, and they differ in the setter
 * that fits their type. The generic base works out PropertyID from Key on first use and keeps it,
 * so a Key changed later has no effect.
 */
using System.Numerics;

namespace Vantro.Client.Effects;

public class ColorMaterialTuple : MaterialPropertyBlockRuntimeModifier<Color>
{
    public override void Apply(ShaderValues propertyBlock) => propertyBlock.SetColor(PropertyID, Value);
}

public class FloatMaterialTuple : MaterialPropertyBlockRuntimeModifier<float>
{
    public override void Apply(ShaderValues propertyBlock) => propertyBlock.SetFloat(PropertyID, Value);
}

public class TextureMaterialTuple : MaterialPropertyBlockRuntimeModifier<Texture>
{
    public override void Apply(ShaderValues propertyBlock) => propertyBlock.SetTexture(PropertyID, Value);
}

public class Vector4MaterialTuple : MaterialPropertyBlockRuntimeModifier<Vector4>
{
    public override void Apply(ShaderValues propertyBlock) => propertyBlock.SetVector(PropertyID, Value);
}
