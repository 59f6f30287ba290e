using System;

namespace Vantro.Client.UI;

/// <summary>A service, looked up when it is first used. Keep it in a field that isn't read-only.</summary>
public struct CachedService<T> where T : class, IGSService
{
    T? _cachedService;
    OrvexApp? _app;

    /// <summary>Null before the login has connected its server, and after the client has ended.</summary>
    public T? Service
    {
        get
        {
            if (!Hub.Initialized)
                return null;
            if (_app != App)
                (_app, _cachedService) = (App, null);
            return _cachedService ??= App.Services.GetService<T>();
        }
    }

    /// <summary>For code that runs only after that.</summary>
    public T Required => Service ?? throw new InvalidOperationException($"There is no {typeof(T).Name} before the login.");

    public readonly bool HasService => Hub.Initialized && App.Services.HasService<T>();
    static OrvexApp App => Hub.App;
}
