using System;
using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Knows which label belongs to which entity. Both come in the order of the same records, so they are paired by their places.</summary>
public class UIEntityMappingSystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _entityTotalSet = null!;
    [Stored][RuntimePropertyRead] WidgetRuntimeSet _widgetTotalSet = null!;

    readonly Dictionary<NavigationAbstractEntity, Widget> _entityToWidget = new();
    readonly Dictionary<Widget, NavigationAbstractEntity> _widgetToEntity = new();

    public override int Priority => 3;

    public override void Update()
    {
        var (addedEntities, addedWidgets) = (_entityTotalSet.AddedItems, _widgetTotalSet.AddedItems);
        Compare("Added", addedEntities.Count, addedWidgets.Count);
        for (var i = 0; i < Math.Min(addedEntities.Count, addedWidgets.Count); i++)
        {
            _entityToWidget[addedEntities[i]] = addedWidgets[i];
            _widgetToEntity[addedWidgets[i]] = addedEntities[i];
        }

        var (removedEntities, removedWidgets) = (_entityTotalSet.RemovedItems, _widgetTotalSet.RemovedItems);
        Compare("Removed", removedEntities.Count, removedWidgets.Count);
        for (var i = 0; i < Math.Min(removedEntities.Count, removedWidgets.Count); i++)
        {
            _entityToWidget.Remove(removedEntities[i]);
            _widgetToEntity.Remove(removedWidgets[i]);
        }
    }

    public override void Destroy()
    {
        _entityToWidget.Clear();
        _widgetToEntity.Clear();
    }

    /// <summary>Null for an entity without a label.</summary>
    public Widget? GetWidget(NavigationAbstractEntity entity) => entity == null ? null : _entityToWidget.GetValueOrDefault(entity);

    public NavigationAbstractEntity? GetEntity(Widget widget) => widget == null ? null : _widgetToEntity.GetValueOrDefault(widget);

    static void Compare(string which, int entities, int widgets)
    {
        if (entities == widgets)
            return;

        HalvanePlatform.LeaveErrorReportingBreadcrumb($"{nameof(UIEntityMappingSystem)}: {which} items do not match {entities} - {widgets}");
    }
}
