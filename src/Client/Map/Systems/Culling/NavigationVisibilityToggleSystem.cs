using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core.Systems;

/// <summary>Tells entities, or their labels, when they come into view and when they leave it.</summary>
public class NavigationVisibilityToggleSystem : RuntimeSystem
{
    public enum Mode
    {
        Widget = 0, Entity = 1
    }

    [Stored] Mode _mode = Mode.Entity;
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _entityVisibleSet = null!;
    [Stored(Optional = true), AllowNull] UIEntityMappingSystem _mappingSystem;

    readonly List<INavigationVisibility> _navigationVisibilities = new();

    /// <summary>The labels as they were when their entities came into view, since nobody knows them any more at the end.</summary>
    readonly Dictionary<NavigationAbstractEntity, Widget?> _cache = new();

    public override void Update()
    {
        foreach (var entity in _entityVisibleSet.AddedItems)
        {
            if (_mode == Mode.Widget)
                _cache[entity] = _mappingSystem.GetWidget(entity);
            Toggle(entity, true);
        }

        foreach (var entity in _entityVisibleSet.RemovedItems)
        {
            Toggle(entity, false);
            _cache.Remove(entity);
        }
    }

    public override void Destroy()
    {
        _cache.Clear();
        _navigationVisibilities.Clear();
    }

    public void Toggle(NavigationAbstractEntity entity, bool state)
    {
        Component? teller = _mode == Mode.Entity ? entity : _cache.GetValueOrDefault(entity);
        if (teller == null)
            return;

        teller.SceneObject.GetComponents(_navigationVisibilities);
        foreach (var component in _navigationVisibilities)
            component.OnVisibilityChanged(state);
    }
}
