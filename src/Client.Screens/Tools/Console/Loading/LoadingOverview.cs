namespace Vantro.Client.Tools;

/// <summary>A row for each asset that the game asks for while one looks.</summary>
public class LoadingOverview : Behaviour
{
    [Stored] StreamLoadItem _streamLoadItemPrefab;
    [Stored] Transform _streamLoadItemsHolder;

    protected override void OnEnabled() => Hear(ref StreamingLoadingScreenManager.OnAllItemAdded, StreamingLoadItemAdded);

    protected override void OnDisabled()
    {
        foreach (var row in _streamLoadItemsHolder.Children)
            Destroy(row.SceneObject);
    }

    public void StreamingLoadItemAdded(AssetBundleResource resource)
    {
        var row = Instantiate(_streamLoadItemPrefab, _streamLoadItemsHolder);
        row.SceneObject.SetActive(true);
        row.SetData(resource);
    }
}
