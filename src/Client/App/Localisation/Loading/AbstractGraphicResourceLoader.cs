namespace Vantro.Client.UI;

/// <summary>Shows an asset on a graphic, perhaps with a material that is loaded too.</summary>
public abstract class AbstractGraphicResourceLoader<T> : AbstractResourceLoader where T : Graphic
{
    [Stored] protected T _graphicComponent;

    /// <summary>The graphic is off until everything is there.</summary>
    [Stored] bool _disableEmptyGraphic;

    AssetBundleResource? _material;
    Material? _originalMaterial;
    SceneObject? _materialHolder;
    bool _wasOverriden;

    /// <param name="material">Null for the graphic's own.</param>
    public virtual void Set(AssetBundleResource? resource, AssetBundleResource? material, bool release)
    {
        if (material != _material)
            ClearMaterial();
        Set(resource, release);
        if (material == _material || material is not { IsEmpty: false })
            return;

        _material = material;
        _material.DidCompleteLoadEvent += OnMaterialLoaded;
        _materialHolder = AssetBundleResource.CreateTrackerObject();
        _material.Load<Material>(_materialHolder);
        if (_material.IsLoaded)
            OnMaterialLoaded(_material);
    }

    public override void Clear(bool release)
    {
        if (_disableEmptyGraphic && _graphicComponent != null)
            _graphicComponent.Enabled = false;
        if (release && _graphicComponent != null)
            Show(null);
        base.Clear(release);
    }

    protected override void OnResourceDidCompleteLoad(AssetBundleResource resource)
    {
        Show(resource.LoadedResource);
        EnableWhenComplete();
        base.OnResourceDidCompleteLoad(resource);
    }

    protected override void OnResourceDidFailLoad(AssetBundleResource resource, string error)
    {
        Show(null);
        base.OnResourceDidFailLoad(resource, error);
    }

    protected override void OnResourceWillRelease(AssetBundleResource resource) => Show(null);

    /// <summary>Puts the asset on the graphic; null for nothing, or for one of another kind.</summary>
    protected abstract void Show(EngineObject? asset);

    protected override void OnDestroyed()
    {
        ClearMaterial();
        base.OnDestroyed();
    }

    void OnMaterialLoaded(AssetBundleResource material)
    {
        if (material.LoadedResource is Material loaded && !_wasOverriden)
        {
            _originalMaterial = _graphicComponent.Material;
            _wasOverriden = true;
            _graphicComponent.Material = loaded;
        }

        EnableWhenComplete();
    }

    void ClearMaterial()
    {
        if (_material == null)
            return;

        _material.DidCompleteLoadEvent -= OnMaterialLoaded;
        if (_wasOverriden && _graphicComponent != null)
            _graphicComponent.Material = _originalMaterial;
        _materialHolder.DestroyWithAssets();
        _wasOverriden = false;
        _originalMaterial = null;
        _material = null;
    }

    /// <summary>A material that can't be had holds nothing up.</summary>
    void EnableWhenComplete()
    {
        if (Resource is { IsLoaded: true } && _material is not { IsLoading: true })
            _graphicComponent.Enabled = true;
    }
}
