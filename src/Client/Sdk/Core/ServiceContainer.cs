using System;
using System.Threading;

namespace Halvane;

/// <summary>Holds, or makes, the one service of a type. Any thread may ask.</summary>
static class ServiceContainer<T>
{
    static readonly Lock Gate = new();

    static volatile object? _service;
    static Type? _type;
    static bool _isTransient;
    static Func<T>? _customFactory;

    public static bool Exists => _service != null;

    public static T Service
    {
        get
        {
            if (_service is T held)
                return held;

            lock (Gate)
            {
                if (_service is T meanwhile)
                    return meanwhile;

                var made = _customFactory != null ? _customFactory() : Activator.CreateInstance(_type ?? typeof(T)) is T created ? created
                    : throw new InvalidOperationException($"{_type} is no {typeof(T)}.");
                if (!_isTransient)
                    _service = made;
                HalvaneServiceFactoryRegistry.Register(Clear);
                return made;
            }
        }
    }

    public static void SetService(T? service, Type? type, bool isTransient, Func<T>? customFactory)
    {
        lock (Gate)
        {
            (_service, _type, _isTransient, _customFactory) = (service, type, isTransient, customFactory);
            HalvaneServiceFactoryRegistry.Register(Clear);
        }
    }

    static void Clear()
    {
        lock (Gate)
            (_service, _type, _isTransient, _customFactory) = (null, null, false, null);
    }
}
