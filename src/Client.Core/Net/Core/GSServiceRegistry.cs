using System;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>The services of both servers by the type under which they are known.</summary>
public class GSServiceRegistry
{
    readonly Dictionary<Type, IGSService> _services = new();
    readonly List<IGSService> _servicesValues = new();

    /// <summary>Every service once, in the order in which it came: that of ticks. One that was replaced stays.</summary>
    public IReadOnlyList<IGSService> Values => _servicesValues;

    public void RegisterService<T>(T service) where T : class => RegisterService(typeof(T), (IGSService)service);

    public void RegisterService(Type type, IGSService service)
    {
        _services[type] = service;
        if (!_servicesValues.Contains(service))
            _servicesValues.Add(service);
    }

    /// <summary>Null before the connection is made that the service belongs to.</summary>
    public T? GetService<T>() where T : class => _services.GetValueOrDefault(typeof(T)) as T;

    /// <summary>For code that runs only while the connection stands.</summary>
    public T GetRequiredService<T>() where T : class => GetService<T>() ?? throw new InvalidOperationException($"There is no {typeof(T).Name} before the login.");

    public bool HasService<T>() where T : class => _services.ContainsKey(typeof(T));
}
