using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Stands between a data system and its entities: what leaves stays until its entity and its label have said goodbye.</summary>
public class EntityRemovingSystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _rawDataTotalSet = null!;
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _bufferedDataTotalSet = null!;
    [Stored] EntitySystem _entitySystem = null!;
    [Stored(Optional = true)] UIEntityMappingSystem? _mappingSystem;
    [Stored] bool _waitForEntityAnimation = true;
    [Stored] bool _waitForWidgetAnimation = true;

    readonly List<IVisibleLocationData> _removing = new();

    public override void Initialize() => _removing.Clear();

    public override void Update()
    {
        foreach (var record in _rawDataTotalSet.AddedItems)
        {
            if (TryCancelRemoval(record))
                Return(record);
            else
                _bufferedDataTotalSet.Add(record);
        }

        foreach (var record in _rawDataTotalSet.RemovedItems)
            StartRemoval(record);

        for (var i = _removing.Count - 1; i >= 0; i--)
        {
            var record = _removing[i];
            if (!CanGo(_entitySystem.GetEntity(record)))
                continue;

            _removing.RemoveAt(i);
            _bufferedDataTotalSet.Remove(record);
        }
    }

    public override void LateUpdate() => _bufferedDataTotalSet.ClearTracked();

    public override void Destroy()
    {
        _removing.Clear();
        _bufferedDataTotalSet.Clear();
    }

    void StartRemoval(IVisibleLocationData record)
    {
        var entity = _entitySystem.GetEntity(record);
        if (entity == null)
        {
            var address = record.Address;
            Debug.LogErrorFormat("Attempting to get entity from visible location data failed and returned null: Galaxy {0}, System {1}, node ID {2}",
                address?.Galaxy, address?.System, address?.NodeID);
        }
        else
        {
            if (_waitForEntityAnimation)
                (entity as IAnimateOnRemoval)?.TriggerRemoveAnimation();
            if (_waitForWidgetAnimation)
                (WidgetOf(entity) as IAnimateOnRemoval)?.TriggerRemoveAnimation();
        }

        _removing.Add(record);
    }

    bool CanGo(NavigationAbstractEntity? entity) => entity == null ||
        (!_waitForEntityAnimation || entity is not IAnimateOnRemoval { CanBeRemoved: false }) &&
        (!_waitForWidgetAnimation || WidgetOf(entity) is not IAnimateOnRemoval { CanBeRemoved: false });

    bool TryCancelRemoval(IVisibleLocationData record)
    {
        for (var i = 0; i < _removing.Count; i++)
        {
            if (_removing[i].ID != record.ID)
                continue;

            _removing.RemoveAt(i);
            return true;
        }

        return false;
    }

    /// <summary>The record may be a new one for the same thing, and what shows it is half gone.</summary>
    void Return(IVisibleLocationData record)
    {
        _bufferedDataTotalSet.Replace(record);
        var entity = _entitySystem.GetEntity(record);
        if (entity == null)
            return;

        entity.Bind(record);
        var widget = WidgetOf(entity);
        if (widget == null)
            return;

        widget.ReleaseDataContext();
        widget.BindDataContext(null, record);
        widget.RefreshAppearance();
    }

    Widget? WidgetOf(NavigationAbstractEntity entity) => _mappingSystem != null ? _mappingSystem.GetWidget(entity) : null;
}
