using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Networking.Core;

/// <summary>Hands each typed record of an envelope to the data container that registered for its type.</summary>
public abstract class ModelRegistry<TServiceResponse, TEntity, TEntityType>
    : ModelRegistry, IDictionary<TEntityType, IBinaryDataContainer<TEntity, TEntityType>> where TEntityType : notnull
{
    protected readonly Dictionary<TEntityType, IBinaryDataContainer<TEntity, TEntityType>> ModelServiceMapping;

    protected ModelRegistry(int modelCount) => ModelServiceMapping = new(modelCount);

    /// <summary>Sees each envelope whole, before its records are handed out. Remove a handler before adding it.</summary>
    public Action<TServiceResponse>? ServiceResponseHandler { get; set; }

    public int Count => ModelServiceMapping.Count;
    public bool IsReadOnly => false;
    public ICollection<TEntityType> Keys => ModelServiceMapping.Keys;
    public ICollection<IBinaryDataContainer<TEntity, TEntityType>> Values => ModelServiceMapping.Values;

    public IBinaryDataContainer<TEntity, TEntityType> this[TEntityType key]
    {
        get => ModelServiceMapping[key];
        set => ModelServiceMapping[key] = value;
    }

    /// <summary>A type belongs to the first who registers it. False when one was taken; the others are registered all the same.</summary>
    public bool TryRegisterDataContainer(IBinaryDataContainer<TEntity, TEntityType> dataContainer, params TEntityType[] modelTypes)
    {
        if (modelTypes is not { Length: > 0 })
            return false;
        bool allFree = true;
        foreach (TEntityType type in modelTypes)
        {
            if (ModelServiceMapping.TryAdd(type, dataContainer))
                continue;
            Debug.LogErrorFormat(1, "Cannot register model type {0} to data container {1} as it has already been registered to {2}",
                type, dataContainer.GetType().Name, ModelServiceMapping[type].GetType().Name);
            allFree = false;
        }
        return allFree;
    }

    /// <summary>False when the reply will be finished later.</summary>
    public bool ProcessResult(TServiceResponse serviceResponse, HttpResponse response, RequestDispatcher.OnGSModelComplete callback,
        CallbackErrorHandling callbackErrorHandling)
    {
        ServiceResponseHandler?.Invoke(serviceResponse);
        return ProcessResultInternal(response, serviceResponse, callback, callbackErrorHandling);
    }

    public void HandleResponseData(List<TEntityType> parsedBlocks)
    {
        foreach (TEntityType type in parsedBlocks)
            if (ModelServiceMapping.TryGetValue(type, out IBinaryDataContainer<TEntity, TEntityType>? container))
                container.HandleResponseData(type);
    }

    public bool ContainsKey(TEntityType key) => ModelServiceMapping.ContainsKey(key);
    public void Add(TEntityType key, IBinaryDataContainer<TEntity, TEntityType> value) => ModelServiceMapping.Add(key, value);
    public bool Remove(TEntityType key) => ModelServiceMapping.Remove(key);

    public bool TryGetValue(TEntityType key, [MaybeNullWhen(false)] out IBinaryDataContainer<TEntity, TEntityType> value) =>
        ModelServiceMapping.TryGetValue(key, out value);

    public void Add(KeyValuePair<TEntityType, IBinaryDataContainer<TEntity, TEntityType>> item) => Entries.Add(item);
    public override void Clear() => ModelServiceMapping.Clear();
    public bool Contains(KeyValuePair<TEntityType, IBinaryDataContainer<TEntity, TEntityType>> item) => Entries.Contains(item);
    public void CopyTo(KeyValuePair<TEntityType, IBinaryDataContainer<TEntity, TEntityType>>[] array, int arrayIndex) => Entries.CopyTo(array, arrayIndex);
    public bool Remove(KeyValuePair<TEntityType, IBinaryDataContainer<TEntity, TEntityType>> item) => Entries.Remove(item);
    public IEnumerator<KeyValuePair<TEntityType, IBinaryDataContainer<TEntity, TEntityType>>> GetEnumerator() => ModelServiceMapping.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected abstract bool ProcessResultInternal(HttpResponse response, TServiceResponse serviceResponse,
        RequestDispatcher.OnGSModelComplete callback, CallbackErrorHandling callbackErrorHandling);

    ICollection<KeyValuePair<TEntityType, IBinaryDataContainer<TEntity, TEntityType>>> Entries => ModelServiceMapping;
}
