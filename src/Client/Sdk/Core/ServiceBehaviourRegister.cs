using System.Collections.Generic;

namespace Halvane;

/// <summary>All service behaviours by priority; of equals the older one comes first.</summary>
public static class ServiceBehaviourRegister
{
    static readonly List<IServiceBehaviour> _serviceBehaviours = new();
    static IServiceBehaviour[]? _serviceBehavioursArray;

    public static void Add(IServiceBehaviour serviceBehaviour)
    {
        var place = _serviceBehaviours.FindIndex(other => other.Priority() > serviceBehaviour.Priority());
        _serviceBehaviours.Insert(place < 0 ? _serviceBehaviours.Count : place, serviceBehaviour);
        _serviceBehavioursArray = null;
    }

    public static void Remove(IServiceBehaviour serviceBehaviour)
    {
        _serviceBehaviours.RemoveAll(other => ReferenceEquals(other, serviceBehaviour));
        _serviceBehavioursArray = null;
    }

    /// <summary>Stays as it is while somebody walks through it.</summary>
    public static IServiceBehaviour[] GetAll() => _serviceBehavioursArray ??= _serviceBehaviours.ToArray();

    public static void UnRegisterAll()
    {
        _serviceBehaviours.Clear();
        _serviceBehavioursArray = null;
    }
}
