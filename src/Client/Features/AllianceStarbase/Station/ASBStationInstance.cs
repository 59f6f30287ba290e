using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Alliances;

/// <summary>One part of the common station: a skeleton, and on it the modules that it has places for.</summary>
[Serializable]
public class ASBStationInstance
{
    [Stored] public StarbaseLargePrefabLoader StarbaseLargePrefabLoader = null!;
    [Stored] public ModulePopulator ModulePopulator = null!;
    [Stored] public SceneObject VisualsHolder = null!;

    bool _isLoading;
    bool _areModulesVisible;

    /// <summary>Null until the skeleton is there.</summary>
    public LocatorManager? LocatorManager { get; private set; }

    /// <summary>All of it can be seen, or will never come.</summary>
    public bool IsReady => StarbaseLargePrefabLoader.FullyInitialised() && (_areModulesVisible || LocatorManager == null);

    public void Preload(List<ModuleData> modules)
    {
        StarbaseLargePrefabLoader.Preload();
        if (!_isLoading)
            ModulePopulator.PreloadModules(modules);
    }

    /// <summary>Places the modules; later calls add what is new.</summary>
    public void LoadPrefabs(Func<List<ModuleData>> modules)
    {
        if (_isLoading)
            return;

        _isLoading = true;
        StarbaseLargePrefabLoader.LoadPrefabs(skeleton =>
        {
            LocatorManager = skeleton.GetComponent<LocatorManager>();
            UpdateStationVisuals(modules());
        });
    }

    /// <summary>Places what is new, and changes what has risen.</summary>
    public void UpdateStationVisuals(List<ModuleData> modules)
    {
        if (LocatorManager != null)
            ModulePopulator.PopulateBuiltModules(modules, LocatorManager, () => _areModulesVisible = true, true, true);
    }

    public void UnloadStationVisuals()
    {
        StarbaseLargePrefabLoader.Unload();
        ModulePopulator.UnloadModules();
        (_isLoading, _areModulesVisible, LocatorManager) = (false, false, null);
    }
}
