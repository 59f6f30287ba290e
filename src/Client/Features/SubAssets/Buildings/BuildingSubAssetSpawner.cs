using System;
using BuildingConditions;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Orvex.Buildings;

namespace Vantro.Orvex.SubAssets;

/// <summary>Adds to a building what shows how the station is: flames after a defeat, a shield around it.</summary>
public class BuildingSubAssetSpawner : Behaviour
{
    SubAssetSpawner _spawner = null!;
    Destroyed? _cachedDestroyed;

    /// <summary>Tells all buildings how whole the station looks, from 0 to 1.</summary>
    public static Action<float>? OnOverrideStarbaseHealth { get; private set; }

    protected override void OnCreated() => OnOverrideStarbaseHealth += OverrideStarbaseHealth;

    protected override void OnDestroyed() => OnOverrideStarbaseHealth -= OverrideStarbaseHealth;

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

        _spawner.EvaluateAll(true);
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
