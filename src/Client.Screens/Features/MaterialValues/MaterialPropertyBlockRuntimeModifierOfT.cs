namespace Vantro.Client.Effects;

/// <summary>One value by the name that it has in the shader.</summary>
public abstract class MaterialPropertyBlockRuntimeModifier<T> : MaterialPropertyBlockRuntimeModifier
{
    [Stored] public string Key = "";
    [Stored(Optional = true)] public T? Value;

    int _propertyId = NameHash.None;

    protected int PropertyID => _propertyId != NameHash.None ? _propertyId : _propertyId = NameHash.Of(Key);
}
