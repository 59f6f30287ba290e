using System;
using BuildingConditions;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Orvex.Buildings;
using Vantro.Orvex.Starbase;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.SubAssets;

/// <summary>Adds to a building what shows how the station is: flames after a defeat, a shield around it, lamps where it is being built.</summary>
public class BuildingSubAssetSpawner : Behaviour
{
    SubAssetSpawner _spawner = null!;
    Destroyed? _cachedDestroyed;
    ModuleVisualData? _module;

    /// <summary>Tells all buildings how whole the station looks, from 0 to 1.</summary>
    public static Action<float>? OnOverrideStarbaseHealth { get; private set; }

    protected override void OnCreated() => OnOverrideStarbaseHealth += OverrideStarbaseHealth;

    protected override void OnDestroyed()
    {
        OnOverrideStarbaseHealth -= OverrideStarbaseHealth;
        ModuleData.OnModuleDataStateChanged -= OnModuleChanged;
    }

    protected override void OnStarted()
    {
        _spawner = GetComponent<SubAssetSpawner>()!;
        _spawner.VFXPoolType = VFXPool.VFXPoolType.Building;
        if (_spawner.IsConditionUsed(typeof(Destroyed)))
            _spawner.AddPossibleCondition(_cachedDestroyed = new Destroyed());
        if (GetComponent<BuildingFxHandle>() is { } handle)
        {
            _spawner.AddPossibleCondition(new Shielded(handle, OnSubAssetChanged));
            _spawner.AddPossibleCondition(new CeaseFireShielded(handle, OnSubAssetChanged));
        }

        if ((_module = GetComponent<ModuleVisualData>()) != null)
        {
            foreach (var state in new ConstructionCondition[] { new Online(_module), new Offline(_module), new UnderConstruction(_module), new ConstructionCompleted(_module) })
                _spawner.AddPossibleCondition(state);
            ModuleData.OnModuleDataStateChanged += OnModuleChanged;
        }

        _spawner.EvaluateAll(true);
    }

    void OnModuleChanged(ModuleData module)
    {
        if (module == _module!.ModuleData)
            OnSubAssetChanged();
    }

    void OverrideStarbaseHealth(float newHealth)
    {
        if (_cachedDestroyed == null)
            return;

        _cachedDestroyed.Health = newHealth;
        OnSubAssetChanged();
    }

    void OnSubAssetChanged() => _spawner.EvaluateAll(false);
}
