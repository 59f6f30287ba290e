using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.Client.UI;

/// <summary>A service, looked up when it is first used. Keep it in a field that isn't read-only.</summary>
public struct CachedService<T> where T : class, IGSService
{
    T _cachedService;

    /// <summary>None before the login has connected its server.</summary>
    public T Service => _cachedService ??= Hub.Initialized ? Hub.App.Services.GetService<T>() : null;

    public readonly bool HasService => Hub.Initialized && Hub.App.Services.HasService<T>();
}
