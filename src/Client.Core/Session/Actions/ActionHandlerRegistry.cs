/*
 * Keeps handlers in a dictionary by domain value, for lookup, and in a list in the order they
 * registered. RegisterHandler and Clear change both, which keeps them in step.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Actions;

/// <summary>Finds the feature that acts on a kind of thing. The first to register keeps its domain.</summary>
public class ActionHandlerRegistry
{
    readonly Dictionary<int, IActionHandler> _instancesIndex = new();
    readonly List<IActionHandler> _instancesList = new();

    /// <summary>
    /// A wrapper, not a copy: it shows later registrations and is empty after Clear.
    /// </summary>
    public ActionHandlerRegistry() => RegisteredInstanes = _instancesList.AsReadOnly();

    public IReadOnlyList<IActionHandler> RegisteredInstanes { get; }

    public void RegisterHandler(Domain domain, IActionHandler service)
    {
        // The list grows only if the domain was still free.
        if (_instancesIndex.TryAdd(domain.Value, service))
            _instancesList.Add(service);
    }

    public IActionHandler? GetHandler(Domain domain) => TryGetHandler(domain, out var handler) ? handler : null;

    public bool TryGetHandler(Domain domain, [NotNullWhen(true)] out IActionHandler? result) => _instancesIndex.TryGetValue(domain.Value, out result);

    public void Clear()
    {
        _instancesIndex.Clear();
        _instancesList.Clear();
    }
}
