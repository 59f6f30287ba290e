/*
 * Asks the components under the active scene's roots which assets they need, and holds the
 * sequence until each of these has loaded or failed. OnExecute gathers and requests them and
 * OnUpdate polls them. At the end the components are told, and their secondary assets are
 * requested without waiting for them.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.SceneManagement;

/// <summary>Loads what the components of the new scene can't do without.</summary>
public class WaitUntilRequiredAssetBundlesAreLoaded : SceneChangeTask
{
    readonly List<IRequiredSceneAssets> _sceneObjects = new();
    readonly List<AssetBundleResource> _requiredAssets = new();

    protected override void OnExecute()
    {
        // The graph repeats, so the lists may hold entries of an earlier request. They are emptied
        // before the early return: an unload then has nothing to wait for and ends at its first
        // update.
        _sceneObjects.Clear();
        _requiredAssets.Clear();
        Manager.SceneChangeStats.RequiredAssets.Start();
        if (Request.IsUnloadRequest())
            return;

        foreach (var root in Scenes.Active.Roots)
            root.GetComponentsInChildren(_sceneObjects);
        _requiredAssets.AddRange(_sceneObjects.SelectMany(component => component.GetRequiredAssetBundleResources() ?? []));
        Load(_requiredAssets);
    }

    protected override void OnUpdate()
    {
        // Average throws on an empty list, while All below is true for one. Progress of 1, 0.5 and
        // 0 is reported as 0.5.
        if (_requiredAssets.Count > 0)
            SceneTransitionManagerEvents.TriggerOnRequiredAssetLoadProgress(_requiredAssets.Average(asset => asset.Progress), "");

        // A bundle that can't be loaded is missing from the scene, but doesn't keep the player from it.
        if (!_requiredAssets.All(asset => asset.IsLoaded || asset.HasFailed))
            return;

        foreach (var component in _sceneObjects)
            Tell(component);
        Load(_sceneObjects.SelectMany(component => component.GetSecondaryAssetBundleResources() ?? []));
        EndAction();
    }

    protected override void OnStop() => Manager.SceneChangeStats.RequiredAssets.Stop();

    void Load(IEnumerable<AssetBundleResource> assets)
    {
        foreach (var asset in assets)
        {
            asset.PriorityOverride = ResourceLoadPriority.Required;
            asset.Load(null, Agent, false);
        }
    }

    void Tell(IRequiredSceneAssets component)
    {
        try
        {
            // Each component gets the whole list, with the assets of the others and those that
            // failed.
            component.OnRequiredAssetsLoaded(_requiredAssets);
        }
        catch (Exception exception)
        {
            Debug.LogErrorFormat("Exception occurred in OnRequiredAssetsLoaded for component {0} ({1}) \n Stack Trace:\n {2}",
                component, exception.Message, exception.StackTrace);
        }
    }
}
