using System;

namespace Vantro.OrvexServer.Events;

/// <summary>What can be done with any <see cref="HubEvent"/>, whatever it tells.</summary>
public interface IHubEvent
{
    int Count { get; }

    /// <summary>Takes those from its listeners for whom this holds.</summary>
    void Forget(Predicate<Delegate> leaving);
}

/// <inheritdoc/>
public interface IHubEvent<in T> : IHubEvent where T : Delegate
{
    /// <returns>Where the listener can leave again.</returns>
    IListeners Join(T listener);
}

/// <summary>Those who hear a piece of news, whatever it tells.</summary>
public interface IListeners
{
    void Leave(Delegate listener);
}
