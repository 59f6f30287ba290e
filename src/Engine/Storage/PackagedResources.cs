using System;

namespace Vantro.Engine;

/// <summary>Assets that ship with the program, by path without extension and by type.</summary>
public static class PackagedResources
{
    /// <summary>Answers null for what isn't there; set by the content loader.</summary>
    public static Func<string, Type, object?>? Source { get; set; }

    public static T? Load<T>(string path) where T : class => Source?.Invoke(path, typeof(T)) as T;

    /// <summary>For what the game can't do without.</summary>
    public static T Require<T>(string path) where T : class => Load<T>(path) ?? throw new System.IO.FileNotFoundException($"There is no {typeof(T).Name} called \"{path}\".");

    public static object? Load(string path, Type type) => Source?.Invoke(path, type);
}
