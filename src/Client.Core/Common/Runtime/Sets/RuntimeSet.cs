using System;
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core.Collections;

/// <summary>Objects that components join and systems read, without either knowing the other.</summary>
public abstract class RuntimeSet : SettingsAsset
{
    protected readonly IList _items;
    protected readonly Type _type;

    bool _initComplete;

    protected RuntimeSet(IList items, Type type) => (_items, _type) = (items, type);

    public IList Items => _items;

    public Type GetElementType() => _type;

    public void Add(object item) => _items.Add(item);
    public void Remove(object item) => _items.Remove(item);

    /// <summary>Joins without telling those who follow the set.</summary>
    public void Add<T>(T item)
    {
        if (IsPresent(item))
            _items.Add(item);
    }

    public void Remove<T>(T item) => _items.Remove(item);

    protected virtual void Initialize()
    {
    }

    protected override void OnLoaded() => InitializeOnce();

    protected override void OnEnabled() => InitializeOnce();

    protected override void OnDisabled() => _items.Clear();

    protected bool IsPresent([NotNullWhen(true)] object? item)
    {
        if (item == null)
            Debug.LogException("Attempting to add NULL object to a runtime Set - Name: " + Name);
        return item != null;
    }

    void InitializeOnce()
    {
        if (_initComplete)
            return;
        Initialize();
        _initComplete = true;
    }
}
