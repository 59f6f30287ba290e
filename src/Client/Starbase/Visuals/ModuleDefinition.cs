using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Starbase;

/// <summary>Which models stand for a module, by its id. The definition's own resource stands for one that can't be built yet.</summary>
public class ModuleDefinition : AssetDefinition
{
    [Stored] LevelResource[] _levelResources = [];
    [Stored] AssetBundleResource _scaffoldingResource = new();
    [Stored] AssetBundleResource _spawnVFX = new();

    /// <summary>The model from a level on.</summary>
    [Serializable]
    public class LevelResource
    {
        [Stored] public int _level;
        [Stored] public AssetBundleResource _resource = new();
    }

    /// <summary>Around the module while it is being built.</summary>
    public AssetBundleResource ScaffoldingResource => _scaffoldingResource;

    /// <summary>Where a new level has just been reached.</summary>
    public AssetBundleResource SpawnVFX => _spawnVFX;

    /// <summary>The model of the level, or else of the highest one below it.</summary>
    public AssetBundleResource GetLevelResource(int level)
    {
        LevelResource? best = null;
        foreach (var entry in level < 0 ? [] : _levelResources)
        {
            if (entry._level == level)
                return entry._resource;
            if (entry._level < level && (best == null || entry._level > best._level))
                best = entry;
        }

        return best?._resource ?? Resource;
    }

    public override void Release()
    {
        base.Release();
        foreach (var entry in _levelResources)
            entry._resource.Release(true);
    }

    public override void GetAssetGroupGUIDs(List<string> list)
    {
        base.GetAssetGroupGUIDs(list);
        foreach (var entry in _levelResources)
            list.Add(entry._resource.Guid);
    }
}
