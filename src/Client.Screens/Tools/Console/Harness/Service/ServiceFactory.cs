using System;
using System.Collections.Generic;

namespace Halvane.Tessaro;

/// <summary>The services of the harness. Each stands on an object of its own, which is made when somebody first asks for it.</summary>
public static class ServiceFactory
{
    static readonly Dictionary<Type, Component> Services = [];

    public static T Resolve<T>() where T : Component, new()
    {
        if (Services.TryGetValue(typeof(T), out var known) && known != null)
            return (T)known;

        var holder = new SceneObject(typeof(T).Name);
        holder.KeepAcrossScenes();
        var service = holder.AddComponent<T>();
        Services[typeof(T)] = service;
        return service;
    }
}
