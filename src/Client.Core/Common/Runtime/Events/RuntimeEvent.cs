using System;

namespace Vantro.Client.Core;

public class RuntimeEvent : RuntimeEventAsset
{
    public event Action? MonoListeners;

    public void Raise()
    {
        RaiseListeners();
        MonoListeners?.Raise();
    }
}

/// <inheritdoc cref="RuntimeEvent"/>
public abstract class RuntimeEvent<T1> : RuntimeEventAsset
{
    public event Action<T1>? MonoListeners;

    public void Raise(T1 param1)
    {
        RaiseListeners();
        MonoListeners?.Raise(param1);
    }
}

/// <inheritdoc cref="RuntimeEvent"/>
public abstract class RuntimeEvent<T1, T2> : RuntimeEventAsset
{
    public event Action<T1, T2>? MonoListeners;

    public void Raise(T1 param1, T2 param2)
    {
        RaiseListeners();
        MonoListeners?.Raise(param1, param2);
    }
}

/// <inheritdoc cref="RuntimeEvent"/>
public abstract class RuntimeEvent<T1, T2, T3> : RuntimeEventAsset
{
    public event Action<T1, T2, T3>? MonoListeners;

    public void Raise(T1 param1, T2 param2, T3 param3)
    {
        RaiseListeners();
        MonoListeners?.Raise(param1, param2, param3);
    }
}

/// <inheritdoc cref="RuntimeEvent"/>
public abstract class RuntimeEvent<T1, T2, T3, T4> : RuntimeEventAsset
{
    public event Action<T1, T2, T3, T4>? MonoListeners;

    public void Raise(T1 param1, T2 param2, T3 param3, T4 param4)
    {
        RaiseListeners();
        MonoListeners?.Raise(param1, param2, param3, param4);
    }
}
