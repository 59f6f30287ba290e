using System;

namespace Vantro.Client.RuntimeSystem.Variables;

/// <summary>Holds a live object that a component assigns while the game runs.</summary>
public abstract class ObjectRuntimeVariable : RuntimeVariable
{
    protected object? _value;
    protected Type _type = typeof(object);

    public object? Value
    {
        get => _value;
        set => _value = value;
    }

    public Type GetElementType() => _type;
}

/// <summary>Reading a value of another type is an error.</summary>
public abstract class RuntimeVariable<T> : ObjectRuntimeVariable where T : class
{
    public new T? Value
    {
        get => (T?)_value;
        set => _value = value;
    }

    protected override void OnEnabled() => _type = typeof(T);
}
