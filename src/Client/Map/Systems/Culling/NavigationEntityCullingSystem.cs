using System;
using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Keeps the set of those entities of a kind that the camera sees. The culling group tests them.</summary>
public class NavigationEntityCullingSystem : RuntimeSystem
{
    [Stored] float _defaultCullingRadius = 1;

    /// <summary>These entities never move.</summary>
    [Stored] bool _staticPosition;
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _entityTotalSet = null!;
    [Stored][RuntimePropertyWrite][RuntimePropertyOptional] NavigationAbstractEntityRuntimeSet _entityVisibleSet = null!;
    [Stored][RuntimePropertyWrite] CullingGroupMemberRuntimeSet _cullingGroupSet = null!;

    readonly Dictionary<NavigationAbstractEntity, NavigationEntityCullingMember> _cache = new();
    readonly HashSet<NavigationAbstractEntity> _toVisible = new();
    readonly HashSet<NavigationAbstractEntity> _toInvisible = new();

    /// <summary>Nobody has said yet whether these are seen.</summary>
    readonly List<NavigationAbstractEntity> _unknownState = new();
    Action<NavigationAbstractEntity, bool> _memberOnCullingChange = null!;

    public override int Priority => 5;

    public override void Initialize() => _memberOnCullingChange = OnCullingChange;

    public override void Update()
    {
        ResolveFirstStates();
        foreach (var entity in _entityTotalSet.AddedItems)
            Add(entity);
        foreach (var entity in _entityTotalSet.RemovedItems)
            Remove(entity);
        ApplyCulling();
    }

    public override void LateUpdate() => _entityVisibleSet.ClearTracked();

    public override void Destroy()
    {
        foreach (var member in _cache.Values)
            _cullingGroupSet.Remove(member);
        _cache.Clear();
        _toVisible.Clear();
        _toInvisible.Clear();
        _unknownState.Clear();
        _entityVisibleSet.Clear();
    }

    /// <summary>Null for an entity of another kind.</summary>
    public NavigationEntityCullingMember? GetCullingEntity(NavigationAbstractEntity entity) => _cache.GetValueOrDefault(entity);

    public void OnCullingChange(NavigationAbstractEntity entity, bool isVisible) => (isVisible ? _toVisible : _toInvisible).Add(entity);

    public void ApplyCulling()
    {
        if (_toVisible.Count == 0 && _toInvisible.Count == 0)
            return;

        // In the order of the entities, so that whoever pairs by place finds the same one everywhere.
        foreach (var entity in _entityTotalSet.Span)
            if (_toVisible.Contains(entity))
                _entityVisibleSet.Add(entity);
        foreach (var entity in _entityTotalSet.Span)
            if (_toInvisible.Contains(entity))
                _entityVisibleSet.Remove(entity);

        _toVisible.Clear();
        _toInvisible.Clear();
    }

    void ResolveFirstStates()
    {
        for (var i = _unknownState.Count - 1; i >= 0; i--)
        {
            var entity = _unknownState[i];
            _unknownState.RemoveAt(i);
            if (!_cache.TryGetValue(entity, out var member))
            {
                Debug.LogError("NavigationEntityCullingSystem: culling entity does not currently exist");
                continue;
            }

            (member.Visible ? _toVisible : _toInvisible).Add(entity);
            (member.Visible ? _toInvisible : _toVisible).Remove(entity);
        }
    }

    void Add(NavigationAbstractEntity entity)
    {
        if (_cache.ContainsKey(entity))
        {
            Debug.LogError("NavigationEntityCullingSystem: attempting to add an entity to the cache that already exists");
            return;
        }

        var member = new NavigationEntityCullingMember(entity, _defaultCullingRadius, _staticPosition, _memberOnCullingChange);
        _cullingGroupSet.Add(member);
        _cache.Add(entity, member);
        _unknownState.Add(entity);
    }

    void Remove(NavigationAbstractEntity entity)
    {
        if (!_cache.Remove(entity, out var member))
        {
            Debug.LogError("NavigationEntityCullingSystem: attempting to remove an entity from the cache that does not exist");
            return;
        }

        _unknownState.Remove(entity);
        _cullingGroupSet.Remove(member);
        _entityVisibleSet.Remove(entity);
        _toVisible.Remove(entity);
        _toInvisible.Remove(entity);
    }
}
