using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>A pooled record of what happened on one connection.</summary>
public struct ConnectivityEvent
{
    static readonly Dictionary<Type, Stack<AbstractConnectivityEventData>> Pool = new();

    /// <summary>The number in <see cref="DefaultConnectivityIDs"/>.</summary>
    public int ID;

    public AbstractConnectivityEventData Data;

    public static ConnectivityEvent Get<T>(int id, out T data) where T : AbstractConnectivityEventData, new()
    {
        if (!Pool.TryGetValue(typeof(T), out Stack<AbstractConnectivityEventData>? spare))
            Pool[typeof(T)] = spare = new Stack<AbstractConnectivityEventData>();
        data = spare.TryPop(out AbstractConnectivityEventData? pooled) ? (T)pooled : new T();
        return new ConnectivityEvent { ID = id, Data = data };
    }

    public static ConnectivityEvent Get<T>(int id) where T : AbstractConnectivityEventData, new() => Get<T>(id, out _);

    public static void Return(ConnectivityEvent e) => Pool[e.Data.GetType()].Push(e.Data);

    public readonly T GetData<T>() where T : AbstractConnectivityEventData => (T)Data;
}

/// <summary>The connections that are watched. The ids are distinct and last as long as the process.</summary>
public static class DefaultConnectivityIDs
{
    public static readonly int GAME_RTC = "GAME_RTC".GetHashCode();
    public static readonly int PLATFORM_RTC = "PLATFORM_RTC".GetHashCode();
    public static readonly int GAME_SERVER = "GAME_SERVER".GetHashCode();
    public static readonly int PLATFORM_SERVER = "PLATFORM_SERVER".GetHashCode();
    public static readonly int INTERNET_CONNECTIVITY = "INTERNET_CONNECTIVITY".GetHashCode();
}
