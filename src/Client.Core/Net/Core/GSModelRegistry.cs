using System;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>The parsed models of one server, one of each class, and who wants to hear of new ones.</summary>
public class GSModelRegistry
{
    public delegate void GSModelReceived(GSModel model);

    readonly Dictionary<Type, GSModel> _objects = new();
    readonly Dictionary<Type, GSModelReceived[]> _objectListeners = new();
    readonly Dictionary<Type, GSModel> _volatileStore = new();

    /// <summary>Returns the model that was replaced.</summary>
    public T? PutModel<T>(T model) where T : GSModel
    {
        _objects.Remove(model.GetType(), out GSModel? replaced);
        _objects[model.GetType()] = model;
        return (T?)replaced;
    }

    public T? FetchModel<T>() where T : GSModel => _objects.GetValueOrDefault(typeof(T)) as T;

    public void StoreVolatile(GSModel? model)
    {
        if (model != null)
            _volatileStore[model.GetType()] = model;
    }

    /// <summary>The answer to the last request of its kind. It stays until the next one comes: whoever reads it has to see by its content whether it is meant.</summary>
    public T? PopVolatileModel<T>() where T : GSModel => _volatileStore.GetValueOrDefault(typeof(T)) as T;

    /// <summary>Takes the answer out of the store: what stayed there would be read as part of the next reply that lacks it.</summary>
    public T? TakeVolatileModel<T>() where T : GSModel => _volatileStore.Remove(typeof(T), out GSModel? model) ? model as T : null;

    public void RegisterModelListener<T>(GSModelReceived listener) where T : GSModel =>
        _objectListeners[typeof(T)] = [.. _objectListeners.GetValueOrDefault(typeof(T), []), listener];

    public void UnregisterModelListener<T>(GSModelReceived listener) where T : GSModel
    {
        if (!_objectListeners.TryGetValue(typeof(T), out GSModelReceived[]? listeners))
            return;
        var rest = new List<GSModelReceived>(listeners);
        rest.Remove(listener);
        _objectListeners[typeof(T)] = rest.ToArray();
    }

    public void NotifyModel(GSModel model)
    {
        foreach (GSModelReceived listener in _objectListeners.GetValueOrDefault(model.GetType(), []))
            listener.RaiseBy(received => received(model));
    }

    public void Clear()
    {
        _objects.Clear();
        _volatileStore.Clear();
    }
}
