using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>Providers name themselves before the SDK starts, and are made when it has.</summary>
public static class AttributionInternalApiRepository
{
    static readonly HashSet<IAttributionInternalApi> _attributionApis = new();
    static event Action? _onInitializeInternalApis;

    public static void RegisterInternalApi(Func<IAttributionInternalApi> factory) => _onInitializeInternalApis += () => _attributionApis.Add(factory());

    public static void InitializeInternalApis()
    {
        // A start begins with nothing of an earlier one in the same process.
        _attributionApis.Clear();
        _onInitializeInternalApis?.Raise();
    }

    public static IReadOnlyCollection<IAttributionInternalApi> Values() => _attributionApis;

    /// <summary>Called before the providers of a new start register.</summary>
    internal static void Forget()
    {
        _attributionApis.Clear();
        _onInitializeInternalApis = null;
    }
}
