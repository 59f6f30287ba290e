using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>What the map needs before it can be shown.</summary>
public class NavigationAssetLoader : Behaviour
{
    [Stored] AssetBundleResourceListLoader _listLoader;
    [Stored] AssetBundleResource _galaxyPrefab = null!;
    [Stored] AssetBundleResource _systemPrefab = null!;
    [Stored] AssetBundleResource _territoryOverlayPrefab = null!;
    [Stored] AssetBundleResource _galaxyManagers = null!;
    [Stored] AssetBundleResource _systemManagers = null!;
    [Stored] NavigationInteractionUILoader _interactionUILoader;
    [Stored] GenericLoadAndShowUI _entityUICanvasLoader;
    [Stored] GenericLoadAndShowUI _loadingDotsLoader;
    [Stored(Optional = true)] GenericLoadAndShowUI? _systemInfoLoader;

    bool _initialized;

    public AssetBundleResource GalaxyPrefab => _galaxyPrefab;
    public AssetBundleResource SystemPrefab => _systemPrefab;
    public AssetBundleResource TerritoryOverlayPrefab => _territoryOverlayPrefab;
    public AssetBundleResource GalaxyManagers => _galaxyManagers;
    public AssetBundleResource SystemManagers => _systemManagers;

    /// <summary>Null until somebody has built the screen; so are the others.</summary>
    public NavigationInteractionUILoader InteractionUILoader => _interactionUILoader;
    public GenericLoadAndShowUI EntityUILoader => _entityUICanvasLoader;
    public GenericLoadAndShowUI LoadingDotsLoader => _loadingDotsLoader;
    public GenericLoadAndShowUI? SystemInfoLoader => _systemInfoLoader;

    public bool LoadTriggered { get; private set; }

    protected override void OnCreated() => Setup();

    public void StartLoadProcess()
    {
        Setup();
        if (_listLoader.IsLoadInProgress || _listLoader.IsAllLoaded)
            return;

        LoadTriggered = true;
        _listLoader.Load();
    }

    public List<AssetBundleResource> GetAssetBundleResources()
    {
        Setup();
        return _listLoader.Resources;
    }

    void Setup()
    {
        if (_initialized)
            return;

        _initialized = true;
        _listLoader.AddResource(_galaxyPrefab);
        _listLoader.AddResource(_systemPrefab);
        _listLoader.AddResource(_territoryOverlayPrefab);
        _listLoader.AddResource(_interactionUILoader.Resource);
        foreach (var screen in (GenericLoadAndShowUI?[])[_entityUICanvasLoader, _loadingDotsLoader, _systemInfoLoader])
        {
            if (screen != null)
                _listLoader.AddResource(screen.Resource);
        }

        _listLoader.AddResource(_galaxyManagers);
        _listLoader.AddResource(_systemManagers);
    }
}
