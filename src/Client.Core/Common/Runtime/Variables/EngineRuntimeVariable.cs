namespace Vantro.Client.RuntimeSystem.Variables;

/// <summary>Holds a component or an asset. It isn't cleared when that is destroyed, so test what it gives.</summary>
public abstract class EngineRuntimeVariable : RuntimeVariable<EngineObject>;

/// <inheritdoc cref="EngineRuntimeVariable"/>
public abstract class EngineRuntimeVariable<T> : EngineRuntimeVariable where T : EngineObject
{
    public new T? Value
    {
        get => (T?)_value;
        set => _value = value;
    }

    protected override void OnEnabled() => _type = typeof(T);
}
