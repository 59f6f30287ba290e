using System;

namespace Halvane;

/// <summary>Where the packages of the SDK find each other's objects, by their type. What nobody registered is made when it is first asked for.</summary>
public static class HalvaneServiceFactory
{
    public static T GetService<T>() => ServiceContainer<T>.Service;

    /// <summary>Makes nothing.</summary>
    public static T? GetServiceIfExists<T>() => ServiceExists<T>() ? GetService<T>() : default;

    public static bool ServiceExists<T>() => ServiceContainer<T>.Exists;

    public static T Register<T>(T service) where T : notnull
    {
        ServiceContainer<T>.SetService(service, service.GetType(), false, null);
        return service;
    }

    /// <param name="isTransient">A new one for everybody who asks.</param>
    public static void Register<T, TImpl>(bool isTransient) where TImpl : T => Register<T>(typeof(TImpl), isTransient);

    public static void Register<T>(Type type, bool isTransient) => ServiceContainer<T>.SetService(default, type, isTransient, null);

    public static void Register<T>(Func<T> factory, bool isTransient) => ServiceContainer<T>.SetService(default, null, isTransient, factory);

    public static void Unregister<T>() => ServiceContainer<T>.SetService(default, null, false, null);
}
