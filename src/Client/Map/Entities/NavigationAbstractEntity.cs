using System;

namespace Vantro.Orvex.Navigation;

/// <summary>Whatever stands on the map. Entity systems take one from a pool for each record; derive from <see cref="NavigationAbstractEntity{T}"/>.</summary>
public abstract class NavigationAbstractEntity : Behaviour
{
    [Stored(Optional = true)] Transform? _uiAnchor;
    [Stored(Optional = true)] protected NavigationLOD? _lod;
    [Stored(Optional = true)] protected POI? _poi;
    [Stored] LODScaleZoomSettings _scaleZoomSettings = new();

    /// <summary>How large things are at the present zoom. One system writes it, all entities of a kind read it.</summary>
    [Stored(Optional = true)] protected FloatVariable? _currentScale;
    [Stored(Optional = true)] protected BoolVariable? _updateScale;

    Bounds _bounds;
    bool _boundsDirty = true;

    public abstract event Action DataUpdated;

    /// <summary>The record's id, or -1 for an entity without one.</summary>
    public abstract long ID { get; }

    /// <summary>What it shows, as a place on the map. None while it shows nothing.</summary>
    public abstract IVisibleLocationData? Record { get; }

    /// <summary>The type of the records that it shows.</summary>
    public abstract Type EnityType { get; }

    public virtual bool CanBeFrustumCulled => true;

    public POI? Poi => _poi;
    public LODScaleZoomSettings ScaleSettings => _scaleZoomSettings;

    /// <summary>What a label follows.</summary>
    public Transform UiAnchor => _uiAnchor != null ? _uiAnchor : Transform;

    public Bounds Bounds
    {
        get
        {
            if (_boundsDirty)
            {
                _bounds = CameraUtility.CalculateBounds(SceneObject, true);
                _boundsDirty = false;
            }

            return _bounds;
        }
    }

    protected bool FollowsScale => _updateScale != null && _updateScale.Value;
    protected float CurrentScale => _currentScale != null ? _currentScale.Value : 1;

    /// <summary>Shows another record, or the same one after a change. Nothing is released in between.</summary>
    /// <exception cref="InvalidCastException">The entity shows records of another type.</exception>
    public abstract bool Bind(object data);

    public abstract void Release();

    /// <summary>Runs once a frame while it shows something.</summary>
    public abstract void UpdateShowingEntity();

    /// <summary>False leaves the choice to the culling.</summary>
    public virtual bool TryGetCullingRadius(ref float cullingRadius)
    {
        cullingRadius = -1;
        return false;
    }

    /// <summary>Has to be called after a child was shown or hidden.</summary>
    public void MarkBoundsAsDirty() => _boundsDirty = true;

    /// <summary>Moves the entity to the layer of the depth that the map shows.</summary>
    /// <param name="force">Also when the entity is there already, for children that may not be.</param>
    public void SetRequiredLayer(bool force)
    {
        if (MapView.Layer is { } layer && (force || SceneObject.Layer != layer))
            GameObjectUtils.SetLayerRecursive(SceneObject, layer);
    }
}
