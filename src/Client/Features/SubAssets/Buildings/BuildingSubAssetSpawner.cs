/*
 * Registers the conditions for a building's added pieces and has the SubAssetSpawner beside it
 * evaluate them. OnStarted does the registering and the first evaluation. After that, changes of
 * protection, of the module's state or of the overridden health all lead to OnSubAssetChanged.
 */
using System;
using BuildingConditions;

namespace Vantro.Orvex.SubAssets;

/// <summary>Adds to a building what shows how the station is: flames after a defeat, a shield around it, lamps where it is being built.</summary>
public class BuildingSubAssetSpawner : Behaviour
{
    SubAssetSpawner Spawner => Beside(ref field);
    Destroyed? _cachedDestroyed;
    ModuleVisualData? _module;

    /// <summary>Tells all buildings how whole the station looks, from 0 to 1.</summary>
    public static Action<float>? OnOverrideStarbaseHealth { get; private set; }

    protected override void OnCreated() => OnOverrideStarbaseHealth += OverrideStarbaseHealth;

    protected override void OnDestroyed()
    {
        OnOverrideStarbaseHealth -= OverrideStarbaseHealth;
    }

    protected override void OnStarted()
    {
        Spawner.VFXPoolType = VFXPool.VFXPoolType.Building;
        // Made only if some piece uses it; otherwise the field stays null and health overrides are
        // ignored.
        if (Spawner.IsConditionUsed(typeof(Destroyed)))
            Spawner.AddPossibleCondition(_cachedDestroyed = new Destroyed());
        if (GetComponent<BuildingFxHandle>() is { } handle)
        {
            Spawner.AddPossibleCondition(new Shielded(handle, OnSubAssetChanged));
            Spawner.AddPossibleCondition(new CeaseFireShielded(handle, OnSubAssetChanged));
        }

        if ((_module = GetComponent<ModuleVisualData>()) != null)
        {
            foreach (var state in new ConstructionCondition[] { new Online(_module), new Offline(_module), new UnderConstruction(_module), new ConstructionCompleted(_module) })
                Spawner.AddPossibleCondition(state);
            ModuleData.OnModuleDataStateChanged += OnModuleChanged;
        }

        // Comes last, so that the first evaluation knows all the conditions added above.
        Spawner.EvaluateAll(true);
    }

    void OnModuleChanged(ModuleData module)
    {
        // The event is static and reports other buildings' modules too.
        if (module == _module!.ModuleData)
            OnSubAssetChanged();
    }

    void OverrideStarbaseHealth(float newHealth)
    {
        // Also null before OnStarted, since the subscription begins in OnCreated.
        if (_cachedDestroyed == null)
            return;

        // 0.9 makes Destroyed true, 1 makes it false again.
        _cachedDestroyed.Health = newHealth;
        OnSubAssetChanged();
    }

    void OnSubAssetChanged() => Spawner.EvaluateAll(false);
}
