using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>A row of resources, separated by lines, that follows what the player owns.</summary>
public class MultipleResourcesWidget : Widget<MultipleResourcesDataContext>, IDataContextProvider
{
    /// <summary>Has a <see cref="ResourceWidget"/> on or below it. A copy is made for each resource.</summary>
    [Stored] SceneObject _resElementSpawner;
    [Stored(Optional = true)] SceneObject? _divSpawner;
    [Stored] bool _shouldUpdateWithEvent = true;
    [Stored] bool _useDividers = true;

    readonly List<SceneObject> _spawnedResObjs = [];
    readonly List<ResourceWidget> _resourceWidgets = [];

    protected override void OnCreated() => ResourcesEvents.ResourcesChangedEvent += OnResourcesChanged;

    protected override void OnDidBindContext()
    {
        SpawnElements();
        for (var i = 0; i < _resourceWidgets.Count && i < m_context.TheResourceTypes.Length; i++)
        {
            _resourceWidgets[i].BindDataContext(this, m_context.TheResourceTypes[i]);
            _resourceWidgets[i].RefreshAppearance();
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var widget in _resourceWidgets)
        {
            if (widget != null)
                widget.ReleaseDataContext();
        }

        _resourceWidgets.Clear();
    }

    void SpawnElements()
    {
        foreach (var spawned in _spawnedResObjs)
            Destroy(spawned);
        _spawnedResObjs.Clear();
        _resourceWidgets.Clear();

        for (var i = 0; i < m_context.TheResourceTypes.Length; i++)
        {
            if (i > 0 && _useDividers && _divSpawner != null)
                Spawn(_divSpawner);
            if (Spawn(_resElementSpawner).GetComponentInChildren<ResourceWidget>(true) is { } widget)
                _resourceWidgets.Add(widget);
        }
    }

    SceneObject Spawn(SceneObject template)
    {
        var spawned = Instantiate(template, Transform);
        spawned.SetActive(true);
        _spawnedResObjs.Add(spawned);
        return spawned;
    }

    void OnResourcesChanged(PlayerResources resources)
    {
        if (!_shouldUpdateWithEvent)
            return;
        foreach (var widget in _resourceWidgets)
            widget.RefreshAppearance();
    }
}
