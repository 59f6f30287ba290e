using System;
using Vantro.Engine;

namespace Vantro.OrvexServer.Events;

/// <summary>What can be done with any <see cref="HubEvent"/>, whatever it tells.</summary>
public interface IHubEvent
{
    int Count { get; }

    /// <summary>Takes those from its listeners for whom this holds.</summary>
    void Forget(Predicate<Delegate> leaving);
}

/// <inheritdoc/>
public interface IHubEvent<in T> : IHubEvent, INews<T> where T : Delegate;
