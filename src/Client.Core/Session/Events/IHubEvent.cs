using System;

namespace Vantro.OrvexServer.Events;

/// <summary>What can be done with any <see cref="HubEvent"/>, whatever it tells.</summary>
public interface IHubEvent
{
    int Count { get; }

    /// <summary>Takes those from its listeners for whom this holds.</summary>
    void Forget(Predicate<Delegate> leaving);
}
