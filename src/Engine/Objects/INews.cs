using System;

namespace Vantro.Engine;

/// <summary>News, whatever they tell.</summary>
public interface INews
{
    int Count { get; }

    /// <summary>Takes those from its listeners for whom this holds.</summary>
    void Forget(Predicate<Delegate> leaving);
}

/// <summary>What somebody can hear for a while, with <c>Hear</c>.</summary>
/// <typeparam name="T">What a listener looks like.</typeparam>
public interface INews<in T> : INews where T : Delegate
{
    /// <returns>Where the listener can leave again.</returns>
    IListeners Join(T listener);
}

/// <summary>Those who hear a piece of news, whatever it tells.</summary>
public interface IListeners
{
    void Leave(Delegate listener);

    /// <summary>Lets go of those whose component has been destroyed, where the news outlive them.</summary>
    void ForgetDestroyed()
    {
    }
}
