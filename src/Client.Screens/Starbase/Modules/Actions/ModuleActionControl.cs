namespace Vantro.Orvex.Starbase;

/// <summary>Places the action that belongs to a module. An unbuilt one has none.</summary>
public class ModuleActionControl : Behaviour
{
    [Stored] ModuleActionDatabase _actionDatabase;
    [Stored] Transform _holder;

    SceneObject? _instantiatedPrefab;
    IStarbaseModuleAction? _moduleActionWidget;
    ModuleData? _moduleData;
    ModuleActionDatabaseEntry? _actionEntry;
    ModuleActionType _currentType;
    AssetBundleResource? _awaited;
    int _level;

    /// <summary>For the same module and level the action stays, and looks again at what it shows.</summary>
    public void UpdateModuleData(ModuleData data)
    {
        if (ReferenceEquals(data, _moduleData) && data.CurrentLevel == _level)
        {
            _moduleActionWidget?.SetData(data, _actionEntry!);
            return;
        }

        (_moduleData, _level, _actionEntry) = (data, data.CurrentLevel, _actionDatabase.GetAction(data));
        var type = data.CurrentLevel == 0 ? ModuleActionType.None : _actionEntry.ActionType;
        if (_moduleActionWidget != null && type == _currentType)
        {
            _moduleActionWidget.SetData(data, _actionEntry);
            return;
        }

        Clear();
        _currentType = type;
        if (_actionDatabase.GetActionPrefab(type) is not { } resource)
            return;

        _awaited = resource;
        resource.DidFailLoadEvent += HandleAssetFailure;
        resource.Load(typeof(SceneObject), SceneObject, true);
        if (resource.IsLoaded)
            HandleResourceLoaded(resource);
        else
            resource.DidCompleteLoadEvent += HandleResourceLoaded;
    }

    protected override void OnDestroyed() => StopWaiting();

    void HandleResourceLoaded(AssetBundleResource resource)
    {
        StopWaiting();
        _instantiatedPrefab = Instantiate((SceneObject)resource.LoadedResource!, _holder);
        _instantiatedPrefab.SetActive(true);
        _moduleActionWidget = _instantiatedPrefab.GetComponent<IStarbaseModuleAction>();
        if (_moduleActionWidget != null)
            _moduleActionWidget.SetData(_moduleData!, _actionEntry!);
        else
            Clear();
    }

    void HandleAssetFailure(AssetBundleResource resource, string message)
    {
        StopWaiting();
        Debug.LogError($"ModuleActionControl::HandleAssetFailure FAILURE!!! -Arg1::{resource}-Arg2:{message}");
    }

    void Clear()
    {
        StopWaiting();
        if (_instantiatedPrefab != null)
            Destroy(_instantiatedPrefab);
        (_instantiatedPrefab, _moduleActionWidget) = (null, null);
    }

    void StopWaiting()
    {
        if (_awaited == null)
            return;
        _awaited.DidFailLoadEvent -= HandleAssetFailure;
        _awaited.DidCompleteLoadEvent -= HandleResourceLoaded;
        _awaited = null;
    }
}
