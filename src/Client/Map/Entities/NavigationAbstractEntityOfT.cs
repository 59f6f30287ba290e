using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Shows records of one type. Take up a record in <see cref="DidBindData"/> and let go of it both in <see cref="AboutToBindData"/>, where it may
/// follow another, and in <see cref="AboutToReleaseData"/>.
/// </summary>
public abstract class NavigationAbstractEntity<T> : NavigationAbstractEntity
{
    static readonly Type _dataType = typeof(T);

    [AllowNull] protected NavigationViewData viewData;

    [AllowNull] T _data;
    Action? _dataUpdated;

    /// <summary>Raised at the end of each binding and release. A listener is held once.</summary>
    public override event Action DataUpdated
    {
        add => _dataUpdated = _dataUpdated - value + value;
        remove => _dataUpdated -= value;
    }

    public override Type EnityType => _dataType;
    public override IVisibleLocationData? Record => _data as IVisibleLocationData;

    [AllowNull]
    public T Data
    {
        get => _data;
        set => _data = value;
    }

    public override bool Bind(object data) => data is null && default(T) is not null
        ? throw new InvalidCastException($"{GetType().Name} can't show nothing as {typeof(T).Name}.")
        : Bind((T?)data);

    public bool Bind(T? data)
    {
        viewData = MapView.Data;
        OneByOne.Try(this, "when it was to let go of its record", static entity => entity.AboutToBindData());
        Data = data;
        SetRequiredLayer(false);
        OneByOne.Try(this, "when it got its record", static entity => entity.DidBindData());
        _dataUpdated?.Raise();
        return true;
    }

    public override void Release()
    {
        OneByOne.Try(this, "when it was to leave the map", static entity => entity.AboutToReleaseData());
        viewData = null;
        Data = default;
        OneByOne.Try(this, "when it had left the map", static entity => entity.DidReleaseData());
        _dataUpdated?.Raise();
    }

    /// <summary>The former record, if any, can still be read.</summary>
    protected virtual void AboutToBindData()
    {
    }

    protected virtual void DidBindData()
    {
    }

    /// <summary>The record can still be read. There may be null.</summary>
    protected virtual void AboutToReleaseData()
    {
    }

    protected virtual void DidReleaseData()
    {
    }
}
