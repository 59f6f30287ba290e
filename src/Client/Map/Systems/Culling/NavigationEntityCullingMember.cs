using System;
using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>Stands for an entity among what the camera may see.</summary>
public class NavigationEntityCullingMember : ICullingGroupMember
{
    readonly NavigationAbstractEntity _entity;
    readonly Transform _transform;
    readonly float _defaultRadius;
    readonly bool _isStatic;

    Vector3 _position;
    int _placeVersion;

    /// <param name="isStatic">It never moves.</param>
    /// <param name="onCullingChange">Hears of each change, with whether the entity is seen now.</param>
    public NavigationEntityCullingMember(NavigationAbstractEntity entity, float defaultRadius, bool isStatic, Action<NavigationAbstractEntity, bool> onCullingChange)
    {
        (_entity, _transform, _defaultRadius, _isStatic, OnCullingChange) = (entity, entity.Transform, defaultRadius, isStatic, onCullingChange);
        (_position, _placeVersion) = (_transform.Position, _transform.Version);
    }

    public bool Visible { get; private set; }
    public NavigationAbstractEntity Entity => _entity;
    public Action<NavigationAbstractEntity, bool> OnCullingChange { get; }

    public void UnCull()
    {
        if (Visible)
            return;

        Visible = true;
        OnCullingChange(_entity, true);
    }

    public void Cull()
    {
        if (!Visible)
            return;

        Visible = false;
        OnCullingChange(_entity, false);
    }

    public Vector3 GetPosition()
    {
        if (!_isStatic && _placeVersion != _transform.Version)
            (_position, _placeVersion) = (_transform.Position, _transform.Version);
        return _position;
    }

    public float GetRadius()
    {
        var radius = _defaultRadius;
        return _entity != null && _entity.TryGetCullingRadius(ref radius) ? radius : _defaultRadius;
    }
}
