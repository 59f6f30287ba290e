using System;
using Vantro.Orvex.Buildings;
using Vantro.Orvex.SubAssets;

namespace BuildingConditions;

/// <summary>The station was defeated.</summary>
public sealed class Destroyed : SpawnCondition
{
    const float HealthOfWhole = 0.95f;

    /// <summary>From 0 to 1.</summary>
    public float Health { get; set; } = 1;

    protected override bool IsTrue => Health <= HealthOfWhole;
}

/// <summary>Follows the protection of the station.</summary>
public abstract class ProtectionCondition : SpawnCondition
{
    readonly Action _rebuildSubAssetsCallback;

    protected ProtectionCondition(BuildingFxHandle handle, Action rebuildSubAssetsCallback)
    {
        (Handle, _rebuildSubAssetsCallback) = (handle, rebuildSubAssetsCallback);
        handle.OnStarbaseUpdate += OnUpdate;
    }

    protected BuildingFxHandle Handle { get; }

    void OnUpdate()
    {
        if (IsTrue != LastEval())
            _rebuildSubAssetsCallback();
    }
}

/// <summary>A shield is up.</summary>
public sealed class Shielded(BuildingFxHandle handle, Action rebuildSubAssetsCallback) : ProtectionCondition(handle, rebuildSubAssetsCallback)
{
    protected override bool IsTrue => Handle.IsShielded;
}

/// <summary>Nobody may attack anybody now.</summary>
public sealed class CeaseFireShielded(BuildingFxHandle handle, Action rebuildSubAssetsCallback) : ProtectionCondition(handle, rebuildSubAssetsCallback)
{
    protected override bool IsTrue => Handle.IsCeaseFireShielded;
}
