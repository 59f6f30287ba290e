using System;

namespace BuildingConditions;

/// <summary>For pieces that a building has while its station is defeated, such as flames.</summary>
public sealed class Destroyed : SpawnCondition
{
    const float HealthOfWhole = 0.95f;

    /// <summary>How whole it is, from 0 to 1.</summary>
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

/// <summary>True while a shield is up.</summary>
public sealed class Shielded(BuildingFxHandle handle, Action rebuildSubAssetsCallback) : ProtectionCondition(handle, rebuildSubAssetsCallback)
{
    protected override bool IsTrue => Handle.IsShielded;
}

/// <summary>Nobody may attack anybody now.</summary>
public sealed class CeaseFireShielded(BuildingFxHandle handle, Action rebuildSubAssetsCallback) : ProtectionCondition(handle, rebuildSubAssetsCallback)
{
    protected override bool IsTrue => Handle.IsCeaseFireShielded;
}

/// <summary>Follows the work on the module that the building stands for.</summary>
public abstract class ConstructionCondition(ModuleVisualData building) : SpawnCondition
{
    /// <summary>A module that is only shown is finished.</summary>
    protected bool IsBuilt => building.ModuleData is not { CurrentLevel: 0 };
    protected bool IsInWork => building.ModuleData?.CurrentStatus == BuildStatus.UpgradeInProgress;

    /// <summary>The player hasn't seen it yet.</summary>
    protected bool IsDone => building.ModuleData?.CurrentStatus == BuildStatus.UpgradeComplete;
}

/// <summary>True while the building does its work.</summary>
public sealed class Online(ModuleVisualData building) : ConstructionCondition(building)
{
    protected override bool IsTrue => IsBuilt && !IsInWork && !IsDone;
}

/// <summary>True while nothing stands there.</summary>
public sealed class Offline(ModuleVisualData building) : ConstructionCondition(building)
{
    protected override bool IsTrue => !IsBuilt && !IsInWork && !IsDone;
}

public sealed class UnderConstruction(ModuleVisualData building) : ConstructionCondition(building)
{
    protected override bool IsTrue => IsInWork;
}

public sealed class ConstructionCompleted(ModuleVisualData building) : ConstructionCondition(building)
{
    protected override bool IsTrue => IsDone;
}
