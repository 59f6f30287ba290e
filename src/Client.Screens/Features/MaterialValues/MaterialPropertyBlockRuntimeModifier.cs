namespace Vantro.Client.Effects;

/// <summary>Gives values to the shaders of all renderers in a set; see <see cref="MaterialPropertyBlockRuntimeController"/>.</summary>
public abstract class MaterialPropertyBlockRuntimeModifier : Behaviour
{
    public abstract void Apply(ShaderValues propertyBlock);
}
