using System;

namespace Vantro.Utilities;

/// <summary>Places a template of the bundles under itself as soon as assets can be found.</summary>
public class PlatformDependentAssetBundleResource : Behaviour
{
    [Stored] bool _loadOnAwake = true;
    [Stored] AssetBundleResource _androidAssetBundle = new();

    SceneObject? _instance;
    Action<SceneObject>? _onSuccess;
    Action? _onFailure;
    Routine? _wait;
    bool _isLoading;

    public AssetBundleResource GetAssetBundle() => _androidAssetBundle;

    /// <summary>Answers at once when the instance is there. Both callbacks may be null.</summary>
    public void Load(Action<SceneObject>? onSuccess, Action? onFailure)
    {
        if (_instance != null)
        {
            onSuccess?.Invoke(_instance);
            return;
        }

        _onSuccess += onSuccess;
        _onFailure += onFailure;
        if (_isLoading)
            return;

        _isLoading = true;
        Begin();
    }

    protected override void OnCreated()
    {
        if (_loadOnAwake)
            Load(null, null);
    }

    /// <summary>The wait ended when the object was switched off.</summary>
    protected override void OnEnabled()
    {
        if (_isLoading && _wait is null or { IsDone: true })
            Begin();
    }

    void Begin()
    {
        if (AssetBundleManager.Initialized)
            LoadAssetBundle(null);
        else
            AssetBundleManager.OnDidInitializeEvent += LoadAssetBundle;
    }

    void LoadAssetBundle(AssetBundleManager? manager)
    {
        AssetBundleManager.OnDidInitializeEvent -= LoadAssetBundle;
        if (_androidAssetBundle.IsEmpty)
            Fail();
        else if (IsActiveAndEnabled)
            _wait = _androidAssetBundle.GetLoadedResource<SceneObject>(this, Show, _ => Fail(), SceneObject);
    }

    void Show(SceneObject template)
    {
        if (template == null)
        {
            Fail();
            return;
        }

        _instance = Instantiate(template, Transform);
        End(_instance);
    }

    void Fail()
    {
        Debug.LogError("Unable to load AssetBundleResource from " + Name, this);
        End(null);
    }

    /// <summary>Whoever asks again after a failure, perhaps at once, begins a new load.</summary>
    void End(SceneObject? shown)
    {
        var (onSuccess, onFailure) = (_onSuccess, _onFailure);
        (_onSuccess, _onFailure, _isLoading) = (null, null, false);
        if (shown != null)
            onSuccess?.Invoke(shown);
        else
            onFailure?.Invoke();
    }
}
